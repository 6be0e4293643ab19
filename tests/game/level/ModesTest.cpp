// Each mode won and lost, and what that pays.
#include "engine/scene/Application.h"
#include "game/activities/VActivityLogic.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/level/dialogs/VM3EndGameDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/match3/engine/OperationSegments.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/tables/defs/VTableAllPassTournament.h"
#include "game/tables/defs/VTableExtraLevelM3.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "game/tournament/VEliteTourData.h"
#include "tests/Finger.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/activities/extralevel/RunExtraLevels.h"
#include "tests/game/activities/streak/RunWinStreak.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/palace/Season.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/tournament/Tournaments.h"

using namespace VMatch3;

struct LevelModes : LiveLevel {
    static void BeginAnEvent() {
        Put(VTableManager::GetEvent(), {{{"ID_ID", "77"}, {"ID_BEGINNER_COEXIST", "1"}}});
        SetPeriod(77, GameDate::Now(), GameDate::Now().AddDays(1));
        VActivityLogic::InitActivityData();
    }
    LevelModes() {
        Hear<GameEvents::UserAddItem>([](auto& e) { return Format("{0} {1} {2}", e.count, e.itemType, e.slot); });
        Hear<PopDialogEvents::PopCondition>([](auto& e) { return NameOf(e.condition); });
    }
    template <class E> void Start(const Event<E>& play) {
        VUIManager::ClearDialogs();
        Send(play);
        ASSERT_TRUE(RunUntil([this] { return !isFading && IsPlayable(); }));
    }
    void WinWithoutBonus() {
        Play().CostMoveOrTime(999);
        const auto play = Controller()->eraseRuntime();
        Win();
        bonus = static_cast<int>(play->bonusScore);  // a last cascade may still make specials
    }
    static VTableGameConfig::Entry& Config() {
        return const_cast<VTableGameConfig::Entry&>(*VGameRuntime::GameConfig());
    }
    int bonus = 0;
    const int energyBefore = Energy();
};

TEST_F(LevelModes, AHardLevelPaysMoreCoinsAndGems) {
    Config().HardLevelExtraCoin = 100;
    Config().HardLevelExtraGem = 3;
    MakeHard(10);
    Enter(10);
    Send(GameEvents::GoldMultiply::Create(3));
    WinWithoutBonus();
    EXPECT_EQ(Heard(), Format("{0} COIN level; 3 GEM hard_level", 2 * 3 * (140 + bonus)));
}

TEST_F(LevelModes, AnalyticsHearOfAPlayFromItsStartToItsEnd) {
    Enter(1);
    const std::string playId = Play().UUID;
    const int moves = Play().moveLeft;
    EXPECT_NE(Reports().find("enter_level " + playId + " main level_1"), std::string::npos);
    Hear<BiEvents::VGB_SendPlayStep>([](auto& e) { return Format("{0} of {1}", *e.slot, e.steps); });
    Hear<BiEvents::VGB_SendSettleLevelBi>([&](auto& e) {
        EXPECT_EQ(*e.flag, playId);
        EXPECT_EQ(e.coinAfter, user->GetCoins());
        return Format("{0}{1}, {2} coins", e.success ? "won" : "lost", e.isExit ? " by leaving" : "", e.coinAward);
    });
    ASSERT_TRUE(MakeMove());
    Send(GameEvents::EraseExitManually::Create(VEraseExitOption::MANUALLY_EXIT));
    EXPECT_EQ(Heard(), Format("play of {0}; lost by leaving, 0 coins", moves));
}

TEST_F(LevelModes, ASkippedBonusThatNeverEndsIsWonAndHasItsTime) {
    Enter(3);
    const auto play = Controller()->eraseRuntime();
    ReachGoal();
    ASSERT_TRUE(RunUntil([] { return Controller()->IsInBonusTime(); }));
    Controller()->eraseFlow()->timeline().Insert<VDelaySegment>(99999, [] {});
    VEraseManager::Instance()->StartRoutine(Controller()->SkipBonusMode());
    ASSERT_TRUE(RunUntil([this] { return !results.empty(); }));
    EXPECT_EQ(results, List<bool>{true});
    EXPECT_GE(play->endTime, play->startTime);
}

