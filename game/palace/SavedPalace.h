// The season as the player's record has it, whether his level lets him see it or not (VisiblePalace).
#pragma once
#include "game/palace/VPalaceTimeState.h"

class VPalaceData;
class VPalaceProgressData;

struct SavedPalace {
    static constexpr int PalaceId = 1;  // in place of the present one, when there is none
    static VPalaceData& PalaceData();
    static VPalaceProgressData& Progress();
    static int CurPalaceId();
    static VPalaceTimeState CurPalaceTimeState();
};
