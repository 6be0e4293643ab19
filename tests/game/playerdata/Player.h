// A player who has just started, and is the one who plays.
#pragma once
#include "game/playerdata/VUserData.h"

struct Player : Game {
    Player() {
        Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_INIT_COIN", "1000"}, {"ID_INIT_GEM", "20"}}});
        user = Own<VUserData>::Make();
        user->BecomeCurrent();
    }
    bool Changed() {  // since the last time
        bool changed = user->ShouldNotifyDataChange();
        user->DoNotifyDataChange();
        return changed;
    }
    Own<VUserData> user;
};
