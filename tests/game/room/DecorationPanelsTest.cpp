#include "game/festival/packs/VFestivalIapPackageLogic.h"
#include "game/room/panels/PanelPlacement.h"
#include "game/room/panels/VDecorationBuyPanel.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/festivalsale/VSalePackageLogic.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VFlyResIcon.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/room/InARoom.h"

using PanelPlacement::Side;

struct PanelPlaces : Game {
    static constexpr Box screen{0, 0, 1000, 600};
    static constexpr Vector2 body{300, 100};
    struct Case {
        Box group;
        Side side;
        Vector2 center;
        float triangleX = 0;
    };
    static void Expect(const PanelPlacement::Place& place, const Case& wanted) {
        SCOPED_TRACE(Format("{0}, {1}", wanted.group.x, wanted.group.y));
        EXPECT_EQ(place.side, wanted.side);
        EXPECT_EQ(place.center, wanted.center);
        EXPECT_EQ(place.triangleX, wanted.triangleX);
    }
};

TEST_F(PanelPlaces, LooksStandBelowTheirGroupWhenThereIsRoom) {
    const Case cases[] = {
        {{450, 145, 100, 100}, Side::Below, {500, 100}},      {{450, 144, 100, 100}, Side::Above, {500, 344}},
        {{450, 20, 100, 560}, Side::Below, {500, 95}},        {{50, 300, 100, 100}, Side::Below, {190, 200}, -90},
        {{900, 300, 300, 100}, Side::Below, {770, 200}, 180}, {{-200, 300, 800, 100}, Side::Below, {300, 200}}};
    for (auto& one : cases) Expect(PanelPlacement::AboveOrBelow(screen, one.group, body), one);
    EXPECT_EQ(PanelPlacement::KeepInside(180, 40, {-150, 0, 300, 100}), 110);
}

TEST_F(PanelPlaces, APriceKeepsAwayFromTheEdges) {
    const Case cases[] = {
        {{450, 149, 100, 100}, Side::Above, {500, 339}},     {{159, 300, 100, 100}, Side::Right, {449, 350}},
        {{741, 300, 100, 100}, Side::Left, {551, 350}},      {{450, 300, 100, 100}, Side::Below, {500, 210}},
        {{20, 50, 100, 100}, Side::Above, {190, 240}, -120}, {{880, 50, 100, 100}, Side::Above, {810, 240}, 120}};
    for (auto& one : cases) Expect(PanelPlacement::AroundIcon(screen, one.group, body), one);
    Expect(PanelPlacement::LeftOrRight(screen, {580, 0, 100, 100}, body), {{}, Side::Left, {430, 50}});
    Expect(PanelPlacement::LeftOrRight(screen, {579, 0, 100, 100}, body), {{}, Side::Right, {829, 50}});
}

struct LookPanel : InARoom {
    void Open(int group) {
        World::Run(0.3);
        ViewOf(group)->OnClickButton();
        World::Run(0.5);
    }
    // How the tables number the price of a look.
    static constexpr const char *InCoins = "0", *InGems = "1", *ByStory = "2", *ByPack = "5", *ByRecharge = "6";
    static void PriceSecondLook(const char* kind, const char* price, const char* video = "0") {
        Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "101"},
                                                  {"ID_SHOW_PRICE_TYPE_2", kind},
                                                  {"ID_SHOW_PRICE_NUM_2", price},
                                                  {"ID_SHOW_PRICE_DESC_2", "TID_UI_LOOK_LIMITED"},
                                                  {"ID_SHOW_VIDEO_GET_2", video}}});
    }
    static bool ShowsFace(const char* name) { return Looks()->object->FindBelow(name)->Active(); }
};

TEST_F(LookPanel, GroupsThatShareItKeepTheirOwnLooks) {
    Put(VTableManager::GetFurnitureGroup(),
        {{{"ID_ID", "101"}, {"ID_SELECT_SHOW_3", "0"}}, {{"ID_ID", "102"}, {"ID_SELECT_SHOW_2", "0"}}});
    EnterWith(3);
    Open(Sofa);
    auto panel = Looks();
    panel->onCancel();
    Open(Plant);
    ASSERT_EQ(Looks(), panel);
    EXPECT_FALSE(panel->NodeOf(2));
    TryLook(3);
    Shot("two_looks");
    ExpectUsable(panel);
    TouchButton("onConfirm");
    EXPECT_EQ(Group(Plant)->decoratedFurnitureEntry()->Id, 1023);
}

