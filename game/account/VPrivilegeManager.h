// Some accounts may open what the rules keep closed. NOT THERE YET: none may.
#pragma once
#include "game/runtime/Singleton.h"

class VPrivilegeManager : public Singleton<VPrivilegeManager> {
public:
    void CheckUser() { ++checks; }
    int checks = 0;  // for tests
};
