// A main level from the play button to the home again.
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/board/VEraseMapBoard.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/runtime/VGameSettings.h"
#include "game/ui/ShowMessage.h"
#include "tests/Finger.h"
#include "tests/game/activities/streak/RunWinStreak.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct LevelRoad : LiveLevel {
    // The player as the next start of the game would find him.
    static Own<VUserData> Saved() {
        World::Frame();
        auto saved = Own<VUserData>::Make();
        VUserData::OnlyLook looking;
        saved->Load(
            VUserDataLogic::ParseSave(Files::Read(VUserDataLogic::localFilePath() + VUserData::GetClientId()).value()));
        return saved;
    }
    const int64_t coinsBefore = user->GetCoins();
    const int energyBefore = Energy();
};

TEST_F(LevelRoad, TheFirstLevelIsWonByDragsAndItsCoinsAreSaved) {
    Hear<PopDialogEvents::PopCondition>([](auto& e) { return NameOf(e.condition); });
    Hear<GameEvents::PassedOneMainLevel>([](auto& e) { return Format("passed {0}", e.levelId); });
    Enter(1);
    Shot("level_first");
    EXPECT_EQ(Energy(), energyBefore) << "it shows only after the level";
    EXPECT_EQ(Saved()->energyData->curValue(), energyBefore - 1) << "who quits the game now has paid";
    Play().AddMove(20, "test");  // the hints are no strong player
    while (MakeMove()) EXPECT_TRUE(IsShown(std::to_string(Play().moveLeft)));

    ASSERT_TRUE(WaitFor("Game_Level_Complete_Dialog"));
    EXPECT_EQ(results, List<bool>{true});
    auto saved = Saved();
    EXPECT_EQ(saved->GetCoins(), coinsBefore + 100);
    EXPECT_EQ(saved->GetLevel(), 2);
    EXPECT_EQ(saved->energyData->curValue(), energyBefore);
    EXPECT_EQ(saved->m3UserData->GetWinCount(), 1);

    Leave();
    EXPECT_EQ(homecomings, 1);
    EXPECT_EQ(Heard(), "m3_pass; passed 1");
    EXPECT_EQ(VUIManager::GetDialogDepth(), 0);
    EXPECT_FALSE(World::Find<VEraseMapBoard>());
}

TEST_F(LevelRoad, ALevelThatNewTablesTakeBackMeanwhileEndsAsAnyOther) {
    const Cells first{{"ID_ID", "1"}, {"ID_LEVEL_FILE", "level_1"}};
    for (const bool isWon : {false, true}) {
        Fill(VTableManager::GetM3Level(), {first, {{"ID_ID", "2"}, {"ID_LEVEL_FILE", "level_2"}}});
        Enter(2);
        Fill(VTableManager::GetM3Level(), {first});
        isWon ? Win() : Lose();
        Leave();
        EXPECT_EQ(std::exchange(results, {}), List<bool>{isWon});
        EXPECT_EQ(std::exchange(homecomings, 0), 1);
    }
}

TEST_F(LevelRoad, LostAndLeftItCostsOneEnergyAndPaysNothing) {
    Hear<PopDialogEvents::PopCondition>([](auto& e) { return NameOf(e.condition); });
    Enter(1);
    Lose();
    ASSERT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
    Leave();
    auto saved = Saved();
    EXPECT_EQ(results, List<bool>{false});
    EXPECT_EQ(saved->energyData->curValue(), energyBefore - 1);
    EXPECT_EQ(saved->GetCoins(), coinsBefore);
    EXPECT_EQ(saved->GetLevel(), 1);
    EXPECT_EQ(saved->m3UserData->GetPlayCount(1), 1);
    EXPECT_EQ(homecomings, 1);
    EXPECT_EQ(Heard(), "m3_fail");
}