TEST_F(LookPanel, OneThatIsOpenedWhileItHidesStays) {
    EnterWith(3);
    Open(Sofa);
    Looks()->onCancel();
    World::Run(0.05);
    Open(Plant);
    Looks()->PlayHideAnimation();
    World::Run(0.05);
    ViewOf(Sofa)->OnClickButton();
    World::Run(1);
    ASSERT_TRUE(Looks());
    EXPECT_FALSE(Looks()->IsClosing());
    TryLook(2);
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 2);
}

TEST_F(LookPanel, RewardsOnTheirWayHaveLandedWhenItOpens) {
    EnterWith(3);
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::COIN, 50, "chest"));
    World::Run(0.1);
    ASSERT_FALSE(World::FindAll<VFlyResIcon>().empty());
    ViewOf(Sofa)->OnClickButton();
    World::Run(0.1);
    ASSERT_TRUE(Looks());
    EXPECT_TRUE(World::FindAll<VFlyResIcon>().empty());
    Looks()->onCancel();
    World::Run(2);
    EXPECT_TRUE(IsShown(std::to_string(user->GetCoins()))) << "the counter has not waited for them";
}

TEST_F(LookPanel, AQuickPlayerGetsTheLookThatHeTapped) {
    EnterWith(0);
    Touch(IconOf(Sofa));
    TouchButton("onBuy", 0);
    while (!Looks()) World::Frame();
    Looks()->onClick(2);
    Looks()->onClick(3);
    Looks()->onConfirm();
    World::Run(4);
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_3");
    EXPECT_FALSE(IconOf(Sofa)->Active());
}

// Each day of a festival brings other presents, also while a panel is open.
TEST_F(LookPanel, AFestivalsPresentsLeaveTheLookOnTrial) {
    EnterWith(3);
    Open(Sofa);
    TryLook(2);
    Send(FestivalGiftPorp::FestivalGiftInfo::Create(user->festivalGiftData.get()));
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 2);
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_2");
    TouchButton("onConfirm");
    World::Run(3);
    EXPECT_EQ(Group(Sofa)->selectShowId(), 2);
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_2");
}

TEST_F(LookPanel, ALookOnTrialGoesWithItsFestival) {
    EnterWith(3);
    Open(Sofa);
    TryLook(3);
    Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "101"}, {"ID_SELECT_SHOW_3", "0"}}});
    Send(FestivalGiftPorp::FestivalGiftInfo::Create(user->festivalGiftData.get()));
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 1);
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_1");
}

TEST_F(LookPanel, StaysWhereItHasOpenedWhenTheFurnitureAppears) {
    EnterWith(0);
    Touch(IconOf(Sofa));
    TouchButton("onBuy", 0);
    while (!Looks()) World::Frame();
    auto body = Looks()->object->FindBelow("movable");
    const Vector3 opened = body->position;
    World::Run(2);
    EXPECT_FALSE(IconOf(Sofa)->Active());
    EXPECT_EQ(body->position, opened);
}

TEST_F(LookPanel, ATapOnAnotherIconOffersThatOne) {
    EnterWith(1);
    Touch(IconOf(Wall));
    Touch(IconOf(Plant));
    auto offer = World::Find<VDecorationBuyPanel>();
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->object->FindBelow("furnitureGroupNameText")->Get<Text>()->text,
              GameUtils::Localization(ViewOf(Plant)->groupEntry()->Title));
}

TEST_F(LookPanel, GemsArePaidAfterAQuestion) {
    PriceSecondLook(InGems, "30");
    EnterWith(1);
    const int64_t gems = user->GetGems();
    Open(Sofa);
    TryLook(2);
    Shot("gem_look");
    EXPECT_TRUE(ShowsFace("spendMoneyButtonImage") && IsShown("30"));
    TouchButton("onConfirm");
    LookAtTop("gem_question");
    TouchButton("OnClose", 1);
    ASSERT_TRUE(Looks());
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 2);
    EXPECT_EQ(user->GetGems(), gems);
    TouchButton("onConfirm");
    TouchButton("OnConfirm", 3);
    EXPECT_EQ(user->GetGems(), gems - 30);
    EXPECT_EQ(Group(Sofa)->selectShowId(), 2);
}

