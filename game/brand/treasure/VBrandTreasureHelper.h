// What everybody asks about the treasure that a club fills together.
#pragma once
#include "game/brand/treasure/VBrandTreasureData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBrandTreasureChest.h"
#include "game/tables/defs/VTableBrandTreasureChestReward.h"

class VBrandTreasureHelper {
public:
    static constexpr const char* ActivityTag = "brand_treasure_chest";
    static constexpr const char* LevelTargetName = "level";  // a point for each level won
    static constexpr const char* KEY_SHOW_JOIN_BEGIN_DILAOG = "show_join_begin_dialog";
    static constexpr const char* KEY_FIRST_OPEN_DETAiL_DIALOG = "first_open_brand_treasure_detail_dialog";
    static constexpr double StatusRequestMinInterval = 20;
    static Ptr<VBrandTreasureData> EventData();

    // ---- its rows; none before the first one ----
    static Row<VTableEvent::Entry> EventEntry();
    static Row<VTableBrandTreasureChest::Entry> BrandTreasureChestEntry();
    static Row<VTableBrandTreasureChestReward::Entry> BrandTreasureChestReward();  // of what the server asks for
    static int CommonChest();                                                      // -1: none
    static int TargetScore();
    static std::string GetTargetName();  // what scores
    static std::string BundleName();
    static bool IsOtaBundleReady();
    static int GetCountDown();
    static bool IsNetworkConnected();

    // ---- where the player stands ----
    static std::string JoinGuildId();
    static int SettlementId() { return EventData()->SettlementId(); }
    static bool IsEventRunning();
    static bool IsNotJoinEvent();    // he has no club
    static bool IsEventCompleted();  // he has his reward
    static bool IsSettlementNotCompleted();
    static bool IsHaveReward();
    static bool IsNotJoinCurrentGuildEvent();  // his club was ready before he came
    static bool IsCheckSettlementState();      // one of the last three
    static bool IsJoinGuildFinish();
    static bool GetRankHasReward(int rank);

    // ---- points of the last level, until the home screen has shown them ----
    static int LastAddScore() { return _lastAddScore; }
    static void SetLastAddScore(int score) { _lastAddScore = score; }
    static int GetAndClearLastAddScore() { return std::exchange(_lastAddScore, 0); }

private:
    static inline PerPlayer<int> _lastAddScore = 0;
};
