// The dialogs before, in and after a level.
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/level/dialogs/VGameBuyBoosterPackageDialog.h"
#include "game/level/dialogs/VGameExtraLevelCompleteDialog.h"
#include "game/level/dialogs/VGamePalaceCompleteDialog.h"
#include "game/level/dialogs/VM3EndGameDialog.h"
#include "game/level/dialogs/VM3GameBuyShopDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/level/dialogs/VM3PregameDialog.h"
#include "game/palace/VPalaceData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/shop/purchase/VPurchaseLogic.h"
#include "game/tables/defs/VTableAllPassTournament.h"
#include "game/tables/defs/VTableExtraLevelM3.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tournament/VEliteTourData.h"
#include "tests/AsInAWindow.h"
#include "tests/game/activities/extralevel/RunExtraLevels.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/level/dialogs/LevelDialog.h"
#include "tests/game/tournament/Tournaments.h"

using namespace VMatch3;

// Videos are ready. Who asks for one leaves the callback that hears whether it was watched.
static void HaveVideos(const Function<void(const Callback<bool>&)>& show) {
    auto bus = VEventManager::Instance();
    bus->Listen<GameEvents::VGA_CheckRvAvailability>([](auto& e) { e.handleAvailability(true); });
    bus->Listen<GameEvents::VGA_TryShowRv>([show](auto& e) { show(e.extra.rewarded); });
}

// ---- before a level ----
TEST_F(LevelDialog, ChosenAndBoughtBoostersReachTheBoardAndArePaidOnce) {
    Record().UnlockBooster("pre_double_bomb");  // without the one that comes with it
    Prepare(9);
    See("Game_Start_Dialog", "start", 1.7);
    TapOn(Item("pre_color_erase")->object);
    EXPECT_FALSE(Item("pre_color_erase")->IsSelected()) << "it is locked";
    TapOn(Item("pre_line_erase")->object);
    TapOn(Item("pre_double_bomb")->object);
    See("Game_Buy_Booster_Dialog", "buy");
    const Vector2 buy = ButtonOf("OnBuy");
    Finger::Tap(buy);
    Finger::Tap(buy);
    See("Game_Start_Dialog", "start_chosen", 2);
    EXPECT_EQ(user->GetGems(), 50 - 18);

    Hear<GameEvents::EraseStartGame>("started");
    TapTwiceAndGoBack("Play");
    ASSERT_TRUE(RunUntil([] { return Top() == "Game_Target_Display_Dialog"; }));
    World::Run(0.8);
    ExpectUsable(VUIManager::GetTop());
    Shot("dialogs_targets");
    VUIManager::OnBackKey();
    WaitForBoard();
    EXPECT_EQ(Play().usedItems.Count(), 2);
    EXPECT_EQ(Record().GetBoosterCount("pre_line_erase"), 0);
    EXPECT_EQ(Record().GetBoosterCount("pre_double_bomb"), 2);
    EXPECT_EQ(Heard(), "started");
}

TEST_F(LevelDialog, AHardLevelTellsItsRewardsAndAnUnlimitedBoosterIsTakenAlong) {
    Record().IncreaseBoosterUnlimitedTimeStamp("pre_line_erase", 1800);
    MakeHard(10);
    Prepare(10);
    See("Game_Start_Dialog", "start_hard", 1);
    EXPECT_TRUE(IsShown("困难关卡") && IsShown("x2") && IsShown("+1"));
    EXPECT_EQ(VUIManager::GetTop().as<VM3StartBaseDialog>()->GetUsedBoosters().Count(), 1);
    VUIManager::OnBackKey();
    EXPECT_EQ(Top(), "");
}

TEST_F(LevelDialog, ABoosterWhoseFreeTimeEndsBeforeTheStartIsNotSpent) {
    Record().IncreaseBoosterUnlimitedTimeStamp("pre_line_erase", 3);
    Prepare(9);
    World::Run(2);
    EXPECT_TRUE(Item("pre_line_erase")->IsSelected());
    World::Run(2);
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(Record().GetBoosterCount("pre_line_erase"), 1);
}

TEST_F(LevelDialog, ABoosterWhoseFreeTimeEndsOnTheWayIntoTheLevelIsNotSpent) {
    Record().IncreaseBoosterUnlimitedTimeStamp("pre_line_erase", 5);
    Prepare(9);
    World::Run(2);
    Tap("Play");
    WaitForBoard();
    EXPECT_FALSE(Record().ifBoosterUnlimted("pre_line_erase"));
    EXPECT_EQ(Record().GetBoosterCount("pre_line_erase"), 1);
}

TEST_F(LevelDialog, TheChoiceWaitsWhileThePlayerGetsEnergy) {
    Prepare(9);
    World::Run(2);
    TapOn(Item("pre_line_erase")->object);
    user->energyData->TempDecreaseEnergy(Energy());
    user->energyData->ClearTempEnergy();
    Hear<GameEvents::ShowEnergyDialog>("energy");
    See("Game_Start_Dialog", "start_no_energy");
    Tap("Play");
    World::Run(1);
    EXPECT_EQ(Heard(), "energy");
    user->energyData->IncreaseEnergy(5, false);
    Prepare(9);
    EXPECT_TRUE(Item("pre_line_erase")->IsSelected());
    EXPECT_FALSE(Item("pre_double_bomb")->IsSelected());
}

