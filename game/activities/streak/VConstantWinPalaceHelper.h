// The palace's win streak. NOT THERE YET: it never runs.
#pragma once
#include "game/activities/streak/VConstantWinPalaceData.h"
#include "game/playerdata/VUserData.h"

class VConstantWinPalaceHelper {
public:
    static int GetConstantWinLevel(int wins) { return wins; }
    static bool IsEventRunning() { return false; }
    static Ptr<VConstantWinPalaceData> EventData() { return VUserData::Current()->ConstantWinPalaceData.get(); }
    static void ProcessGameSuccess() {}
    static void ProcessGameFail() {}
};