TEST_F(LookPanel, NothingCostsMoreThanItSaysWhenNewTablesCome) {
    Send(GameEvents::UserAddItem::Create(VItemType::GEM, 500, "test"));
    const int64_t coins = user->GetCoins(), gems = user->GetGems();
    PriceSecondLook(InGems, "5");
    EnterWith(0);
    Open(Sofa);
    Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "101"}, {"ID_PRICE_NUM", "900"}}});
    TouchButton("onBuy", 1);
    EXPECT_EQ(user->GetCoins(), coins);
    EXPECT_TRUE(IsShown("900"));
    TouchButton("onBuy", 3);
    EXPECT_EQ(user->GetCoins(), coins - 900);

    TryLook(2);
    PriceSecondLook(InGems, "6");
    TouchButton("onConfirm");
    EXPECT_TRUE(IsShown("6"));
    TouchButton("onConfirm", 2);
    ASSERT_TRUE(IsShown("花费6宝石立即获得？"));
    PriceSecondLook(InGems, "90");
    TouchButton("OnConfirm", 2);
    EXPECT_EQ(user->GetGems(), gems);
    EXPECT_TRUE(IsShown("90"));
}

TEST_F(LookPanel, ALookWhosePictureIsOnItsWayIsNotSoldYet) {
    EnterWith(0);
    Put(VTableManager::GetFurniture(), {{{"ID_ID", "1012"}, {"ID_ART_RES", "Rooms/room1/sofa_9"}}});
    PriceSecondLook(InCoins, "50");
    Buy(Sofa);
    const int64_t coins = user->GetCoins();
    TryLook(2);
    TouchButton("onConfirm", 2);
    EXPECT_EQ(user->GetCoins(), coins);
    EXPECT_TRUE(Looks());
}

TEST_F(LookPanel, WithTooFewGemsItComesBackOnThatLook) {
    PriceSecondLook(InGems, "9999");
    EnterWith(1);
    HearTips();
    Open(Sofa);
    TryLook(2);
    TouchButton("onConfirm");
    TouchButton("OnConfirm", 1);
    EXPECT_EQ(Heard(), GameUtils::Localization("TID_CODE_NETWORK_ERROR"));
    EXPECT_EQ(Group(Sofa)->selectShowId(), 1);
    ASSERT_TRUE(Looks());
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 2);
}

TEST_F(LookPanel, ALookOfTheStoryCannotBeTried) {
    PriceSecondLook(ByStory, "0");
    EnterWith(1);
    HearTips();
    Open(Sofa);
    ASSERT_TRUE(Looks()->NodeOf(2));
    TryLook(2);
    Shot("story_look");
    EXPECT_EQ(Heard(), GameUtils::Localization("TID_CODE_UNLOCK_BY_STORY"));
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 1);
}

TEST_F(LookPanel, AVideoLookCountsDown) {
    PriceSecondLook(InGems, "30", "1");
    Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_FURNITURE_VIDEO_WAITING", "3700"}}});
    EnterWith(1);
    Open(Sofa);
    TryLook(2);
    Shot("video_look");
    EXPECT_TRUE(ShowsFace("videoButtonImage"));
    EXPECT_FALSE(IsShown("30"));
    Looks()->onCancel();

    Group(Sofa)->UpdateCountDownGetIds(2, StableTime::Now() - 3695);
    HearTips();
    Open(Sofa);
    TryLook(2);
    EXPECT_TRUE(ShowsFace("cantSelectButtonImage"));
    TouchButton("onConfirm");
    EXPECT_EQ(Heard(), GameUtils::Localization("TID_UI_WAITING_TIPS"));
    World::Run(5);
    EXPECT_TRUE(ShowsFace("ownedButtonImage"));
}

TEST_F(LookPanel, AFestivalPriceIsSplitAsTheFestivalSays) {
    Put(VTableManager::GetFurnitureGroup(),
        {{{"ID_ID", "101"}, {"ID_PRICE_TYPE", "4"}, {"ID_PRICE_CUR", "501"}, {"ID_PRICE_NUM", "76"}}});
    SellForFestivalCurrency(1, "2");
    EnterWith(0);
    auto panel = Instantiate<VDecorationBuyPanel>("Dialogs/Main_Decoration_Buy_Dialog_2", VUIManager::GetTop()->object);
    auto shows = [&](const char* name) { return panel->object->FindBelow(name)->Active(); };
    user->ModifyFestivalCurrencys("moon", 70);
    panel->initialize(ViewOf(Sofa));
    World::Run(0.1);
    Shot("two_currencies");
    EXPECT_TRUE(IsShown("70") && IsShown("12") && shows("festivalIcon") && !shows("gemIcon"));
    user->ModifyFestivalCurrencys("moon", -70);
    panel->initialize(ViewOf(Sofa));
    EXPECT_TRUE(IsShown("152") && shows("costText") && shows("gemIcon") && !shows("festivalIcon") &&
                !shows("festivalGemObj"));
}