TEST_F(LevelModes, AWinStreakGrowsAndEndsWithTheMainLevels) {
    VUserConstantWinData& streak = *user->constantWinData;
    RunWinStreak();
    Enter(1);
    EXPECT_TRUE(streak.HasLevelBegun());
    Win();
    Leave();
    EXPECT_EQ(streak.constantWinCount(), 1);
    Enter(2);
    Lose();
    EXPECT_EQ(streak.constantWinCount(), 0);
    EXPECT_TRUE(streak.clearWin);
    EXPECT_EQ(Record().GetWinCount(), 0);
}

TEST_F(LevelModes, MasterLevelsAreRepeatedUntilWonAndPayWhileCoinsAreNeeded) {
    const int last = VTableManager::GetM3Level().entries.Count();
    bool coinsSuffice = false;
    VEventManager::Instance()->Listen<GameEvents::CheckCoinEnoughUnlockAllMainFur>(
        [&](auto& e) { e.callBack(coinsSuffice, 0); });
    user->SetLevel(last);
    user->SetFinishedLevel(last);
    auto enter = [this, last](int expected) {
        Send(GameEvents::ErasePrepare::Create(last));
        EXPECT_EQ(Top(), "Game_Start_Dialog");
        EXPECT_EQ(Record().masterFailedLevel(), expected);
        Start(GameEvents::ErasePlayMaster::Create("master", expected, PagesOf(expected), {}, false));
    };
    enter(11);
    EXPECT_TRUE(IsShown("大师关卡"));
    Shot("level_master");
    Lose();
    Leave();
    EXPECT_EQ(Heard(), "m3_fail");
    EXPECT_EQ(Energy(), energyBefore - 1);

    enter(11);
    WinWithoutBonus();
    Leave();
    const std::string ofBonus = bonus > 0 ? Format("{0} COIN master_level; ", bonus) : "";
    EXPECT_EQ(Heard(), Format("{0} COIN master_level; {1}m3_pass", VTableManager::GetM3LevelByID(last)->RewardBasicCoin,
                              ofBonus));
    EXPECT_EQ(Energy(), energyBefore - 1);

    coinsSuffice = true;
    enter(12);
    WinWithoutBonus();
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(Record().masterLevelPassed, 2);
}

TEST_F(LevelModes, AMasterLevelKnowsThatItHasTakenEnergyAlsoWhenThatHasNoLimitByThen) {
    Start(GameEvents::ErasePlayMaster::Create("master", 11, PagesOf(11), {}, false));
    user->energyData->IncreaseUnlimitedTimeStamp(600);
    EXPECT_FALSE(LevelDialogs::IsOnUnlimitedEnergy());
}

TEST_F(LevelModes, EliteLevelsLeadToTheRankingUntilAnEventOpens) {
    Fill(VTableManager::GetAllPassTournament(), {{{"ID_ID", "1"}}});
    RunEliteTournament();
    Config().HardLevelExtraCoin = 50;
    Config().HardLevelExtraGem = 3;
    Config().LevelScoreHardLevel = {1, 4, 9};
    Callback<Callback<>> closeRanking;
    Hear<VEliteTourEvent::AddRankScore>([](auto& e) { return Format("score {0}", e.AddScore); });
    Hear<VEliteTourEvent::ShowEliteRankDialog>([&](auto& e) {
        closeRanking = e.callback;
        return std::string("ranking");
    });
    VEliteTourData& tour = *user->EliteTourData;
    auto enter = [&](int level) {
        Send(GameEvents::ErasePrepareLevel::Create(level, VGameMode::ELITE, {}));
        tour.CurrentLevelData.HardLevel = 1;
        tour.CurrentLevelData.RewardBasicGem = 2;
        Start(GameEvents::ErasePlayLevel::Create("elite", level, PagesOf(level), {}, false, VGameMode::ELITE, {}));
    };
    enter(1);
    WinWithoutBonus();
    Leave();
    EXPECT_EQ(Heard(), Format("{0} COIN master_tournament; 5 GEM hard_level; score 4; ranking", (100 + bonus) * 3 / 2));
    EXPECT_EQ(homecomings, 0);
    closeRanking({});
    RunUntil([this] { return !isFading; });
    EXPECT_EQ(Heard(), "m3_pass");

    enter(2);
    BeginAnEvent();
    Lose();
    Leave();
    EXPECT_EQ(Heard(), "m3_fail");
    EXPECT_EQ(homecomings, 2);
    EXPECT_EQ(tour.Level, 1);
    EXPECT_EQ(Energy(), energyBefore - 1);
}

