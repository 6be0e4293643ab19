// The second question before a level is given up: what the player would lose in a running event.
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/streak/VConstantWinPalaceData.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/level/dialogs/VM3EndGameDialog.h"
#include "game/level/dialogs/reprompt/VGameContinueHelper.h"
#include "game/level/dialogs/reprompt/VM3GameContinueReprompt.h"
#include "game/palace/firstwin/VFirstWinData.h"
#include "game/tables/defs/VTableBattlePassLevel.h"
#include "game/tables/defs/VTableFirstWin.h"
#include "game/ui/widgets/ControlGroup.h"
#include "tests/game/activities/streak/RunWinStreak.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/level/dialogs/LevelDialog.h"

using namespace VMatch3;

struct SecondQuestion : LevelDialog {
    static Ref<VM3EndGameDialog> AskBeforeLeaving() {
        auto dialog = VUIManager::PushDialog<VM3EndGameDialog>("Game_End_Confirm_Dialog");
        dialog->Init(Controller()->eraseRuntime());
        return dialog;
    }
};

TEST_F(SecondQuestion, DoesNotKeepThePlayerWhenItsPanelIsMissing) {
    PutAtStake("tournament", "No_Such_Panel");
    Enter(6);
    CollectForTournament();
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Continue_Dialog"));
    EXPECT_TRUE(Logged("<ContinueConfirm>"));
    Tap("OnClose");
    EXPECT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
}

TEST_F(SecondQuestion, WhoHasMadeNoMoveIsNotAskedAgainForWhatAWinBrings) {
    Enter(6);
    Play().extraMapData->isBrandTournamentOpend = true;
    Play().EraseStatisticsData.tournamentScore = 1;
    Fill(VTableManager::GetGameContinueConfirm(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "event"}, {"ID_TYPE_PARAM", "2901"}, {"ID_TEMPLATE_NAME", "Other_Event"}}});
    const auto clubs = VTableManager::GetGameContinueConfirmByID(1);
    for (int moves : {0, 1}) {
        Play().moveUsed = moves;
        EXPECT_EQ(VGameContinueHelper::IsEventPromptAvailable(clubs, Play()), moves > 0);
    }
}

TEST_F(SecondQuestion, AFirstTryInTheIceEventTellsWhatTheNextOneScores) {
    PutAtStake("beat_level", "Beat_Level");
    Fill(VTableManager::GetBeginnerEvent(),
         {{{"ID_ID", "1"}, {"ID_EVENT_PARAM", "beat_level"}, {"ID_EVENT_PARAM_2", "4"}}});
    Fill(
        VTableManager::GetBeatLevel(),
        {{{"ID_ID", "4"}, {"ID_TYPE", "onetime_ice"}, {"ID_BEAT_TIME_POINT_1", "73"}, {"ID_BEAT_TIME_POINT_2", "41"}}});
    Enter(6);
    auto dialog = AskBeforeLeaving();
    dialog->ChangeReprompt(1);
    World::Run(0.5);
    Tap("OnEnd");
    See("Game_End_Confirm_Dialog", "other_ice", 0.5);
    EXPECT_TRUE(IsShown("73") && IsShown("41"));
}

TEST_F(SecondQuestion, AWinStreakEndsOrDropsByItsKind) {
    PutAtStake("constant_win", "Constant_Win");
    Fill(VTableManager::GetConstantWin(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "common"}, {"ID_CONSTANT_WIN_LEVEL", "0"}, {"ID_REDUCE_LEVEL", "1"}},
          {{"ID_ID", "2"}, {"ID_TYPE", "common"}, {"ID_CONSTANT_WIN_LEVEL", "1"}, {"ID_REDUCE_LEVEL", "1"}},
          {{"ID_ID", "3"}, {"ID_TYPE", "common"}, {"ID_CONSTANT_WIN_LEVEL", "2"}, {"ID_REDUCE_LEVEL", "1"}},
          {{"ID_ID", "4"}, {"ID_TYPE", "reduce"}, {"ID_CONSTANT_WIN_LEVEL", "0"}, {"ID_REDUCE_LEVEL", "1"}},
          {{"ID_ID", "5"}, {"ID_TYPE", "reduce"}, {"ID_CONSTANT_WIN_LEVEL", "1"}, {"ID_REDUCE_LEVEL", "1"}},
          {{"ID_ID", "6"}, {"ID_TYPE", "reduce"}, {"ID_CONSTANT_WIN_LEVEL", "2"}, {"ID_REDUCE_LEVEL", "1"}}});
    Enter(10);
    Play().extraMapData->constantWinEntry = VTableManager::GetConstantWinByID(3);
    for (auto [kind, icons] : {std::pair{VConstantWinType::COMMON, "2"}, {VConstantWinType::REDUCE, "21"}}) {
        RunWinStreak(kind, 2);
        auto dialog = AskBeforeLeaving();
        World::Run(0.5);
        Tap("OnEnd");
        See("Game_End_Confirm_Dialog", Format("streak_{0}", icons));
        std::string shown;
        for (auto& stake : dialog->object->GetBelow<ControlGroup>()) shown += stake->imgContent->sprite.back();
        EXPECT_EQ(shown, icons);
        Tap("OnPlay");
        World::Run(0.5);
    }
    EXPECT_TRUE(results.empty());
}

