#include "engine/data/Json.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/panels/VDecorationBuyPanel.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/Clocks.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/shop/VRewardData.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/AtHome.h"

using namespace GameEvents;
namespace Tables = VTableManager;

namespace {
constexpr int SOFA = 101;  // the first group of the demo

struct Decorating : AtHome {
    Decorating() {
        AddMoonCurrency();
        SetPurses(500);
        auto bus = VEventManager::Instance();
        bus->Listen<FlyUserResourceAnim>([this](auto& e) { flying.push_back(e.onFinish); });
        bus->Listen<VGH_ProtectMainDialogFromInterrupting>([this](auto& e) { isProtected = e.protecting; });
    }
    void SetPurses(int amount) { SetPurses(amount, amount); }
    void SetPurses(int amount, int festivalCurrency) {
        user->SetCoins(amount);
        user->ModifyGems(amount - user->GetGems(), false);
        user->ModifyTickets(amount - user->GetTickets(), false);
        user->ModifyPetCoins(amount - user->GetPetCoins(), false);
        user->ModifyFestivalCurrencys("moon", festivalCurrency - user->GetFestivalCurrencys("moon"));
    }
    std::string Purses() const {
        return Format("{0} {1} {2} {3} {4}", user->GetCoins(), user->GetGems(), user->GetTickets(), user->GetPetCoins(),
                      user->GetFestivalCurrencys("moon"));
    }
    static void ChangeSofa(Cells cells) {
        cells.insert(cells.begin(), {"ID_ID", "101"});
        Put(Tables::GetFurnitureGroup(), {cells});
    }
    void EnterWithSofa() {  // in its first look
        GiveRooms({{1, {{SOFA, Bought, 1, {1}}}}});
        Enter();
    }
    void EnterWithVideosLooks() {  // one comes in 10 seconds, one in 20
        Put(Tables::GetRoom(), {{{"ID_ID", "1"}, {"ID_FURNITURE_VIDEO_WAITING", "20"}}});
        ChangeSofa({{"ID_SHOW_PRICE_TYPE_2", "1"},
                    {"ID_SHOW_PRICE_NUM_2", "30"},
                    {"ID_SHOW_VIDEO_GET_2", "1"},
                    {"ID_SHOW_PRICE_TYPE_3", "1"},
                    {"ID_SHOW_PRICE_NUM_3", "30"},
                    {"ID_SHOW_VIDEO_GET_3", "1"}});
        EnterWithSofa();
        Group(SOFA)->UpdateCountDownGetIds(2, StableTime::Now() - 10);
        Group(SOFA)->UpdateCountDownGetIds(3, StableTime::Now());
        Send<GameEvents::CheckCountDownFurniture>();
    }
    template <class Panel> Ref<Panel> Open() const {
        auto shown = home->GetMainDialog()->GetUiDecorationParent()->GetBelow<Panel>();
        return shown.empty() || shown[0]->IsClosing() ? nullptr : shown[0];
    }
    void Tap(int groupId) {
        Send(HomeSelectFurnitureGroup::Create(ViewOf(groupId), "main"));
        World::Run(1);
    }
    void Confirm(int look) {
        if (!Open<VDecorationSelectPanel>()) Tap(SOFA);
        Send(FinishDecorationSelect::Create(true, ViewOf(SOFA), look, Open<VDecorationSelectPanel>()->object, false));
    }
    void Settle() {
        Land();
        World::Run(3);
        EXPECT_FALSE(isProtected);
    }
    bool isProtected = false;
};

struct Price {
    const char* type;            // as the table numbers it
    const char* pursesAfter;     // coins, gems, tickets, pet coins, festival currency
    int festivalCurrency = 500;  // that he has before he pays
};
}  // namespace

TEST_F(Decorating, AGroupIsBoughtAndDressedInItsPanels) {
    Hear<VGH_FirstFurnitureSetInFurnitureGroup>([](auto& e) { return Format("first {0}", e.furnitureEntry->Id); });
    Hear<VGH_FurnitureSetInFurnitureGroup>([](auto& e) { return Format("then {0}", e.FurnitureEntry->Id); });
    Enter();
    Tap(102);  // locked
    EXPECT_FALSE(Open<VDecorationPanelBase>());
    Tap(SOFA);
    Shot("home_buy");
    Open<VDecorationBuyPanel>()->onBuy();
    EXPECT_EQ(user->GetCoins(), 400);
    EXPECT_TRUE(isProtected);
    Settle();
    Open<VDecorationSelectPanel>()->onClick(2);
    World::Run(1);
    Shot("home_select");
    Open<VDecorationSelectPanel>()->onConfirm();
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Furnitrue_Rate_Reward_Dialog");
    World::Run(8);
    EXPECT_EQ(Heard(), "first 1012");
    EXPECT_EQ(Room()->iconShowingFurnitureGroups().Count(), 2);

    Restart();  // with new panels
    Tap(SOFA);
    GoHome();  // with the old ones
    Tap(SOFA);
    Open<VDecorationSelectPanel>()->onClick(1);
    Open<VDecorationSelectPanel>()->onCancel();
    Settle();
    EXPECT_EQ(ViewOf(SOFA)->ShownArt(), Tables::GetFurnitureByID(1012)->ArtRes);
    Confirm(2);
    Settle();
    Confirm(1);
    Settle();
    EXPECT_EQ(Heard(), "then 1011");
    EXPECT_EQ(Purses(), "400 500 500 500 500");
}