TEST_F(LevelModes, ExtraLevelsCostTheirOwnEnergyAndPayGems) {
    Fill(VTableManager::GetExtraLevel(), {{{"ID_ID", "1"},
                                           {"ID_M3_ID_1", "1"},
                                           {"ID_MAX_ENERGY", "2"},
                                           {"ID_ENTER_M3_ENERGY", "1"},
                                           {"ID_SUCCESS_M3_ENERGY", "1"}}});
    Fill(VTableManager::GetExtraLevelM3(), {{{"ID_ID", "1"}, {"ID_GEM_REWARD", "6"}, {"ID_EXTRA_M3_FILE", "level_1"}}});
    RunExtraLevels();
    Hear<ExtraLevelEvents::EnterExtraLevel>([](auto& e) {
        e.onEnter(true);
        return std::string("event");
    });
    auto enter = [this] { Start(GameEvents::ErasePlayExtraLevel::Create("extra", 1, PagesOf(1), {}, true)); };
    Send(GameEvents::ExtraLevelPrepare::Create(1));
    EXPECT_EQ(Top(), "Game_Extra_Start_Dialog");
    enter();
    Win();
    Leave();
    EXPECT_EQ(Heard(), "6 GEM extra_level; event; m3_extra");
    EXPECT_EQ(user->ExtraLevelData->energy(), 2);

    enter();
    Lose();
    EXPECT_TRUE(WaitFor("Game_Extra_Lose_Restart_Dialog"));
    enter();
    Lose();
    ASSERT_TRUE(RunUntil([this] { return !Controller() && !isFading; })) << "without energy there is no other try";
    EXPECT_EQ(Heard(), "event; m3_extra");
    EXPECT_EQ(Energy(), energyBefore);
}

TEST_F(LevelModes, PalaceLevelsCountAtTheirNodeAndLeadBackToTheMap) {
    Fill(VTableManager::GetPalaceLevel(), {{{"ID_ID", "4"},
                                            {"ID_LEVEL_FILE", "level_1"},
                                            {"ID_PALACE_STAR_REWARD", "2"},
                                            {"ID_PALACE_TICKET_REWARD", "30"},
                                            {"ID_REMIND_PRE_BOOSTER_FAIL", "9"}}});
    AddItems({{"901", "palace_star", ""}, {"902", "palace_ticket", ""}});
    Hear<PalaceEvents::EnterPalaceMain>([](auto& e) {
        e.onInited();
        return Format("map {0} {1}", e.reason, e.palaceChapterId);
    });
    Season season;
    const Palace::NodeKey node = Season::FirstNode(4);
    auto place = [] { return Season::Record().ProgressData.GetActivatedMainLevel(Season::Chapter); };
    EXPECT_EQ(place()->mainLevelIndex(), 1);
    auto prepare = [&] { Send(GameEvents::ErasePrepareLevel::Create(4, VGameMode::PALACE, node)); };
    auto enter = [&] {
        Start(GameEvents::ErasePlayLevel::Create("palace", 4, PagesOf(1), {}, true, VGameMode::PALACE, node));
    };
    prepare();
    EXPECT_NE(Top(), "Main_Palace_Game_Start_Dialog");
    user->PalaceData->EnergyData.IncreaseEnergy(1);
    prepare();
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");

    enter();
    EXPECT_TRUE(IsShown("17"));
    Send(GameEvents::EraseExitManually::Create({}));
    ASSERT_TRUE(WaitFor("Main_Palace_Game_Restart_Dialog"));
    World::Run(1);
    Shot("palace_restart");
    ExpectUsable(VUIManager::GetTop());
    RemoveTop();
    enter();
    Lose();
    Leave();
    EXPECT_EQ(Heard(), "map FAILED 5");
    EXPECT_EQ(place()->LevelData.FailedCount(), 1) << "leaving by hand is no failure";

    enter();
    EXPECT_EQ(place()->LevelData.PlayCount(), 3);
    Season::Is(VPalaceTimeState::Expired);
    Win();
    Leave();
    EXPECT_EQ(Heard(), "2 PALACE_STAR palace_main; 30 PALACE_TICKET palace_main; m3_pass");
    EXPECT_EQ(user->PalaceData->StarData.StarNum(), 2);
    EXPECT_EQ(place()->mainLevelIndex(), 2);
    EXPECT_EQ(place()->LevelData.PlayCount(), 0);
    EXPECT_EQ(homecomings, 1);
    EXPECT_EQ(Energy(), energyBefore);
}