TEST_F(LevelDialog, ChoosingOftenDoesNotMakeABoosterRefreshMoreOften) {
    Prepare(9);
    auto refreshes = Shared<int>::Make(0);
    VEventManager::Instance()->Listen<VUIEvents::BoosterUnlockAniPlayed>(
        [refreshes](auto& e) { *refreshes += e.boosterId == "pre_line_erase"; });
    World::Run(2);
    for (int taps = 0; taps < 5; ++taps) TapOn(Item("pre_line_erase")->object);
    ASSERT_TRUE(Item("pre_line_erase")->IsSelected());
    World::Run(2.5);  // each refresh is told 2 s later
    *refreshes = 0;
    World::Run(2);
    EXPECT_NEAR(*refreshes, 4, 1);
}

TEST_F(LevelDialog, ACoinLevelShowsItsCoinsInPlaceOfGoals) {
    constexpr int plainLevel = 10, coinLevel = 16;
    for (const std::string name : {"Game_Start_Dialog", "Game_Lose_Restart_Dialog"})
        for (const int level : {plainLevel, coinLevel}) {
            VUIManager::PushDialog<VM3StartBaseDialog>(name)->Init(VGameMode::NORMAL, level, 0, "");
            See(name, Format("goals_{0}_{1}", name, level));
            EXPECT_EQ(IsShown(GameUtils::Localization("TID_UI_LEVEL_GOALS")), level == plainLevel);
            EXPECT_EQ(IsShown(GameUtils::Localization("TID_UI_MULTIPLY_COINS_DESC")), level == coinLevel);
            RemoveTop();
            World::Run(0.5);
        }
}

TEST_F(LevelDialog, ABoosterThatIsTooDearIsNeitherBoughtNorChosen) {
    const_cast<VTableFeature::Entry&>(*VGameRuntime::Feature()).IsBoosterPackageOpen = 0;
    Record().UnlockBooster("pre_double_bomb");
    SetGems(17);
    Prepare(9);
    World::Run(2);
    TapOn(Item("pre_double_bomb")->object);
    ASSERT_TRUE(WaitFor("Game_Buy_Booster_Dialog"));
    Tap("OnBuy");
    World::Run(0.5);
    EXPECT_EQ(Top(), "Game_Buy_Booster_Dialog");
    VUIManager::OnBackKey();
    ASSERT_TRUE(WaitFor("Game_Start_Dialog"));
    EXPECT_FALSE(Item("pre_double_bomb")->IsSelected());
    EXPECT_EQ(Record().GetBoosterCount("pre_double_bomb"), 0);
    EXPECT_EQ(user->GetGems(), 17);
}

TEST_F(LevelDialog, WhoIsShortOfGemsIsOfferedTheStoresPackage) {
    Record().UnlockBooster("pre_double_bomb");
    SetGems(17);
    Prepare(9);
    World::Run(2);
    TapOn(Item("pre_double_bomb")->object);
    See("Game_Buy_Booster_Package_Dialog", "buy_package");
    EXPECT_TRUE(IsShown("x8"));
    Reports();
    Send(BiEvents::VGB_SendBeginnerBi::Create("gems"));
    EXPECT_NE(Reports().find("beginner gems"), std::string::npos);
    Hear<GameEvents::IAP_BuyProduct>([](auto& e) { return std::to_string(e.product->Id); });
    Tap("OnBuyPackage");
    EXPECT_EQ(Heard(), "122");
    Add<VPurchaseLogic>();
    auto arrives = [](int product) {
        Send(GameEvents::UserAcceptIAP::Create(product, std::to_string(product), VIAPSource::Purchase, "",
                                               loose([](bool) {}), "store"));
        World::Run(1);
    };
    arrives(121);
    EXPECT_EQ(Top(), "Game_Buy_Booster_Package_Dialog") << "the rockets were paid long ago";
    arrives(122);
    ASSERT_TRUE(WaitFor("Game_Start_Dialog"));
    EXPECT_TRUE(Item("pre_double_bomb")->IsSelected());
    EXPECT_EQ(Record().GetBoosterCount("pre_double_bomb"), 8);
    EXPECT_EQ(user->GetGems(), 17);
}

// ---- won ----
TEST_F(LevelDialog, AWinShowsWhatItPaysAndLeadsHome) {
    Enter(6);
    const int64_t before = user->GetCoins();
    Play().CostMoveOrTime(Play().moveLeft - 4);
    ReachGoal();
    See("Game_Success_Dialog", "success", 1.2);
    VUIManager::OnBackKey();
    Ref<Text> counter = VUIManager::GetTop()->object->FindBelow<Text>("coinLabel");
    std::string counted;
    ASSERT_TRUE(RunUntil([&] {
        if (counter) counted = counter->text;
        return !results.empty();
    }));
    See("Game_Level_Complete_Dialog", "complete", 1);
    const int64_t paid = user->GetCoins() - before;
    EXPECT_EQ(counted, std::to_string(paid));
    EXPECT_TRUE(IsShown(std::to_string(before))) << "the purse waits for the coins to land";
    TapTwiceAndGoBack("OnContinue");
    WaitForHome();
    EXPECT_EQ(user->GetCoins(), before + paid);
}