TEST_F(Decorating, AGroupIsPaidInEachKindOfPriceOrNotAtAll) {
    const Price prices[] = {{"0", "400 500 500 500 500"}, {"1", "500 400 500 500 500"}, {"3", "500 500 400 500 500"},
                            {"5", "500 500 500 400 500"}, {"4", "500 500 500 500 400"}, {"4", "500 310 500 500 0", 5},
                            {"4", "500 300 500 500 0", 0}};
    SellForFestivalCurrency(1, "2");
    for (auto& price : prices) {
        SCOPED_TRACE(price.pursesAfter);
        ChangeSofa({{"ID_PRICE_TYPE", price.type}, {"ID_PRICE_CUR", "501"}});
        GiveRooms({{1}});
        Enter();
        SetPurses(1);
        Send(TryBuyFurnitureGroup::Create(true, ViewOf(SOFA)));
        EXPECT_EQ(Purses(), "1 1 1 1 1");
        EXPECT_FALSE(Group(SOFA)->decorated() || isProtected);

        Enter();  // the shop was offered
        SetPurses(500, price.festivalCurrency);
        Send(TryBuyFurnitureGroup::Create(true, ViewOf(SOFA)));
        Send(TryBuyFurnitureGroup::Create(true, ViewOf(SOFA)));
        EXPECT_EQ(Purses(), price.pursesAfter);
        flying.Take(0)();
        EXPECT_EQ(bool(Open<VDecorationSelectPanel>()), flying.empty());
        Settle();
        EXPECT_TRUE(Open<VDecorationSelectPanel>());
    }
}

TEST_F(Decorating, ALookIsPaidOnceInEachKindOfPriceOrNotAtAll) {
    const Price prices[] = {{"0", "470 500 500 500 500"}, {"1", "500 470 500 500 500"}, {"3", "500 500 470 500 500"},
                            {"7", "500 500 500 470 500"}, {"4", "500 500 500 500 470"}, {"4", "500 450 500 500 0", 5}};
    SellForFestivalCurrency(1, "2");
    Hear<ObtainFurniture>([](auto& e) { return Format("got {0}", e.furnitureId); });
    Hear<VGH_ChangeFurniture>(
        [](auto& e) { return Format("{0} to {1}", e.previousFurnitureEntry->Id, e.currentFurnitureEntry->Id); });
    for (auto& price : prices) {
        SCOPED_TRACE(price.pursesAfter);
        ChangeSofa({{"ID_SHOW_PRICE_TYPE_3", price.type}, {"ID_SHOW_PRICE_NUM_3", "30"}, {"ID_PRICE_CUR", "501"}});
        EnterWithSofa();
        SetPurses(1);
        Confirm(3);
        EXPECT_EQ(Purses(), "1 1 1 1 1");
        EXPECT_FALSE(Group(SOFA)->hasOwnedSelectShowId(3) || isProtected);

        Enter();
        SetPurses(500, price.festivalCurrency);
        for (int look : {3, 1, 3}) {
            Confirm(look);
            Settle();
        }
        EXPECT_EQ(Purses(), price.pursesAfter);
        EXPECT_EQ(Heard(), "got 1013; 1011 to 1013; 1013 to 1011; 1011 to 1013");
    }
}

TEST_F(Decorating, WhatWasPaidIsHisAfterAKillWhileThePriceFlies) {
    ChangeSofa({{"ID_SHOW_PRICE_TYPE_2", "1"},
                {"ID_SHOW_PRICE_NUM_2", "30"},
                {"ID_SHOW_PRICE_TYPE_3", "1"},
                {"ID_SHOW_PRICE_NUM_3", "30"},
                {"ID_SHOW_VIDEO_GET_3", "1"}});
    auto kill = [&] {
        World::Frame();
        Restart();
    };
    Enter();
    Send(TryBuyFurnitureGroup::Create(true, ViewOf(SOFA)));
    kill();
    EXPECT_TRUE(Group(SOFA)->decorated());
    Confirm(2);
    kill();
    Send(RVFurnitureBuySuccess::Create(ViewOf(SOFA), 3, 2));
    kill();
    EXPECT_EQ(Group(SOFA)->GetOwnedFurCount(), 3);
    Confirm(2);
    Settle();
    EXPECT_EQ(Group(SOFA)->selectShowId(), 2);
    EXPECT_EQ(Purses(), "400 470 500 500 500");
}