TEST_F(LevelModes, WhoLosesALevelWhoseEventIsOverIsOfferedNoOtherTry) {
    const auto loseAndLeaveByItself = [this] {
        Lose();
        EXPECT_TRUE(RunUntil([this] { return !Controller() && !isFading; }, 10)) << VUIManager::DumpUIStack();
    };
    Fill(VTableManager::GetPalaceLevel(), {{{"ID_ID", "4"}, {"ID_LEVEL_FILE", "level_1"}}});
    Season season;
    const Palace::NodeKey node = Season::FirstNode(4);
    Start(GameEvents::ErasePlayLevel::Create("palace", 4, PagesOf(1), {}, true, VGameMode::PALACE, node));
    Season::Is(VPalaceTimeState::Expired);
    loseAndLeaveByItself();

    Fill(VTableManager::GetAllPassTournament(), {{{"ID_ID", "1"}}});
    RunEliteTournament();
    BeginAnEvent();  // then the home comes next, and not the ranking
    Send(GameEvents::ErasePrepareLevel::Create(1, VGameMode::ELITE, {}));
    Start(GameEvents::ErasePlayLevel::Create("elite", 1, PagesOf(1), {}, false, VGameMode::ELITE, {}));
    user->EliteTourData->SetState(EventState::Close);
    loseAndLeaveByItself();
}

TEST_F(LevelModes, APalaceLevelAtAnUnknownNodeIsPlayedAndWonAllTheSame) {
    Fill(VTableManager::GetPalaceLevel(),
         {{{"ID_ID", "4"}, {"ID_LEVEL_FILE", "level_1"}, {"ID_PALACE_STAR_REWARD", "2"}}});
    AddItems({{"901", "palace_star", ""}, {"902", "palace_ticket", ""}});
    Season season;
    const Palace::NodeKey node{3, 1, 4, 0, 0, {1, 2, -1, -1, 17}};
    user->PalaceData->EnergyData.IncreaseEnergy(1);
    Send(GameEvents::ErasePrepareLevel::Create(4, VGameMode::PALACE, node));
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
    Start(GameEvents::ErasePlayLevel::Create("palace", 4, PagesOf(1), {}, true, VGameMode::PALACE, node));
    Win();
    EXPECT_EQ(user->PalaceData->StarData.StarNum(), 2);
}

TEST_F(LevelModes, APalaceLevelThatCannotBeginGivesItsHeartBack) {
    Season season;
    auto pages = PagesOf(1);
    pages[0]->layers[0].elements.clear();
    const Palace::NodeKey node = Season::FirstNode(4);
    const int hearts = user->PalaceData->EnergyData.EnergyNum();
    Send(GameEvents::ErasePlayLevel::Create("broken", 4, pages, {}, false, VGameMode::PALACE, node));
    ASSERT_TRUE(RunUntil([this] { return !isFading; }));
    EXPECT_TRUE(Logged("EraseStartGame"));
    EXPECT_EQ(user->PalaceData->EnergyData.EnergyNum(), hearts + 1) << "his dialog took one";
    EXPECT_EQ(Energy(), energyBefore);
}