TEST_F(LevelRoad, LostAndContinuedItIsStillOnePlay) {
    Enter(1);
    const int64_t gemsBefore = user->GetGems();
    Play().ContinueTimes = 2;  // the third one brings a bomb
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Continue_Dialog"));
    Tap("OnPurchase");
    ASSERT_TRUE(RunUntil(IsPlayable));
    EXPECT_EQ(Saved()->GetGems(), gemsBefore - 20);
    World::Run(1);
    EXPECT_TRUE(IsShown("5"));
    EXPECT_GT(Controller()->eraseMap()->CountElementOfName(VElementName::BOMB, VElementLayer::OBJECT), 0);
    ASSERT_TRUE(MakeMove());
    EXPECT_EQ(Play().moveLeft, 4);

    Win();
    Leave();
    EXPECT_EQ(results, List<bool>{true});
    EXPECT_EQ(Saved()->energyData->curValue(), energyBefore);
    EXPECT_EQ(Saved()->GetCoins(), coinsBefore + 100);
}

TEST_F(LevelRoad, AnotherTryCostsAnotherEnergy) {
    Enter(1);
    const std::string firstPlay = Play().UUID;
    Lose();
    ASSERT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
    ASSERT_TRUE(VUIManager::GetTop()->object->Call("Play"));
    ASSERT_TRUE(RunUntil([&] { return IsPlayable() && Play().UUID != firstPlay; }));
    EXPECT_EQ(Saved()->energyData->curValue(), energyBefore - 2);
    EXPECT_EQ(Record().GetPlayCount(1), 2);
    EXPECT_EQ(World::FindAll<VEraseMapBoard>(true).Count(), 1);
}

TEST_F(LevelRoad, MovesThatAreLeftBecomeCoinsWatchedOrSkipped) {
    for (bool skips : {false, true}) {
        const int64_t before = user->GetCoins();
        Enter(3);
        const auto play = Controller()->eraseRuntime();
        ReachGoal();
        ASSERT_TRUE(RunUntil([] { return Controller()->IsInBonusTime(); }));
        if (skips) VEraseManager::Instance()->StartRoutine(Controller()->SkipBonusMode());
        ASSERT_TRUE(RunUntil([] { return Top() == "Game_Level_Complete_Dialog"; }, skips ? 3 : 120));
        EXPECT_EQ(play->moveLeft, 0);
        EXPECT_GE(play->bonusScore, 2 * play->successMoveLeft - 4);
        EXPECT_EQ(user->GetCoins(), before + 100 + static_cast<int>(play->bonusScore));
        Leave();
    }
    EXPECT_EQ(results, (List<bool>{true, true}));
}

TEST_F(LevelRoad, TheCelebrationEndsAlsoBelowAMessage) {
    Enter(10);
    ReachGoal();
    ASSERT_TRUE(RunUntil([] { return Controller()->eraseFlow()->isInBonusMode(); }));
    ShowMessage("TID_UI_NO_NETWORK_SYSTEM_DESC");
    ASSERT_TRUE(RunUntil([this] { return !results.empty(); }));
    World::Run(3);
    EXPECT_EQ(VUIManager::DumpUIStack(), "Game_Level_Complete_Dialog\n");
}

TEST_F(LevelRoad, OnlyTheLastPageEndsALevel) {
    Hear<GameEvents::GameLevelPageStarted>([](auto& e) { return e.levelPageId; });
    Enter(12);
    ReachGoal();
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Heard(), "12_0; 12_1");
    EXPECT_TRUE(results.empty());
    EXPECT_TRUE(IsShown(std::to_string(Play().moveLeft)));
    EXPECT_TRUE(MakeMove());
    Win();
}

