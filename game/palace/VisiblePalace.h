// The season as far as the player's level lets him see it: an open one looks announced until he may play it.
#pragma once
#include "game/palace/VPalaceTimeState.h"

struct VisiblePalace {
    static VPalaceTimeState CurLogicPalaceTimeState();
    static bool IsPalacePreNotice();
    static bool IsPalaceRunning();
    static int SecondsToNearEnd();                       // 0 before the last days of the season
    static bool GetPalacePreNoticeUnlock(int palaceId);  // his level suffices
    static bool GetPalaceRunningUnlock(int palaceId);
    static int GetPalaceShowIconMinLevel();  // -1: there is no palace
};
