// The display around the board, and what the player's finger does on both.
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/level/hud/VM3BoosterBtn.h"
#include "game/runtime/VGameRuntime.h"
#include "tests/Finger.h"
#include "tests/game/activities/streak/RunWinStreak.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct LevelHud : LiveLevel {
    static Ref<SceneObject> Button(const std::string& booster) {
        return Hud()->Boosters()->GetBoosterBtnById(booster)->object;
    }
    static bool Shows(const Ref<SceneObject>& below, const char* node) { return below->FindBelow(node)->Active(); }
    void EnterWithBoosters(int level, const VEraseRuntimeData::Pages& pages) {
        Enter(level, pages);
        World::Run(2);  // they lose their locks
    }
    static VEraseRuntimeData::Pages Unwinnable() {
        auto pages = PagesOf(1);
        pages[0]->targets[0].count = 999;
        return pages;
    }
    static VEraseRuntimeData::Pages Timed(int seconds) {
        auto pages = Unwinnable();
        pages[0]->mode = VMapMode::TIME;
        pages[0]->limit = seconds;
        return pages;
    }
};

TEST_F(LevelHud, LevelsOfEachKindFitAndTheirGoalsAreShown) {
    user->energyData->IncreaseUnlimitedTimeStamp(9999);
    for (int level : {5, 13, 15}) {
        EnterWithBoosters(level, PagesOf(level));
        Shot(Format("hud_level_{0}", level));
        ExpectUsable(Hud());
        if (Play().mode() == VMapMode::MOVE) EXPECT_TRUE(IsShown(std::to_string(Play().moveLeft)));
        if (Play().goal.IsCoinGoal) continue;
        for (auto& target : Play().goal.targets) EXPECT_TRUE(IsShown(std::to_string(target.totalLeft()))) << level;
    }
}

TEST_F(LevelHud, TheMostThatALevelCanShowFits) {
    Fill(VTableManager::GetBattlePass(), {{{"ID_ID", "1"}, {"ID_CREDIT_MULT_SUPERHARD", "3"}}});
    user->battlePassData->Open(20260101, 1, 1, true);
    const_cast<VTableM3Level::Entry&>(*VTableManager::GetM3LevelByID(14)).HardLevel = 2;
    auto pages = Unwinnable();
    for (const char* color : {"NORMAL_C", "NORMAL_D", "NORMAL_E"}) {
        pages[0]->targets.emplace_back().name = color;
        pages[0]->targets.back().count = 120;
    }
    pages[0]->specialSwapTarget.specialElement1 = "BOMB";
    pages[0]->specialSwapTarget.specialElement2 = "SQUARE_ERASE";
    pages[0]->specialSwapTarget.count = 2;
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->Note(VBattlePassHelper::Begun());
    settings->isUnlimitedStep = true;
    settings->currencyId = 1;
    settings->currencyPercent = 1;
    settings->currencyIcon = "gift";
    ReachLevel(14);
    Send(GameEvents::EraseStartGame::Create(14, pages, settings, {}, 0, VGameMode::NORMAL));
    ASSERT_TRUE(Settle());
    Shot("hud_crowded");
    EXPECT_TRUE(Shows(Hud()->object, "battlePassLabel"));
    ExpectUsable(Hud());
    EXPECT_TRUE(IsShown("∞"));
    EXPECT_EQ(Hud()->Goals()->currentTargets()[5].iconTemplateRoot->Children().size(), 1u);

    Send<GameEvents::EraseHideFestivalCurrency>();
    World::Run(4);
    EXPECT_TRUE(Shows(Hud()->object, "festivalCurrencyCollected"));
    EXPECT_FALSE(Shows(Hud()->object, "battlePassLabel"));
}