TEST_F(Decorating, TheScreenIsFreedWhateverHappensWhileThePriceFlies) {
    ChangeSofa({{"ID_SHOW_PRICE_TYPE_3", "1"}, {"ID_SHOW_PRICE_NUM_3", "30"}});
    EnterWithSofa();
    Confirm(3);
    GoHome();
    Settle();
    EXPECT_EQ(ViewOf(SOFA)->GetData()->selectShowId(), 3);

    EnterWithSofa();
    Confirm(3);
    user->Load(ToJson(*user));
    Settle();
    EXPECT_TRUE(Group(SOFA)->hasOwnedSelectShowId(3));
}

TEST_F(Decorating, AGroupOutOfAPackHasItsFreeLooksButNoOthers) {
    ChangeSofa({{"ID_SHOW_PRICE_TYPE_3", "2"}});
    Enter();
    Send(UserAddItem::Create(10101, 1, "test"));
    Confirm(3);
    EXPECT_TRUE(Group(SOFA)->selectShowIdInvalid());
    Confirm(2);
    EXPECT_EQ(Group(SOFA)->selectShowId(), 2);

    Houses().obtainFurniture(Tables::GetFurnitureByID(1013), false);
    EXPECT_EQ(Group(SOFA)->NewFurnitureIndex(), 2);
}

TEST_F(Decorating, AVideosLookComesAfterItsWaitAndIsAnnounced) {
    EnterWithVideosLooks();
    World::Run(9);
    EXPECT_EQ(Group(SOFA)->GetOwnedFurCount(), 1);
    World::Run(2);
    EXPECT_EQ(Group(SOFA)->GetOwnedFurCount(), 2);
    EXPECT_EQ(Top(), "Main_Furniture_Guide_Dialog");

    SkipTime(600);  // while the game is closed
    Restart();
    EXPECT_EQ(Group(SOFA)->GetOwnedFurCount(), 3);
    EXPECT_EQ(Top(), "Main_Furniture_Guide_Dialog");
    EXPECT_EQ(Group(SOFA)->selectShowId(), 1);
}

TEST_F(Decorating, AVideosLookComesWhileThePhoneSleeps) {
    EnterWithVideosLooks();
    SkipTime(600);
    World::Run(2);
    EXPECT_EQ(Group(SOFA)->GetOwnedFurCount(), 3);
}

TEST_F(Decorating, VideosLooksComeOneAfterAnotherWhileHisPanelIsOpen) {
    EnterWithVideosLooks();
    Tap(SOFA);
    World::Run(10);
    EXPECT_EQ(Group(SOFA)->GetOwnedFurCount(), 2);
    World::Run(10);
    EXPECT_EQ(Group(SOFA)->GetOwnedFurCount(), 3);
}

TEST_F(Decorating, AVideosLookThatIsPaidOrNeedsNoWaitIsChosenAtOnce) {
    Put(Tables::GetRoom(), {{{"ID_ID", "1"}, {"ID_FURNITURE_VIDEO_WAITING", "20"}}});
    ChangeSofa({{"ID_SHOW_PRICE_NUM_2", "30"},
                {"ID_SHOW_VIDEO_GET_2", "1"},
                {"ID_SHOW_PRICE_NUM_3", "30"},
                {"ID_SHOW_VIDEO_GET_3", "1"}});
    Hear<ObtainFurniture>([](auto& e) { return Format("got {0} {1}", e.furnitureId, e.isWatchingVideo); });
    Hear<FurnitureCountDownFinish>("waited");
    EnterWithSofa();
    Hear<UpdateDecorationProcess>("the bar counts");
    Send(RVFurnitureBuySuccess::Create(ViewOf(SOFA), 2, 2));
    World::Run(0.5);
    Settle();
    EXPECT_EQ(Group(SOFA)->selectShowId(), 2);
    Send(RVFurnitureWatchSuccessByNotWaitting::Create(ViewOf(SOFA), 3));
    Settle();
    EXPECT_EQ(Group(SOFA)->selectShowId(), 3);
    EXPECT_EQ(Heard(), "got 1012 False; the bar counts; got 1013 True; the bar counts");
}