struct ChallengeLevels : LevelModes {
    ChallengeLevels() {
        Fill(VTableManager::GetM3StageWeekly(),
             {{{"ID_ID", "2"}, {"ID_REWARD_TICKET", "10"}, {"ID_RECOMMEND_MOVES", "4"}, {"ID_M3_FILE_1", "level_1"}}});
        Hear<GameEvents::ChallengeCostStep>([](auto& e) { return Format("cost {0}", e.step); });
        Hear<GameEvents::ChallengeM3Success>([](auto& e) { return Format("won {0}", e.stageId); });
        VGameSettings::Instance()->SetEraseTimeScale(2);
        challenge.id = 5;
        challenge.stepLeft = 40;
        ReachLevel(9);
        Send(GameEvents::ChallengePrepare::Create(2, 0));
        Start(GameEvents::ErasePlayChallenge::Create(2, 0, PagesOf(1), {}));
    }
    // The last move is charged when all has fallen.
    static std::string WonAndPaid(int ofBonus) {
        return Format("won 2; 10 TICKET challenge_win; cost 1; {0} TICKET challenge_win", ofBonus);
    }
    VUserChallengeData& challenge = *user->challengeData;
};

TEST_F(ChallengeLevels, AWinChargesItsMovesAndPaysTicketsAlsoWhenTheBonusIsSkipped) {
    const auto play = Controller()->eraseRuntime();
    EXPECT_EQ(play->moveLeft, 40);
    EXPECT_EQ(play->levelId, 9);
    Shot("level_challenge");
    ReachGoal();
    ASSERT_TRUE(RunUntil([] { return Controller()->IsInBonusTime(); }));
    VEraseManager::Instance()->StartRoutine(Controller()->SkipBonusMode());
    ASSERT_TRUE(WaitFor("Game_Weekly_Level_Complete_Dialog"));
    EXPECT_EQ(Heard(), WonAndPaid(static_cast<int>(play->bonusScore) + play->recommendMoveScore));
    EXPECT_EQ(Clock::scale, 1);
    Leave();
    EXPECT_FALSE(VEraseManager::isInChallengeM3());
}

TEST_F(ChallengeLevels, AWinWithoutABonusGoesOnWithATap) {
    Controller()->eraseFlow()->ForceEndGame();
    static_cast<IEraseFlowListener&>(*Controller()).EraseEnd(true);
    ASSERT_TRUE(WaitFor("Game_Weekly_Success_Dialog"));
    ASSERT_FALSE(Controller()->IsInBonusTime());
    VUIManager::GetTop()->object->Call("OnTapContinue");
    ASSERT_TRUE(WaitFor("Game_Weekly_Level_Complete_Dialog"));
}

TEST_F(ChallengeLevels, AWinIsChargedAndPaidAtOnceWhenTheAppIsLeft) {
    const auto play = Controller()->eraseRuntime();
    ReachGoal();
    ASSERT_TRUE(RunUntil([] { return Controller()->IsInBonusTime(); }));
    Application::paused(true);
    EXPECT_EQ(play->recommendMoveScore, 3);
    EXPECT_EQ(Heard(), WonAndPaid(3 + static_cast<int>(play->bonusScore)));
    Application::paused(false);
    ASSERT_TRUE(WaitFor("Game_Weekly_Level_Complete_Dialog"));
    Leave();
    EXPECT_EQ(Heard(), "");
}

TEST_F(ChallengeLevels, BoughtMovesBringTheBoardBackAndALossChargesAll) {
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Weekly_Continue_Dialog"));
    RemoveTop();  // as after a purchase, it never answers
    Send(GameEvents::EraseIncreaseMove::Create(6, {}, false, "after_game_buy"));
    ASSERT_TRUE(Settle());
    World::Run(1);
    EXPECT_TRUE(IsShown("步数"));
    EXPECT_EQ(challenge.stepLeft, 46);
    Lose();
    Leave();
    EXPECT_EQ(Heard(), "cost 46");
}