TEST_F(LevelDialog, ACelebrationCanBeSkippedFromACertainLevelOn) {
    const_cast<int&>(VGameRuntime::GameConfig()->M3AnimationSkipOpenLevel) = 10;
    for (const int level : {9, 10}) {
        Enter(level);
        ReachGoal();
        ASSERT_TRUE(WaitFor("Game_Success_Dialog"));
        EXPECT_EQ(LevelDialogs::MaySkipCelebration(), level == 10) << level;
        AwaitResult();
        Leave();
    }
}

TEST_F(LevelDialog, ASkippedCelebrationPaysOnce) {
    MakeHard(10);
    Enter(10);
    ReachGoal();
    ASSERT_TRUE(WaitFor("Game_Success_Dialog"));
    const double tapped = Clock::realTime;
    TapTwiceAndGoBack("OnTapContinue");
    ASSERT_TRUE(WaitFor("Game_Level_Complete_Dialog"));
    EXPECT_LT(Clock::realTime - tapped, 3);
    See("Game_Level_Complete_Dialog", "complete_hard", 1);
    VUIManager::OnBackKey();
    WaitForHome();
    EXPECT_EQ(results.Count(), 1);
    EXPECT_EQ(user->GetGems(), 51);
}

TEST_F(LevelDialog, AChestBeforeTheEventsLastGoesOnWithoutATap) {
    Enter(6);
    Fill(VTableManager::GetBeatLevel(), {{{"ID_ID", "1"},
                                          {"ID_TYPE", "flower"},
                                          {"ID_LEVEL_POINT_NUM_1", "1"},
                                          {"ID_LEVEL_POINT_NUM_2", "3"},
                                          {"ID_BEAT_TIME_POINT_1", "1"}}});
    VBeatLevelData& run = *user->beatLevelData;
    run.Open(1, 1, true);
    run.PassLevel(1);
    run.MarkChestGranted(0, {});
    Play().extraMapData->Note(VBeatLevelHelper::Begun{1, 1});
    Play().CostMoveOrTime(Play().moveLeft - 1);
    Win();
    WaitForHome();
}

// ---- lost ----
TEST_F(LevelDialog, GoOnForGemsThenGiveUpThroughBothQuestionsAndTryAgain) {
    PutAtStake("tournament", "Other_Event");
    Enter(6);
    RunOutOfMoves();
    See("Game_Continue_Dialog", "continue");
    Tap("OnCheckBoard");
    See("Game_Check_Dialog", "check", 0.6);
    VUIManager::OnBackKey();
    World::Run(1);
    TapTwiceAndGoBack("OnPurchase");
    WaitForBoard();
    EXPECT_EQ(user->GetGems(), 40);
    EXPECT_EQ(Play().moveLeft, 5);

    CollectForTournament();
    RunOutOfMoves();
    See("Game_Continue_Dialog", "continue_second");
    EXPECT_TRUE(IsShown("15"));
    Tap("OnClose");
    See("Game_Continue_Dialog", "reprompt", 0.6);
    EXPECT_TRUE(results.empty());
    TapTwiceAndGoBack("OnClose");
    See("Game_Lose_Restart_Dialog", "restart");
    EXPECT_EQ(results, List<bool>{false});

    Hear<GameEvents::EraseStartGame>("started");
    TapTwiceAndGoBack("Play");
    WaitForBoard();
    EXPECT_EQ(Heard(), "started");
    EXPECT_EQ(homecomings, 0);
}

TEST_F(LevelDialog, TooFewGemsLeaveTheOfferOpen) {
    SetGems(3);
    MakeHard(10);
    Enter(10);
    RunOutOfMoves();
    See("Game_Continue_Dialog", "continue_hard");
    Tap("OnPurchase");
    World::Run(1);
    ASSERT_TRUE(WaitFor("Game_Continue_Dialog"));
    EXPECT_EQ(user->GetGems(), 3);
    EXPECT_TRUE(IsShown("网络连接失败，请检查网络")) << "offline there is no shop";
    VUIManager::OnBackKey();
    ASSERT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
    TapTwiceAndGoBack("OnClose");
    WaitForHome();
}

TEST_F(LevelDialog, TheOfferSaysWhatItGivesAndOnlyWhoIsNearThatHeIsNear) {
    const std::string isNear = GameUtils::Localization("TID_UI_LEVEL_STILL_MISSING");
    for (bool isNearlyWon : {false, true}) {
        Enter(4);
        for (auto& target : Play().goal.targets) target.current = isNearlyWon ? 900 : 0;
        RunOutOfMoves();  // it asks for 999
        See("Game_Continue_Dialog", isNearlyWon ? "continue_near" : "continue_far");
        EXPECT_EQ(IsShown(isNear), isNearlyWon);
        EXPECT_TRUE(IsShown("继续 +5步"));
        RemoveTop();
    }
}

