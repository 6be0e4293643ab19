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

    // ---- its rows; none before the first period ----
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
    static bool IsNotJoinEvent();              // he has no club
    static bool IsEventCompleted();            // he has his reward
    static bool IsSettlementNotCompleted();    // it is over for him, and its reward not taken
    static bool IsHaveReward();                // the server has said which one
    static bool IsNotJoinCurrentGuildEvent();  // his club was ready before he came
    static bool IsCheckSettlementState();      // it is over for him, with a reward or without
    static bool IsJoinGuildFinish();           // his present club needs no more points
    static bool GetRankHasReward(int rank);

    // ---- points of the last level, until the home screen has shown them ----
    static int LastAddScore() { return _lastAddScore; }
    static void SetLastAddScore(int score) { _lastAddScore = score; }
    static int GetAndClearLastAddScore() { return std::exchange(_lastAddScore, 0); }

private:
    static inline PerPlayer<int> _lastAddScore = 0;
};