TEST_F(LevelHud, InTheEditorAllIsOpenAndNothingCostsOrPays) {
    const int64_t coins = user->GetCoins();
    const int energy = Energy();
    Send(GameEvents::EraseStartGame::CreateEditor(1, Unwinnable()[0], {}, Shared<VEraseMapExtraData>::Make()));
    ASSERT_TRUE(Settle());
    World::Run(2);
    TapOn(Button("in_line_erase"));
    Finger::Tap(PlaceOf({3, 3}));
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Play().useBoosterCount, 1);
    Win();
    EXPECT_EQ(Record().GetBoosterCount("in_line_erase"), 0);
    EXPECT_EQ(user->GetCoins(), coins);
    EXPECT_EQ(user->GetLevel(), 1);
    EXPECT_EQ(Energy(), energy);
}

TEST_F(LevelHud, GoalsCountDownAsPiecesLandAndGetTheirTick) {
    auto pages = PagesOf(1);
    pages[0]->limit = 99;
    pages[0]->targets[0].count = 3;
    pages[0]->targets[1].count = 500;
    Enter(1, pages);
    while (!Play().goal.IsTargetFinished(VLvTarget::NORMAL_A)) ASSERT_TRUE(MakeMove());
    World::Run(1);
    const auto& slots = Hud()->Goals()->currentTargets();
    EXPECT_TRUE(slots[0].reach->Active());
    EXPECT_EQ(slots[0].num->text, "");
    EXPECT_EQ(slots[1].num->text, std::to_string(Play().goal.targets[1].totalLeft()));
    Shot("hud_goal_reached");
}

TEST_F(LevelHud, AddedMovesAreCountedUpAndFewOnesPulse) {
    Enter(1);
    Play().CostMoveOrTime(Play().moveLeft - 3);
    auto counter = Hud()->object->FindBelow<Animation>("limitNodeNoEnergy");
    EXPECT_TRUE(counter->IsPlaying());
    Send(GameEvents::VGA_GameStartRvAddStep::Create(5));
    std::string seen;
    for (int frame = 0; frame < 60; ++frame) {
        if (!seen.ends_with(Hud()->object->FindBelow<Text>("limitLabelMove")->text))
            seen += Hud()->object->FindBelow<Text>("limitLabelMove")->text;
        World::Frame();
    }
    EXPECT_EQ(seen, "345678");
    EXPECT_FALSE(counter->IsPlaying());
}

TEST_F(LevelHud, TheClockRunsFromTheFirstOperationAndNotWhileAiming) {
    EnterWithBoosters(5, Timed(75));
    EXPECT_TRUE(IsShown("1 : 15"));
    Shot("hud_timed");
    TapOn(Button("in_one_erase"));
    Finger::Tap(PlaceOf({3, 3}));
    ASSERT_TRUE(Settle());
    EXPECT_LT(Play().timeLeft, 74.5f);
    TapOn(Button("in_one_erase"));
    const float left = Play().timeLeft;
    World::Run(2);
    EXPECT_EQ(Play().timeLeft, left);
    TapOn(Button("in_one_erase"));
    Play().CostMoveOrTime(99);
    EXPECT_TRUE(WaitFor("Game_Gold_Level_Add_Time_Dialog"));
}

TEST_F(LevelHud, ABoosterIsAimedFiredAndPaidOnce) {
    EnterWithBoosters(14, Unwinnable());
    const int moves = Play().moveLeft;
    TapOn(Button("in_line_erase"));
    World::Run(0.5);
    Shot("hud_aiming");
    Drag({0, 0}, {1, 0});
    Finger::Tap({-820, -480});  // beside the board
    EXPECT_FALSE(Controller()->boosterButtonPressed());
    TapOn(Button("in_line_erase"));
    VUIManager::OnBackKey();
    EXPECT_FALSE(Controller()->boosterButtonPressed());
    EXPECT_EQ(Top(), VEraseGameDialog::NAME);
    EXPECT_EQ(Record().GetBoosterCount("in_line_erase"), 3);

    for (const char* booster : {"in_line_erase", "in_one_erase"}) {
        TapOn(Button(booster));
        Finger::Tap(PlaceOf({3, 3}));
        ASSERT_TRUE(Settle());
        EXPECT_EQ(Record().GetBoosterCount(booster), 2);
    }
    EXPECT_EQ(Play().moveLeft, moves);
    EXPECT_EQ(Play().useBoosterCount, 2);
    EXPECT_TRUE(Play().IsRecordedFail);
}