TEST_F(LevelDialog, TheIconOfTheOfferShowsHowManyMovesItBrings) {
    for (const int moves : {5, 15}) {
        const_cast<int&>(VGameRuntime::GameConfig()->M3BuyStepNum) = moves;
        Enter(4);
        RunOutOfMoves();
        See("Game_Continue_Dialog", Format("continue_plus_{0}", moves));
        const std::string icon = VUIManager::GetTop()->object->FindBelow<Image>("moveImg")->sprite;
        EXPECT_TRUE(icon.ends_with(Format("plus{0}", moves))) << icon;
        EXPECT_TRUE(Pictures::Has(icon)) << icon;
        RemoveTop();
    }
}

TEST_F(LevelDialog, CoinsAreCountedAsEarnedAlsoWhenThereAreNone) {
    Enter(4);
    const Shared<VEraseRuntimeData> play = VEraseManager::CurrentPlay();
    play->goal.targets[0].target = VLvTarget::COIN;
    for (const int coins : {0, 3}) {
        play->goal.targets[0].current = coins;
        VUIManager::PushDialog<VM3GameContinueDialog>("Game_Continue_Dialog")->Init(play, {});
        See("Game_Continue_Dialog", Format("continue_coins_{0}", coins));
        EXPECT_TRUE(IsShown(std::to_string(coins * VGameRuntime::GameConfig()->M3CoinLevelCoinValue)));
        RemoveTop();
    }
}

TEST_F(LevelDialog, OnlyTheFirstContinueIsPaidWithABooster) {
    Record().AddBoosterCount("more_step", 2);
    Enter(6);
    RunOutOfMoves();
    See("Game_Continue_Dialog", "continue_booster", 2.5);
    TapTwiceAndGoBack("OnPurchase");
    WaitForBoard();
    EXPECT_EQ(user->GetGems(), 50);
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Continue_Dialog"));
    Tap("OnPurchase");
    WaitForBoard();
    EXPECT_EQ(user->GetGems(), 35);
    EXPECT_EQ(Record().GetBoosterCount("more_step"), 1);
}

TEST_F(LevelDialog, WhoGivesUpWhileTheBoosterFliesCanStillTouchTheScreen) {
    Record().AddBoosterCount("more_step", 1);
    Enter(6);
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Continue_Dialog"));
    World::Run(0.5);
    VUIManager::OnBackKey();
    ASSERT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
    World::Run(1);
    Tap("OnClose");
    WaitForHome();
    EXPECT_EQ(Record().GetBoosterCount("more_step"), 1);
}

TEST_F(LevelDialog, WithoutEnergyAnotherTryAsksForSomeAndWaits) {
    user->energyData->DecreaseEnergy(Energy() - 1);
    Enter(6);
    Lose();
    See("Game_Lose_Restart_Dialog", "restart_no_energy");
    Hear<GameEvents::ShowEnergyDialog>("energy");
    Tap("Play");
    EXPECT_EQ(Heard(), "energy");
    user->energyData->IncreaseEnergy(1, false);
    World::Run(0.5);
    Tap("Play");
    WaitForBoard();
}

TEST_F(LevelDialog, EachSaysThatLeavingCostsEnergyUnlessItHasNoLimit) {
    for (const bool isFree : {false, true}) {
        SCOPED_TRACE(isFree);
        const std::string shot = isFree ? "free" : "costs";
        if (isFree) user->energyData->IncreaseUnlimitedTimeStamp(600);
        Enter(6);
        Tap("OnSetting");
        ASSERT_TRUE(WaitFor("Game_Settings_Dialog"));
        Tap("OnHome");
        See("Game_End_Confirm_Dialog", "quit_" + shot);
        EXPECT_EQ(IsShown(GameUtils::Localization("TID_UI_LEVEL_LEAVING_IS_FREE")), isFree);
        EXPECT_EQ(IsShown(GameUtils::Localization("TID_UI_END_GAME_INFO", -1)), !isFree);
        Tap("OnPlay");
        WaitForBoard();
        World::Run(0.5);
        RunOutOfMoves();
        See("Game_Continue_Dialog", "continue_" + shot);
        EXPECT_EQ(IsShown(GameUtils::Localization("TID_UI_LEVEL_LEAVING_IS_FREE")), isFree);
        EXPECT_EQ(IsShown(GameUtils::Localization("TID_UI_LEVEL_GIVING_UP_COSTS")), !isFree);
        EXPECT_EQ(IsShown("-1"), !isFree);
        VUIManager::OnBackKey();
        See("Game_Lose_Restart_Dialog", "restart_" + shot);
        EXPECT_EQ(IsShown("-1"), !isFree);
        Leave();
    }
}

TEST_F(LevelDialog, ATimedPackageCountsDownToItsEnd) {
    Fill(VTableManager::GetIapStore(), {{{"ID_ID", "1"}, {"ID_EXTRA_PERCENT", "30"}}});
    auto package = Shared<PackageEntry>::Make();
    package->ShowType = PackageShowType::FestivalItem;
    package->IapEntry = VTableManager::GetIapStoreByID(1);
    RunFestival("moon", 2.5 * 86400);
    OfferPackage(package);
    Enter(6);
    RunOutOfMoves();
    See("Game_Continue_Dialog", "continue_timed_package");
    EXPECT_TRUE(IsShown(GameUtils::DurationToHMSOrDayUnified(2 * 86400)));
    EndFestival();
    World::Run(1.1);
    EXPECT_FALSE(IsShown(GameUtils::DurationToHMSOrDayUnified(2 * 86400)));
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_UI_EXPIRED")));
}