TEST_F(Decorating, OthersOpenThePanelOnAFurnitureButADoubleTapOpensItOnce) {
    Hear<MainDecorationBuyWillOpen>("opens");
    EnterWithSofa();
    for (double pause : {0.15, 0.1, 0.0}) {
        Send(HomeSelectFurnitureGroup::Create(ViewOf(SOFA), "main"));
        World::Run(pause);
    }
    EXPECT_EQ(Heard(), "opens; opens");
    Send(VGH_EnterHomeAndOpenFurniturePanel::Create(1012));
    World::Run(1);
    EXPECT_EQ(Open<VDecorationSelectPanel>()->CurrentSelectShowId(), 2);
}

TEST_F(Decorating, RewardsAreHisAtOnceAndFlyEvenWhenARoomIsEntered) {
    Enter();
    Hear<UserResSyncAnim>([](auto& e) { return NameOf(e.type); });
    Send(HandleGiftCodeReward::Create({{Tables::GetItemByID(1), 5}, {Tables::GetItemByID(2), 7}}, "CODE", "spring"));
    World::Run(2);
    EXPECT_EQ(Purses(), "505 507 500 500 500");
    EXPECT_TRUE(user->HasRedeemCodeId("CODE") && flying.empty());
    Enter();
    Land();
    EXPECT_EQ(Heard(), "COIN; GEM");

    bool isOver = false;
    Send(PauseUserAddItemFlyResourceAnim::Create("rank", {1}, true, {}, loose([&] { isOver = true; })));
    EXPECT_EQ(user->GetCoins(), 605);  // the chest 1 holds 100
    EXPECT_TRUE(isProtected);
    Enter();
    EXPECT_FALSE(isOver);
    Settle();
    EXPECT_TRUE(isOver);
}

TEST_F(Decorating, TheLastLookOfARoomOpensTheNextAlsoWhenItIsPaid) {
    ReachLevel(9);
    Furnish(Room(), Room()->FurnitureNextRoom() - 1);
    const int last = Room()->iconShowingFurnitureGroups().front()->id();
    Put(Tables::GetFurnitureGroup(),
        {{{"ID_ID", std::to_string(last)}, {"ID_SHOW_PRICE_TYPE_2", "1"}, {"ID_SHOW_PRICE_NUM_2", "30"}}});
    Hear<VGH_FirstFurnitureSetInFurnitureGroup>("set");
    Hear<NewRoomUnlocked>([](auto& e) { return Format("room {0}", e.roomData->id()); });
    Enter();
    Send(TryBuyFurnitureGroup::Create(true, ViewOf(last)));
    Settle();
    Open<VDecorationSelectPanel>()->onClick(2);
    World::Run(1);
    Shot("home_gem_look");
    Open<VDecorationSelectPanel>()->onConfirm();
    World::Run(1);
    Press(VUIManager::GetTop()->object, "OnConfirm");  // he is asked before gems are spent
    World::Run(1);
    Land();
    EXPECT_EQ(Heard(), "set; room 2");  // the news waits for the look
    World::Run(3);
    Shot("home_room_complete");
    Restart();
    EXPECT_TRUE(Room()->decorated() && Houses().getUnlockedRoom(2));
    EXPECT_EQ(user->GetGems(), 500 - 30 + 10) << "the last chest holds some";
}

TEST_F(Decorating, AReachedChestIsPaidOnceWhateverComesBeforeTheBar) {
    Put(Tables::GetRoom(), {{{"ID_ID", "1"}, {"ID_PROGRESS_NUM_1", "1"}}});  // 100 coins
    for (bool isLoadedAnew : {false, true}) {
        SCOPED_TRACE(isLoadedAnew);
        GiveRooms({{1, {{SOFA, Bought}, {102, Bought}}}});
        Enter();
        SetPurses(500);
        Send(RVFurnitureWatchSuccessByNotWaitting::Create(ViewOf(SOFA), 1));
        if (isLoadedAnew)
            Enter();
        else
            Send(RVFurnitureWatchSuccessByNotWaitting::Create(ViewOf(102), 1));
        World::Run(10);
        EXPECT_EQ(user->GetCoins(), 600);
        EXPECT_EQ(Top(), "Main_Dialog") << "and the bar does not come back for ever";
    }
}

TEST_F(Decorating, ALookThatIsNoLongerOfferedIsNotPaid) {
    ChangeSofa({{"ID_SHOW_PRICE_TYPE_3", "1"}, {"ID_SHOW_PRICE_NUM_3", "30"}});
    EnterWithSofa();
    Tap(SOFA);
    ChangeSofa({{"ID_SELECT_SHOW_3", "0"}});
    Confirm(3);
    Settle();
    EXPECT_EQ(Purses(), "500 500 500 500 500");
    EXPECT_EQ(Group(SOFA)->selectShowId(), 1);
}