TEST_F(LevelHud, ABoosterThatCannotBeUsedThereCostsNothing) {
    auto pages = PagesOf(1);
    pages[0]->layers[0].elements[0] = "NULL";
    EnterWithBoosters(17, pages);
    TapOn(Button("in_bomb_set"));
    Finger::Tap(PlaceOf({0, 0}));
    World::Run(0.3);
    EXPECT_TRUE(IsShown("请放在普通棋子上"));
    EXPECT_EQ(Record().GetBoosterCount("in_bomb_set"), 3);
    EXPECT_TRUE(MakeMove());
}

TEST_F(LevelHud, ButtonsTellWhetherABoosterIsLockedMissingOrUnlimited) {
    EnterWithBoosters(17, Unwinnable());
    Record().CostBooster("in_line_erase", 3);
    Record().IncreaseBoosterUnlimitedTimeStamp("in_bomb_set", 6);
    World::Run(0.6);
    Shot("hud_boosters");
    EXPECT_FALSE(Shows(Button("in_one_erase"), "locked"));
    EXPECT_TRUE(Shows(Button("in_line_erase"), "buy"));
    EXPECT_TRUE(Shows(Button("in_bomb_set"), "unlimitedTimeText"));
    EXPECT_TRUE(Shows(Button("in_shuffle"), "locked"));

    TapOn(Button("in_shuffle"));
    World::Run(0.3);
    EXPECT_TRUE(IsShown("第19关解锁"));
    TapOn(Button("in_one_erase"));
    World::Run(6);
    EXPECT_EQ(Hud()->Boosters()->boosterId(), "in_one_erase") << "another's unlimited time has run out";
    EXPECT_TRUE(Shows(Button("in_bomb_set"), "numParent"));
    TapOn(Button("in_one_erase"));
    TapOn(Button("in_line_erase"));
    EXPECT_EQ(Top(), "Game_Buy_Booster_2type_Dialog");
}

TEST_F(LevelHud, ANewBoosterAndTheEnergyMeterLoseTheirLocksOnce) {
    for (bool isFirst : {true, false}) {
        Send<GameEvents::EraseEndGame>();
        ReachLevel(8);
        Send<GameEvents::EraseCheckBoosterUnlock>();
        Send(GameEvents::EraseDirectlyStart::Create(8));
        ASSERT_TRUE(WaitFor("Game_Target_Display_Dialog"));
        EXPECT_EQ(Shows(Button("in_one_erase"), "locked"), isFirst);
        EXPECT_EQ(Shows(Hud()->object, "energyLocked"), isFirst);
        ASSERT_TRUE(Settle());
        World::Run(2);
        EXPECT_FALSE(Shows(Button("in_one_erase"), "locked"));
        EXPECT_FALSE(Shows(Hud()->object, "energyLocked"));
    }
    Play().IncreaseScore(VGameRuntime::GameConfig()->M3MaxEnergy / 2);
    World::Run(1.1);
    EXPECT_NEAR(Hud()->object->FindBelow<Image>("energy")->fill, 0.5, 0.2);
}

TEST_F(LevelHud, BoostersFromBeforeTheLevelAreChargedOnlyWhenTheyFindRoom) {
    auto pages = PagesOf(1);
    auto& cells = pages[0]->layers[0].elements;
    std::ranges::fill(cells, "LINE_H");
    cells[24] = "NORMAL_A";  // the middle, {3, 3}
    Record().AddBoosterCount("bomb", 1);
    Record().AddBoosterCount("color_erase", 1);
    Enter(1, pages, {{ReplaceBoosterGetType::RV, "bomb"}, {ReplaceBoosterGetType::Buy, "color_erase"}});
    EXPECT_EQ(Controller()->eraseMap()->GetElement({3, 3}, VElementLayer::OBJECT)->name, VElementName::COLOR_ERASE);
    EXPECT_EQ(Record().GetBoosterCount("color_erase"), 0);
    EXPECT_EQ(Record().GetBoosterCount("bomb"), 1);
}