TEST_F(LevelDialog, ABattlePassThatIsBoughtBesideThePriceBringsItsBooster) {
    Fill(VTableManager::GetBattlePass(),
         {{{"ID_ID", "1"}, {"ID_PASS_NAME", "TID_CODE_BATTLE_PASS_OPEN"}, {"ID_EXTRA_CHEST_PAID_ID", "250"}}});
    auto package = Shared<PackageEntry>::Make();
    package->ShowType = PackageShowType::BattlePass;
    package->IapEntry = VTableManager::GetIapStoreByID(1);
    package->CfgBattlePass = VTableManager::GetBattlePassByID(1);
    OfferPackage(package);
    Enter(6);
    RunOutOfMoves();
    See("Game_Continue_Dialog", "continue_pass");
    auto shop = VUIManager::PushDialog<VM3GameBuyShopDialog>("Game_Buy_Shop_Dialog");
    World::Run(0.5);
    Record().AddBoosterCount("more_step", 1);
    Send(GameEvents::IAP_PurchaseSuccessFinal::Create(1, {}));
    shop->CloseDialog();
    See("Game_Continue_Dialog", "continue_pass_bought", 2.5);
    Tap("OnPurchase");
    WaitForBoard();
    EXPECT_EQ(user->GetGems(), 50);
    EXPECT_EQ(Record().GetBoosterCount("more_step"), 0);
}

TEST_F(LevelDialog, APackageStandsBesideThePriceUntilItIsBought) {
    auto package = Shared<PackageEntry>::Make();
    package->IapEntry = VTableManager::GetIapStoreByID(1);
    OfferPackage(package);
    Enter(6);
    RunOutOfMoves();
    See("Game_Continue_Dialog", "continue_package");
    EXPECT_TRUE(IsShown("x60"));
    VUIManager::PushDialog<VM3GameBuyShopDialog>("Game_Buy_Shop_Dialog")->Init(package);
    See("Game_Buy_Shop_Dialog", "shop");
    Send(GameEvents::IAP_PurchaseSuccessFinal::Create(1, {}));
    ASSERT_TRUE(WaitFor("Game_Continue_Dialog"));
    EXPECT_FALSE(IsShown("x60"));
}

// ---- during a level ----
TEST_F(LevelDialog, WhoTapsTwiceOnTheWayOutIsStillAsked) {
    Enter(7);
    Tap("OnSetting");
    const AsInAWindow window;
    World::Run(0.5);
    const Vector2 wayOut = ButtonOf("OnHome");
    Finger::Tap(wayOut);
    World::Run(0.32);
    Finger::Tap(wayOut);
    World::Run(0.2);
    EXPECT_EQ(Top(), "Game_End_Confirm_Dialog");
    Finger::Tap(wayOut);  // now he has seen it
    EXPECT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
}

TEST_F(LevelDialog, NoTapOfAPhoneThatHangsGivesTheLevelUp) {
    Enter(7);
    Tap("OnSetting");
    const AsInAWindow window;
    World::Run(0.5);
    const Vector2 wayOut = Screen::FromWorld(ButtonOf("OnHome"));
    for (int tap = 0; tap < 3; ++tap) {
        for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) Input::Feed(0, phase, wayOut);
        World::Frame(0.5);
    }
    World::Run(2);
    EXPECT_EQ(Top(), "Game_End_Confirm_Dialog");
}

TEST_F(LevelDialog, TheSettingsExplainTheBoardAndLetThePlayerQuit) {
    Enter(7);
    Tap("OnSetting");
    See("Game_Settings_Dialog", "settings");
    Tap("OnMusicOff");
    EXPECT_FALSE(VGameSettings::Instance()->musicEnabled());
    Tap("OnHelp");
    See("Game_Help_Dialog", "help");
    VUIManager::OnBackKey();
    WaitForBoard();

    for (const char* answer : {"OnPlay", "OnEnd"}) {
        World::Run(0.5);
        Tap("OnSetting");
        World::Run(0.5);
        TapTwiceAndGoBack("OnHome");
        See("Game_End_Confirm_Dialog", "quit");
        EXPECT_TRUE(results.empty());
        TapTwiceAndGoBack(answer);
    }
    ASSERT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
    World::Run(0.5);
    TapOn("回家");
    WaitForHome();
    EXPECT_EQ(results, List<bool>{false});
}

TEST_F(LevelDialog, ACoinLevelsMultiplierIsPaidOnce) {
    Fill(VTableManager::GetM3Level(), {{{"ID_ID", "20"}, {"ID_LEVEL_FILE", "level_6"}}});
    auto pages = PagesOf(20);
    pages.back()->targets.front().name = "COIN";
    ReachLevel(20);
    Send(GameEvents::ErasePlayLevel::Create("test", 20, pages, {}, false, VGameMode::NORMAL, {}));
    See("Game_Target_Display_Dialog", "coin_level");
    const Vector2 triple = ButtonOf("OnClickX3");
    TapTwiceAndGoBack("OnClickX2");
    Finger::Tap(triple);
    WaitForBoard();
    EXPECT_EQ(Play().glodMultiply, 2);
    EXPECT_EQ(user->GetGems(), 40);
}

