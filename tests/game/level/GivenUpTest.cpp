// Pieces go on falling while a player is asked whether he wants to leave, and may bring the level to its end.
#include "game/match3/engine/VEraseFlow.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct GivenUp : LiveLevel {
    GivenUp() { user->energyData->IncreaseUnlimitedTimeStamp(99999); }

    void EnterAndAskToLeave() {
        Enter(10);
        Hud()->object->Call("OnSetting");
        ASSERT_TRUE(WaitFor("Game_Settings_Dialog"));
        Tap("OnHome");
        ASSERT_TRUE(WaitFor("Game_End_Confirm_Dialog"));
    }
    // Pieces fall below the question, as in a long cascade.
    static void MoveBelowQuestion() {
        const auto move = Controller()->eraseMap()->GetHintMove(&Play());
        ASSERT_TRUE(move && Controller()->eraseFlow()->Swap(move->from, move->to));
    }
    static bool IsOpen(const char* dialog) { return bool(VUIManager::FindDialogByName(dialog)); }
};

TEST_F(GivenUp, ALevelThatIsWonByThenIsWon) {
    for (const double seconds : {0.0, 0.5}) {
        EnterAndAskToLeave();
        MoveBelowQuestion();
        Play().goal.DebugFinshGoal();
        World::Run(seconds);
        Tap("OnEnd");
        ASSERT_TRUE(WaitFor("Game_Level_Complete_Dialog"));
        EXPECT_EQ(std::exchange(results, {}), List<bool>{true});
        Leave();
    }
}

TEST_F(GivenUp, ALevelThatEndsByThenAsksNothingMore) {
    for (int tenths = 8; tenths < 15; ++tenths) {
        SCOPED_TRACE(tenths);
        EnterAndAskToLeave();
        for (VLevelTargetData& target : Play().goal.targets) target.areaNeed = target.totalNeed = 999;
        Play().CostMoveOrTime(999);
        MoveBelowQuestion();
        World::Run(tenths * 0.1);
        if (Top() == "Game_Continue_Dialog") {
            World::Run(1);
            VUIManager::GetTop()->OnClose();
        } else {
            Tap("OnEnd");
        }
        World::Run(2);
        EXPECT_FALSE(IsOpen("Game_Continue_Dialog") || IsOpen("Game_End_Confirm_Dialog"));
        Leave();
        EXPECT_EQ(std::exchange(results, {}), List<bool>{false});
    }
}