TEST_F(LevelHud, EveryLevelHasRoomForFiveBoosters) {
    for (auto level : VTableManager::GetM3Level().entries) {
        VEraseMap board(*PagesOf(level->Id).back(), nullptr, true);
        board.PostInit(*PagesOf(level->Id).back());
        EXPECT_EQ(board.FindItemReplace(List<VElementName>(5, VElementName::BOMB), false).Count(), 5) << level->Id;
    }
}

TEST_F(LevelHud, AStreaksBoostersWaitForTheTutorialAndNeedNoDialog) {
    Fill(VTableManager::GetConstantWin(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "common"}, {"ID_EXTRA_BOOSTER_1", "bomb"}, {"ID_EXTRA_BOOSTER_NUM_1", "2"}}});
    RunWinStreak();
    auto bombs = [] { return Controller()->eraseMap()->CountElementOfName(VElementName::BOMB, VElementLayer::OBJECT); };
    Enter(1);
    EXPECT_EQ(bombs(), 2);

    VEventManager::Instance()->Listen<GameEvents::CouldTriggerLevelFte>([](auto& e) { e.callback(true); });
    Enter(1, PagesOf(1));  // closed during its tutorial
    Enter(1, PagesOf(1));
    EXPECT_EQ(bombs(), 0);
    for (int tutorials = 0; tutorials < 2; ++tutorials) Send(GameEvents::FteEnd::Create("", {}, ""));
    EXPECT_EQ(bombs(), 2);
}

TEST_F(LevelHud, TwoTapsSwapUnlessATutorialForbidsThem) {
    Enter(1);
    const auto move = Controller()->eraseMap()->GetHintMove(&Play()).value();
    auto tapBoth = [&] {
        Finger::Tap(PlaceOf(move.from));
        Finger::Tap(PlaceOf(move.to));
        Settle();
    };
    Send(GameEvents::EraseSetActionAllowed::Create(VEraseActionType::NONE));
    tapBoth();
    Send(GameEvents::EraseSetActionAllowed::Create(VEraseActionType::DOUBLE_TAP));
    Drag(move.from, move.to);
    EXPECT_TRUE(Logged("DRAG is blocked by action mask!"));
    EXPECT_EQ(Play().moveUsed, 0);
    tapBoth();
    EXPECT_EQ(Play().moveUsed, 1);
}

TEST_F(LevelHud, AnIdlePlayerGetsAHintAndNearTheEndABooster) {
    auto pages = PagesOf(1);
    pages[0]->limit = 4;
    pages[0]->targets.resize(1);
    pages[0]->targets[0].count = 1;
    Hear<GameEvents::ShowRuntimeBoosterHint>([](auto& e) { return e.boosterID; });
    Enter(5, pages);
    EXPECT_EQ(Heard(), "in_one_erase");
    EXPECT_FALSE(Controller()->eraseFlow()->hintPlayedThisRound());
    World::Run(3.5);
    EXPECT_TRUE(Controller()->eraseFlow()->hintPlayedThisRound());
}

TEST_F(LevelHud, TheVideoIsOfferedUntilTheFirstMoveAndOnceToGoOn) {
    auto bus = VEventManager::Instance();
    bus->Listen<GameEvents::VGA_CheckRvAvailability>([](auto& e) { e.handleAvailability(true); });
    bus->Listen<GameEvents::VGA_GetRvInfo>([](auto& e) { e.RvInfo({2, 3, ""}); });
    bus->Listen<GameEvents::VGA_TryShowRv>([](auto& e) { e.extra.continued(true, false, 3); });
    EnterWithBoosters(15, Unwinnable());
    Shot("hud_video");
    ExpectUsable(Hud());
    EXPECT_TRUE(IsShown("+2"));
    ASSERT_TRUE(MakeMove());
    EXPECT_FALSE(IsShown("+2"));

    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Continue_Rv_Dialog"));
    RemoveTop();
    Send(GameEvents::EraseTryEndGame::Create(Controller()->eraseRuntime(), {}));
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Play().moveLeft, 3);
    RunOutOfMoves();
    EXPECT_TRUE(WaitFor("Game_Continue_Dialog"));
}