TEST_F(LevelRoad, AStartThatFailsUnderTheCoverLeadsHomeAndCostsNothing) {
    Send(GameEvents::ErasePrepare::Create(1));
    user->energyData->DecreaseEnergy(energyBefore);
    ASSERT_TRUE(RunUntil([this] { return !isFading; }));
    EXPECT_FALSE(Controller());
    EXPECT_EQ(homecomings, 1);
    EXPECT_EQ(Record().GetPlayCount(1), 0);

    user->energyData->IncreaseEnergy(2, false);
    RunWinStreak(VConstantWinType::COMMON, 3);
    auto pages = PagesOf(1);
    pages[0]->layers[0].elements.clear();  // no board can be built from it
    Send(GameEvents::ErasePlayLevel::Create("broken", 1, pages, {}, false, VGameMode::NORMAL, {}));
    ASSERT_TRUE(RunUntil([this] { return !isFading; }));
    EXPECT_TRUE(Logged("EraseStartGame"));
    EXPECT_FALSE(Controller());
    EXPECT_EQ(homecomings, 2);
    EXPECT_EQ(Saved()->energyData->curValue(), 2);
    EXPECT_FALSE(user->constantWinData->HasLevelBegun()) << "the home would end his streak";
}

TEST_F(LevelRoad, ALevelWithoutPagesStopsBeforeTheFade) {
    Send(GameEvents::EraseDirectlyStart::Create(999));
    EXPECT_TRUE(Logged("can't find m3 level: 999"));
    EXPECT_FALSE(isFading);
    EXPECT_EQ(Energy(), energyBefore);
}

TEST_F(LevelRoad, ALevelWhoseFileIsMissingLeadsBackToTheHome) {
    const_cast<std::string&>(VTableManager::GetM3LevelByID(10)->LevelFile) = "none";
    ReachLevel(10);
    Send(GameEvents::ErasePrepare::Create(10));
    ASSERT_TRUE(WaitFor("Game_Start_Dialog"));
    EXPECT_TRUE(Logged("[LoadLevelMapDatas] load level failed!"));
    Tap("Play");
    World::Run(3);
    EXPECT_EQ(VUIManager::DumpUIStack(), "") << "it would lie there unseen";
    EXPECT_EQ(homecomings, 1);
    EXPECT_EQ(Energy(), energyBefore);
}

TEST_F(LevelRoad, WithoutEnergyTheStartWaitsForSome) {
    Callback<> resume;
    VEventManager::Instance()->Listen<GameEvents::ShowEnergyDialog>([&](auto& e) { resume = e.callback; });
    user->energyData->DecreaseEnergy(energyBefore);
    Send(GameEvents::ErasePrepare::Create(1));
    EXPECT_FALSE(isFading);
    user->energyData->IncreaseUnlimitedTimeStamp(600);
    resume();
    ASSERT_TRUE(RunUntil(IsPlayable));
    Win();
    EXPECT_EQ(Energy(), 0) << "a free level gives none back";
}

TEST_F(LevelRoad, TheLevelsSpeedEndsWithItAndWaitsForDialogs) {
    VGameSettings::Instance()->SetEraseTimeScale(2);
    Enter(1);
    EXPECT_EQ(Clock::scale, 2);
    ASSERT_TRUE(Press(Hud()->object, "OnSetting"));
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_EQ(Controller()->state(), VEraseMapController::State::PAUSED);
    VUIManager::GetTop()->CloseDialog();
    World::Run(1);
    EXPECT_EQ(Clock::scale, 2);
    Send<GameEvents::EraseEndGame>();
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_EQ(VComponentBase::timeScale, 1);
}

TEST_F(LevelRoad, ClosedAtAnyMomentOfItsCourseTheNextOneStartsClean) {
    user->energyData->IncreaseUnlimitedTimeStamp(99999);
    VGameSettings::Instance()->SetEraseTimeScale(2);
    for (double seconds = 0; seconds < 21; seconds += 0.9 + seconds / 6) {
        SCOPED_TRACE(seconds);
        ReachLevel(12);
        Send(GameEvents::ErasePlayLevel::Create("test", 12, PagesOf(12), {}, false, VGameMode::NORMAL, {}));
        ASSERT_TRUE(RunUntil([] { return bool(Controller()); }));
        RunUntil(
            [] {
                if (IsPlayable()) ReachGoal();
                return false;
            },
            seconds);
        Send<GameEvents::EraseEndGame>();
        World::Run(1.5);
        ASSERT_EQ(VUIManager::DumpUIStack(), "");
    }
    Enter(1);
    EXPECT_TRUE(MakeMove());
}