TEST_F(SecondQuestion, ThePassAndThePalacesEventsShowWhatIsAtStake) {
    struct Case {
        const char *kind, *panel, *shown;
        bool levelsUp = false;
    };
    Fill(VTableManager::GetBattlePassLevel(),
         {{{"ID_ID", "1"}, {"ID_BATTLE_PASS_ID", "1"}, {"ID_LEVEL", "1"}, {"ID_CHEST_FREE_ID", "1"}}});
    Fill(VTableManager::GetFirstWin(), {{{"ID_ID", "1"}, {"ID_FIRST_WIN_CHEST", "2"}}});
    Fill(VTableManager::GetConstantWin(), {{{"ID_ID", "1"}, {"ID_CONSTANT_WIN_LEVEL", "1"}}});
    user->ConstantWinPalaceData->SetConstantWinCount(2);
    user->FirstWinData->Open(EventState::Open, true, {.UniqueId = 1, .EventId = 1});
    Enter(6);
    for (const Case& c :
         {Case{"battle_pass", "Battle_Pass", "0/0", true}, Case{"battle_pass", "Battle_Pass", "83"},
          Case{"first_win", "First_Win", "200"}, Case{"constant_win_palace", "Constant_Win_Palace", ""}}) {
        Fill(VTableManager::GetEvent(), {{{"ID_ID", "1"},
                                          {"ID_TITLE", "TID_ITEM_BATTLE_PASS_CREDIT"},
                                          {"ID_EVENT_PARAM", c.kind},
                                          {"ID_EVENT_PARAM2", "1"}}});
        Fill(VTableManager::GetGameContinueConfirm(),
             {{{"ID_ID", "1"}, {"ID_TYPE", "event"}, {"ID_TYPE_PARAM", "1"}, {"ID_TEMPLATE_NAME", c.panel}}});
        auto dialog = AskBeforeLeaving();
        auto panel = dialog->ChangeReprompt(1).as<VM3GameContinueReprompt::Panel>();
        ASSERT_TRUE(panel) << c.kind;
        World::Run(0.5);
        Tap("OnEnd");
        for (auto& value : panel->MadeUp()) {
            if (value.name == "status (1/2)") value.typed(c.levelsUp ? "1" : "2");
            if (value.name == "leftScore") value.typed("83");
        }
        panel->DebugRefresh();
        See("Game_End_Confirm_Dialog", Format("stake_{0}{1}", c.kind, int(c.levelsUp)), 0.5);
        EXPECT_TRUE(!*c.shown || IsShown(c.shown)) << c.kind;
        if (c.levelsUp) {
            EXPECT_EQ(dialog->object->GetBelow<ControlGroup>().Count(), 1) << "the chest, and no portrait beside it";
        }
        Tap("OnPlay");
        World::Run(0.5);
    }
    EXPECT_TRUE(results.empty());
}

TEST_F(SecondQuestion, AllThatMayBeLostHasAPanel) {
    struct Case {
        const char *event, *panel;
    };
    const auto askedAbout = VTableManager::GetGameContinueConfirm().entries;
    user->FirstWinData->Open(EventState::Open, true, {.UniqueId = 1, .EventId = 2221});
    Enter(6);
    auto dialog = AskBeforeLeaving();
    for (auto row : askedAbout) EXPECT_FALSE(dialog->ChangeReprompt(row->Id)->IsInvalid()) << row->Id;

    for (const Case& c : {Case{"2221", "First_Win"}, Case{"2541", "Constant_Win_Palace"}, Case{"2501", "Constant_Win"},
                          Case{"2514", "Beat_Level"}, Case{"1011", "Battle_Pass"}, Case{"2801", "Other_Event"},
                          Case{"305", "Other_Event"}, Case{"2901", "Other_Event"}, Case{"2911", "Other_Event"},
                          Case{"2611", "Other_Event"}, Case{"2601", "Other_Event"}, Case{"2621", "Other_Event"}}) {
        Fill(VTableManager::GetGameContinueConfirm(),
             {{{"ID_ID", "1"}, {"ID_TYPE", "event"}, {"ID_TYPE_PARAM", c.event}, {"ID_TEMPLATE_NAME", c.panel}}});
        auto panel = dialog->ChangeReprompt(1);
        ASSERT_FALSE(panel->IsInvalid()) << c.event;
        EXPECT_TRUE(panel->DoReprompt());
        World::Run(0.6);
        Shot(std::string("stake_") + c.event);
    }
}

struct FestivalAtStake : SecondQuestion {
    FestivalAtStake() {
        Fill(VTableManager::GetGameContinueConfirm(),
             {{{"ID_ID", "1"}, {"ID_TYPE", "festival"}, {"ID_TYPE_PARAM", "0"}, {"ID_TEMPLATE_NAME", "Other_Event"}}});
        RunFestival("moon", 2.5 * 86400);
        Enter(6);
        CollectForFestival("moon");
    }
};

TEST_F(FestivalAtStake, IsNoLongerWhenItEndsDuringTheLevel) {
    auto isFestivalAtStake = [] {
        auto row = VGameContinueHelper::GetPromptActivity(Play());
        return row && row->Type == "festival";
    };
    EXPECT_TRUE(isFestivalAtStake());
    EndFestival();
    EXPECT_FALSE(isFestivalAtStake());
}

TEST_F(FestivalAtStake, IsToldTrulyWhenATesterForcesAConfirmationThatDoesNotExist) {
    VGameContinueHelper::DebugPriorConfirmId = 0;
    auto dialog = AskBeforeLeaving();
    auto panel = dialog->object->Get<VM3GameContinueReprompt::Panel>();
    ASSERT_TRUE(panel);
    EXPECT_TRUE(panel->MadeUp().empty());
}