TEST_F(LevelDialog, BoostersAreSoldSinglyOrInPacksAndTheOpenerHearsOnce) {
    struct Case {
        const char *dialog, *button, *answer;
        int boosters;
    };
    for (const Case& c : {Case{"Game_Buy_Booster_2type_Dialog", "OnBuyOne", "1 4;", 1},
                          Case{"Game_Buy_Booster_2type_Dialog", "OnClose", "0 0;", 0},
                          Case{"Game_Buy_Booster_Package_Dialog", "OnClickBuyBooosterButton", "1 10;", 3}}) {
        auto answers = Shared<std::string>::Make();
        Record().ClearBoosters();
        VUIManager::PushDialog<VM3BuyBoosterDialog>(c.dialog)->Init(
            "in_one_erase",
            loose([answers](bool bought, int gems) { *answers += Format("{0} {1};", int(bought), gems); }), false);
        See(c.dialog, c.dialog);
        TapTwiceAndGoBack(c.button);
        World::Run(0.5);
        EXPECT_EQ(*answers, c.answer);
        EXPECT_EQ(Record().GetBoosterCount("in_one_erase"), c.boosters);
    }
}

// ---- rarer levels ----
TEST_F(LevelDialog, AVideosBoosterJoinsThoseThatWereChosen) {
    Fill(VTableManager::GetM3Level(),
         {{{"ID_ID", "9"}, {"ID_LEVEL_FILE", "level_9"}, {"ID_HARD_LEVEL", "2"}, {"ID_PRE_BOOSTER_RV", "1"}},
          {{"ID_ID", "10"}}});
    RunFestivalOvertime("spring", true);  // a third reward
    HaveVideos([](const Callback<bool>& watched) { watched(true); });
    Prepare(9);
    See("Game_Start_Dialog", "start_super", 1.7);
    EXPECT_FALSE(IsShown("收起"));
    Tap("OnShow");
    See("Game_Start_Dialog", "start_expanded", 0.5);
    EXPECT_EQ(VUIManager::GetTop()->object->GetBelow<VM3ExtraRewardItem>().Count(), 3);
    TapOn(Item("pre_line_erase")->object);
    Tap("OnVideoPlay");
    See("Game_Rv_Open_Dialog", "video");
    WaitForBoard();
    ASSERT_EQ(Play().usedItems.Count(), 2);
    EXPECT_EQ(Play().usedItems[1].GetType, ReplaceBoosterGetType::RV);
}

TEST_F(LevelDialog, WhileAVideoIsOnItsWayNothingElseLeadsIntoTheLevel) {
    auto rewarded = Shared<Callback<bool>>::Make();
    HaveVideos([rewarded](const Callback<bool>& callback) { *rewarded = callback; });
    Enter(9);
    Lose();
    ASSERT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
    const int energy = Energy();
    for (const bool watched : {false, true}) {
        Tap("OnVideoPlay");
        World::Run(4);
        Tap("Play");
        VUIManager::OnBackKey();
        World::Run(1);
        ASSERT_EQ(Top(), "Game_Lose_Restart_Dialog");
        (*rewarded)(watched);
    }
    WaitForBoard();
    EXPECT_EQ(Energy(), energy);  // what a level costs is set aside until it ends
    EXPECT_EQ(Record().GetPlayCount(9), 2);
}

TEST_F(LevelDialog, AVideoThatNeverComesHoldsNobody) {
    auto unanswered = Shared<List<Callback<bool>>>::Make();
    HaveVideos([unanswered](const Callback<bool>& callback) { unanswered->push_back(callback); });
    Enter(9);
    Lose();
    ASSERT_TRUE(WaitFor("Game_Lose_Restart_Dialog"));
    Tap("OnVideoPlay");
    World::Run(9);
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(Record().GetPlayCount(9), 2);
}

TEST_F(LevelDialog, ARecommendedBoosterIsBoughtAndChosenForTheNextTry) {
    Record().UnlockBooster("pre_line_erase");
    Enter(9);
    for (int tries = 0; tries < 3; ++tries) Record().IncreaseLevelFail(9);
    Lose();
    See("Game_Booster_Recommend_Dialog", "recommend");
    Tap("OnClick");
    ASSERT_TRUE(WaitFor("Game_Buy_Booster_Dialog"));
    Tap("OnBuy");
    See("Game_Lose_Restart_Dialog", "restart_chosen");
    EXPECT_TRUE(Item("pre_line_erase")->IsSelected());
}

TEST_F(LevelDialog, ATimedLevelSellsSeconds) {
    auto pages = PagesOf(6);
    pages.back()->mode = VMapMode::TIME;
    Enter(6, pages);
    Play().ContinueTimes = 11;  // beyond the table
    RunOutOfMoves();
    See("Game_Gold_Level_Add_Time_Dialog", "time");
    EXPECT_TRUE(IsShown("看视频"));
    TapTwiceAndGoBack("OnPurchase");
    WaitForBoard();
    EXPECT_GT(Play().timeLeft, 5);
    EXPECT_EQ(user->GetGems(), 20);
}