TEST_F(LookPanel, WhoDeclinesAVideoIsBackInThePanel) {
    EnterWith(11);
    Buy(Cat);
    TryLook(3);
    TouchButton("onConfirm");
    TouchButton("OnClose", 1.5);
    ASSERT_TRUE(Looks());
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 3);
    TryLook(2);
    TouchButton("onConfirm");
    EXPECT_EQ(Group(Cat)->selectShowId(), 2);
}

TEST_F(LookPanel, AGroupThatOnlyAPackBringsLeadsToThat) {
    Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "101"},
                                              {"ID_PRICE_TYPE", "2"},
                                              {"ID_PRICE_TYPE_DESC", "TID_UI_LOOK_LIMITED"},
                                              {"ID_SPECIAL_GET_TYPE", "sale_pck"},
                                              {"ID_SPECIAL_GET_TYPE_PARAM", "7"}}});
    EnterWith(0);
    const auto packages = AddLogic<VSalePackageLogic>();
    Touch(IconOf(Sofa));
    Shot("special_group");
    ExpectUsable(World::Find<VDecorationBuyPanel>());
    TouchButton("onBuy");
    EXPECT_TRUE(World::Find<VDecorationBuyPanel>());
    Destroy(packages->object);
    VEventManager::Instance()->Listen<GameEvents::OpenDialogIfPackageIsOnSale>([](auto& e) { e.callback(true); });
    TouchButton("onBuy");
    EXPECT_FALSE(World::Find<VDecorationBuyPanel>());
    EXPECT_FALSE(Group(Sofa)->decorated());
}

TEST_F(LookPanel, WhoAsksForAPackThatIsNotSoldIsToldSo) {
    EnterWith(0);
    AddLogic<VSalePackageLogic>();
    AddLogic<VFestivalIapPackageLogic>();
    HearTips();
    for (const char* way : {"sale_pck", "festival_iap_group", "furniture_iap_pck"}) {
        Send(GameEvents::ProcessFurnitureGroupSpecialWay::Create(way, 7, loose([](bool) {})));
        EXPECT_EQ(Heard(), GameUtils::Localization("TID_CODE_PACK_TIME_OVER")) << way;
    }
}

TEST_F(LookPanel, ALookThatIsWonElsewhereLeadsThereAndBack) {
    Callback<> comeBack;
    std::string opened;
    auto bus = VEventManager::Instance();
    bus->Listen<GameEvents::LoadFesivalResAndDo>([](auto& e) { e.callback(true); });
    bus->Listen<GameEvents::ShowFestivalFurniturePackage>([&](auto& e) {
        opened = Format("pack {0}", e.furnitureId);
        comeBack = e.closeCallback;
    });
    bus->Listen<TotalRechargeEvent::OpenTotalRechargeDialog>([&](auto& e) {
        opened = "recharge";
        comeBack = e.CloseCallback;
    });
    for (auto [kind, wanted] : {std::pair{ByPack, "pack 1012"}, {ByRecharge, "recharge"}}) {
        SCOPED_TRACE(wanted);
        PriceSecondLook(kind, "0");
        EnterWith(Room()->FurnitureOwnedCount() == 0 ? 1 : 0);
        Open(Sofa);
        TryLook(2);
        Shot(Format("limited_look_{0}", kind));
        ExpectUsable(Looks());
        EXPECT_TRUE(ShowsFace("festivalLimitImage"));
        TouchButton("onConfirm");
        EXPECT_EQ(opened, wanted);
        EXPECT_FALSE(Looks() || Group(Sofa)->hasOwnedSelectShowId(2));
        EXPECT_NE(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_2") << "he may not come back";
        comeBack();
        World::Run(1);
        ASSERT_TRUE(Looks());
        EXPECT_EQ(Looks()->CurrentSelectShowId(), 2);
    }
}
