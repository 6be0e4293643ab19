// A season of the palace. Its states are set in the player's record, as after a login that found them so.
//
//   Season season;                                            it runs, and so does its first chapter
//   season.Is(VPalaceTimeState::Expired);
//
//   chapter 5: section 30, with levels 301 302 303 and the chest 831; section 40, with level 401 and the chest 841
//              side line 7 on level 2 of section 30, for 2 keys: levels 701 702 and the chest 871
//   chapter 6: section 50, with level 501 and the chest 851; it starts a month later
#pragma once
#include "game/palace/NodeKey.h"
#include "game/palace/VPalaceData.h"

struct Season {
    static constexpr int Id = 1, Chapter = 5, Later = 6;

    // These cells replace those that all seasons have.
    explicit Season(VPalaceTimeState state = VPalaceTimeState::Running, Cells ofSeason = {}, Cells ofChapter = {});
    static void FillTables(const Cells& ofSeason = {}, const Cells& ofChapter = {}, const Cells& ofLater = {});
    static void Is(VPalaceTimeState state);  // the season and its first chapter
    static void LogIn();                     // the real dates count from then on
    static VPalaceData& Record();
    // The first place of the first chapter, with this level there, for tests that bring a level of their own.
    static Palace::NodeKey FirstNode(int level) {
        constexpr int numberOnTheMap = 17;
        return {Chapter, 30, level, 0, 0, {1, 1, -1, -1, numberOnTheMap}};
    }
};