TEST_F(LevelDialog, NoVideoIsOfferedThatWouldEndACoinLevel) {
    auto pages = PagesOf(6);
    pages.back()->mode = VMapMode::TIME;
    Enter(6, pages);
    Play().goal.IsCoinGoal = true;
    RunOutOfMoves();
    See("Game_Gold_Level_Add_Time_Dialog", "coin_level");
    EXPECT_FALSE(IsShown("看视频"));
}

TEST_F(LevelDialog, AFestivalsCurrencyIsCountedAndMultipliedOnAHardLevel) {
    auto& config = const_cast<VTableGameConfig::Entry&>(*VGameRuntime::GameConfig());
    config.HardLevelExtraCoin = config.HardLevelExtraFestivalCoin = 900;
    MakeHard(10);
    Prepare(10);
    ASSERT_TRUE(WaitFor("Game_Start_Dialog"));
    EXPECT_TRUE(IsShown("x10")) << "with its zero";
    Tap("Play");
    WaitForBoard();
    CollectForFestival("spring");
    Play().extraMapData->currencyIcon = "lantern";
    Play().CostMoveOrTime(Play().moveLeft - 1);
    ReachGoal();
    See("Game_Success_Dialog", "success_festival", 2.6);
    EXPECT_TRUE(RunUntil([] { return IsShown("x10") && IsShown("70"); }, 20));
    See("Game_Level_Complete_Dialog", "complete_festival", 1);
    EXPECT_TRUE(IsShown("70"));
}

TEST_F(LevelDialog, TheWeeklyChallengeSellsItsWaitAndNeverSaysThatThePlayerGaveUp) {
    Enter(6);
    user->challengeData->resetStepTimes = 1;
    auto play =
        Shared<VEraseRuntimeData>::Make(6, PagesOf(6), List<ReplaceBooster>(), nullptr, VGameMode::CHALLENGE, false);
    play->goal = Play().goal;
    VUIManager::PushDialog<VM3GameContinueDialog>("Game_Weekly_Continue_Dialog")->Init(play, [](bool) { FAIL(); });
    See("Game_Weekly_Continue_Dialog", "weekly");
    Hear<GameEvents::PurchaseContinue>("moves");
    TapTwiceAndGoBack("OnPurchase");
    World::Run(1);
    EXPECT_EQ(Heard(), "moves");
    EXPECT_EQ(user->GetGems(), 40);
    VUIManager::PushDialog<VGameDialogBase>("Game_Weekly_Settings_Dialog");
    See("Game_Weekly_Settings_Dialog", "weekly_settings");
}

TEST_F(LevelDialog, TheWeeklyChallengeIsRestartedForGemsOnce) {
    Fill(VTableManager::GetM3StageWeekly(),
         {{{"ID_ID", "2"}, {"ID_RECOMMEND_MOVES", "14"}, {"ID_M3_FILE_1", "level_6"}}});
    user->challengeData->state = VPeriodState::OPEN;
    user->challengeData->stepLeft = 40;
    ReachLevel(9);
    Send(GameEvents::ChallengePrepare::Create(2, 0));
    See("Game_Start_Dialog", "weekly_start", 1.7);
    Tap("Play");
    WaitForBoard();
    ASSERT_TRUE(MakeMove());
    World::Run(1);
    Tap("OnSetting");
    See("Game_Weekly_Settings_Dialog", "weekly_restart");
    Tap("OnHome");
    See("Game_Weekly_End_Confirm_Dialog", "weekly_quit");
    VUIManager::OnBackKey();
    World::Run(1);
    Tap("OnSetting");
    World::Run(1);
    Hear<GameEvents::EraseChallengeRestart>("restart");
    const Vector2 restart = ButtonOf("OnRestart");
    Finger::Tap(restart);
    Finger::Tap(restart);
    World::Run(1);
    EXPECT_EQ(Heard(), "restart");
    EXPECT_EQ(user->GetGems(), 30);
}

TEST_F(LevelDialog, AnExtraLevelStartsOnlyWhileItsEventRuns) {
    Fill(VTableManager::GetExtraLevel(),
         {{{"ID_ID", "1"}, {"ID_M3_ID_1", "1"}, {"ID_MAX_ENERGY", "3"}, {"ID_ENTER_M3_ENERGY", "1"}}});
    Fill(VTableManager::GetExtraLevelM3(), {{{"ID_ID", "1"}, {"ID_EXTRA_M3_FILE", "level_6"}}});
    RunExtraLevels(false);
    Hear<GameEvents::ErasePlayExtraLevel>([](auto& e) { return std::string(e.endLastGame ? "again" : "first"); });
    ReachLevel(9);
    Send(GameEvents::ExtraLevelPrepare::Create(1));
    See("Game_Extra_Start_Dialog", "extra_start");
    Tap("Play");
    World::Run(3.1);
    EXPECT_EQ(Heard(), "");
    RunExtraLevels();
    TapTwiceAndGoBack("Play");
    WaitForBoard();
    Lose();
    See("Game_Extra_Lose_Restart_Dialog", "extra_restart");
    TapTwiceAndGoBack("Play");
    WaitForBoard();
    EXPECT_EQ(Heard(), "first; again");
    ReachGoal();
    See("Game_Extra_Success_Dialog", "extra_success", 1.2);
}