TEST_F(ChallengeLevels, WhoPaysWithAFingerOnTheCloseButtonPlaysOn) {
    user->ModifyGems(1000, true);
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Weekly_Continue_Dialog"));
    const auto offer = VUIManager::GetTop().as<VM3GameContinueDialog>();
    const int moves = challenge.stepLeft;
    World::Run(1);
    Finger finger(ButtonOf("OnClose"));
    offer->OnPurchase();
    EXPECT_GT(challenge.stepLeft, moves) << "a kill now would cost him his gems";
    finger.Lift();
    World::Run(1);
    Send(GameEvents::EraseIncreaseMove::Create(6, {}, false, "after_game_buy"));
    ASSERT_TRUE(Settle());
    const int before = Play().moveUsed;
    ASSERT_TRUE(MakeMove());
    EXPECT_EQ(Play().moveUsed, before + 1);
}

TEST_F(ChallengeLevels, NobodyPaysForAnotherTryAtALevelThatIsWon) {
    challenge.state = VPeriodState::OPEN;
    const int64_t gems = user->GetGems();
    ASSERT_TRUE(MakeMove());
    Hud()->object->Call("OnSetting");
    ASSERT_TRUE(WaitFor("Game_Weekly_Settings_Dialog"));
    Play().goal.DebugFinshGoal();  // by pieces that still fall
    Tap("OnRestart");
    World::Run(1);
    EXPECT_EQ(Top(), VEraseGameDialog::NAME);

    VUIManager::PushDialog<VM3EndGameDialog>("Game_Weekly_End_Confirm_Dialog")->Init(Controller()->eraseRuntime());
    World::Run(1);
    Tap("OnBuy");
    World::Run(1);
    EXPECT_EQ(Top(), VEraseGameDialog::NAME);
    EXPECT_EQ(user->GetGems(), gems);
}

TEST_F(ChallengeLevels, WhoGivesUpWhileAVideosMovesAreOnTheirWayPlaysOn) {
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Weekly_Continue_Dialog"));
    VUIManager::GetTop().as<VM3GameContinueDialog>()->OnClose();
    Send<GameEvents::ResetWeeklyChAfterWatchinRV>();
    World::Run(1);
    ASSERT_TRUE(Settle());
    EXPECT_TRUE(IsShown("步数"));
    const int before = Play().moveUsed;
    ASSERT_TRUE(MakeMove());
    EXPECT_EQ(Play().moveUsed, before + 1);
}

TEST_F(LevelModes, TheEndOfAllLevelsIsToldOnce) {
    int shown = 0;
    auto ask = [&] {
        VUIManager::ClearDialogs();
        shown += bool(Pop(VPopEvent::m3_clear, VPopCondition::m3_pass));
    };
    ask();
    EXPECT_EQ(shown, 0);
    const int last = VTableManager::GetM3Level().entries.Count();
    user->SetLevel(last);
    user->SetFinishedLevel(last);
    ask();
    World::Run(0.5);
    EXPECT_TRUE(IsShown("恭喜！"));
    ask();
    EXPECT_EQ(shown, 1);
}

TEST_F(LevelModes, EliteLevelsLeadEachPlayerToTheRanking) {
    Fill(VTableManager::GetAllPassTournament(), {{{"ID_ID", "1"}}});
    auto win = [&] {
        RunEliteTournament();
        Send(GameEvents::ErasePrepareLevel::Create(1, VGameMode::ELITE, {}));
        Start(GameEvents::ErasePlayLevel::Create("elite", 1, PagesOf(1), {}, false, VGameMode::ELITE, {}));
        WinWithoutBonus();
        Leave();
        return Heard();
    };
    Hear<VEliteTourEvent::ShowEliteRankDialog>("ranking");
    EXPECT_TRUE(win().ends_with("ranking"));
    BeginAnEvent();  // for the next player it is no news
    VUserDataLogic::ReplaceRecord(*user);
    EXPECT_TRUE(win().ends_with("ranking"));
}
