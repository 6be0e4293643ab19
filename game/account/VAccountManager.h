// Chooses between the save of this device and the server's. NOT THERE YET: no login brings one; tests do.
#pragma once
#include "game/runtime/Singleton.h"

class VUserData;

class VAccountManager : public Singleton<VAccountManager> {
public:
    Own<VUserData> userDataServer;
};