TEST_F(LevelDialog, AnEliteLevelTakesItsDifficultyAndGemsFromTheTournament) {
    Fill(VTableManager::GetAllPassTournament(), {{{"ID_ID", "1"}, {"ID_SCORE_ICON", "star"}}});
    RunEliteTournament();
    VEliteTourData::VEliteLevelData level;
    level.LevelFile = "level_6";
    level.LevelId = 3;
    level.HardLevel = 1;
    level.RewardBasicGem = 6;
    user->EliteTourData->StartLevel(level);
    ReachLevel(15);
    VUIManager::PushDialog<VM3StartBaseDialog>("Game_Start_Dialog")->Init(VGameMode::ELITE, 3, 0, "");
    See("Game_Start_Dialog", "elite_start");
    EXPECT_TRUE(IsShown("困难关卡"));
    Tap("Play");
    WaitForBoard();
    Play().CostMoveOrTime(Play().moveLeft - 1);
    Win();
    See("Game_Level_Complete_Dialog", "elite_complete", 1);
    EXPECT_EQ(user->GetGems(), 57);
    EXPECT_TRUE(IsShown("7"));
}

TEST_F(LevelDialog, WithoutItsFileAnEventsLevelLeadsBackToTheHome) {
    Fill(VTableManager::GetExtraLevel(), {{{"ID_ID", "1"}, {"ID_M3_ID_1", "1"}, {"ID_MAX_ENERGY", "3"}}});
    Fill(VTableManager::GetExtraLevelM3(), {{{"ID_ID", "1"}, {"ID_EXTRA_M3_FILE", "none"}}});
    RunExtraLevels();
    ReachLevel(9);
    Send(GameEvents::ExtraLevelPrepare::Create(1));
    ASSERT_TRUE(WaitFor("Game_Extra_Start_Dialog"));
    World::Run(3);
    Tap("Play");
    WaitForHome();
    EXPECT_EQ(VUIManager::DumpUIStack(), "");
}

TEST_F(LevelDialog, ExtraLevelsWarnOnceBeforeTheyAreLeft) {
    Enter(6);
    auto play = Controller()->eraseRuntime();
    VUIManager::PushDialog<VM3GameContinueDialog>("Game_Extra_Continue_Dialog")->Init(play, {});
    World::Run(0.5);
    Tap("OnClose");
    See("Game_Extra_Continue_Dialog", "extra_continue");
    Tap("OnClose");
    WaitForBoard();
    World::Run(0.5);
    VUIManager::PushDialog<VM3EndGameDialog>("Game_Extra_End_Confirm_Dialog")->Init(play);
    World::Run(0.5);
    Tap("OnEnd");
    See("Game_Extra_End_Confirm_Dialog", "extra_quit");
    Tap("OnEnd");
    World::Run(1);
    EXPECT_EQ(results, List<bool>{false});
}

TEST_F(LevelDialog, ResultsOfOtherModesWaitForTheirOpeningAndAnswerOnce) {
    auto play = Shared<VEraseRuntimeData>::Make(PagesOf(6).back());
    auto answers = Shared<int>::Make(0);
    Callback<> left = loose([answers] { ++*answers; });
    auto playThrough = [](const char* dialog) {
        VUIManager::OnBackKey();  // too early
        See(dialog, dialog, 2);
        TapTwiceAndGoBack("OnContinue");
        World::Run(2);
    };
    VUIManager::PushDialog<VGameExtraLevelCompleteDialog>("Game_Extra_Level_Complete_Dialog")->Init(5, left);
    playThrough("Game_Extra_Level_Complete_Dialog");
    user->PalaceData->TicketData.IncreaseTicket(30);
    user->PalaceData->StarData.IncreaseStar(30);
    VUIManager::PushDialog<VGamePalaceCompleteDialog>("Game_Palace_Complate_Dialog", {.bundleName = "palace"})
        ->Init(play, 20, 1, true, left);
    playThrough("Game_Palace_Complate_Dialog");
    EXPECT_EQ(*answers, 2);
}

TEST_F(LevelDialog, DialogsThatPlayersSeldomSeeCanBeUsed) {
    Enter(6);
    VUIManager::PushDialog<VM3GameContinueDialog>("Game_Continue_Rv_Dialog")->Init(Controller()->eraseRuntime(), {});
    See("Game_Continue_Rv_Dialog", "other_video");
    RemoveTop();
    VUIManager::PushDialog<VM3StartBaseDialog>("Game_Start_Dialog")->Init(VGameMode::MASTER, 10, 0, "");
    See("Game_Start_Dialog", "other_master");
    EXPECT_TRUE(IsShown("大师关卡"));
    RemoveTop();
    for (const std::string name : {"Game_image_Next_Page_Dialog", "Game_Level_Failed_Dialog",
                                   "Main_New_Level_Open_Dialog", "Game_Palace_Success_Dialog"}) {
        World::Run(0.6);
        VUIManager::PushDialog<VGameDialogBase>(name, {.bundleName = "palace"});
        See(name, name, 0);
        RemoveTop();
    }
}
