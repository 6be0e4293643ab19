// The rules of the weekly challenge: a map of levels, with a gift box after every third, and moves that come back.
#pragma once
#include "game/activities/weekly/VChallengeNode.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tables/defs/VTableWeeklyChChest.h"
#include "game/tables/defs/VTableWeeklyChMovesWaiting.h"

class VUserChallengeData;

class VChallengeHelper {
public:
    static constexpr const char* activityTag = "weekly_challenge";
    static constexpr const char* BUNDLE_NAME = "challengemap";
    static constexpr const char* BUNDLE_PATH = "Widgets/Weekly_Map";
    static constexpr int EVENT_ROOM_ID = 1001, BOX_OF_EVENT_ROOM = 1;  // the gift box that unlocks the room
    static constexpr int LV_COUNT_PER_BOX = 3;
    static VUserChallengeData& Data();

    // ---- the map ----
    static List<VChallengeNode> GetNodeList();
    static VChallengeNode GetCurrentNode();  // END behind the last one
    static bool StagetClear() { return GetCurrentNode().type == VChallengeNode::NodeType::END; }
    static bool IsFinalChest();            // he stands on the last node
    static int FinalChestId();             // row of weekly_ch_chest
    static int GetCurrentStageId();        // levels before him
    static bool IsPassedStage(int stage);  // a level by its number on the map, from 1
    static int PassedLevels();
    static int LevelCount() { return VTableManager::GetM3StageWeekly().entries.Count(); }
    static List<int> PassedBoxes();
    static List<VChallengeNode> BoxesToOpen();  // that he has reached, and not had yet

    // ---- moves that come back, by how often they already did ----
    static bool MovesComeBack();                               // not on the last levels
    static Row<VTableWeeklyChMovesWaiting::Entry> NextWait();  // the last row's counts for all that follow
    static int GemsForWait(int seconds);
    static int GetCurrentRcvCd();  // seconds that it takes
    static int GetCurrentRcvLeftTime();
    static int GetCurrentRcvGem();  // to have them now
    // Preference: the moves made in a level that was left by ending the app. The next start charges them.
    static std::string PendingMovesKey();

    // ---- its room, its map's resources ----
    static bool isRoomUnlock();
    static bool IsResourceReady();

    // ---- the week, from Friday to Monday: only countdowns ask for it. The calendar says when it runs ----
    static int GetOpenRemainTime();  // seconds; below 0 while it runs
    static bool IsOver();            // his record's week is over, even if it still waits for the end of a level

    // ---- nobody calls these yet ----
    static Row<VTableWeeklyChChest::Entry> GetChestByPosition(int value) {
        return VTableManager::GetWeeklyChChestByID(value / LV_COUNT_PER_BOX);
    }
    static int GetCloseRemainTime();
    static int GetDayToOpen(int dayOfWeek);
    static int GetDayToOpen();
    static int GetChallengeId(int activityId);  // date of the row's next start, as 20240131

private:
    static constexpr int FRIDAY = 4, DAYS = 7;  // from Monday
};
