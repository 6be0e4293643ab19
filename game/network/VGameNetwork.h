// Speaks with the game server. NOT THERE YET: it cannot be reached.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/shell/start/VersionUpdate.h"

class VGameNetwork : public VComponentBase {
public:
    static void RequestVersionUpdate(const Callback<bool, VJson::VersionUpdateContent>& callback) { callback(false, {}); }
};
