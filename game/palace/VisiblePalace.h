// The season as far as the player's level lets him see it: an open one looks announced until he may play it.
#pragma once
#include "game/palace/VPalaceTimeState.h"

struct VisiblePalace {
    static VPalaceTimeState CurLogicPalaceTimeState();
    static bool IsPalacePreNotice();
    static bool IsPalaceRunning();
    static int SecondsToNearEnd();  // until the season ends; 0 while that is too far off for a countdown
    static bool GetPalacePreNoticeUnlock(int palaceId);  // his level suffices
    static bool GetPalaceRunningUnlock(int palaceId);
    static int GetPalaceShowIconMinLevel();  // -1: there is no palace
};
