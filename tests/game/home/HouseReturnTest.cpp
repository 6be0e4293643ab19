#include "engine/data/Json.h"
#include "engine/scene/Suspend.h"
#include "game/activities/VActivityLogic.h"
#include "game/activities/VCalenderLogic.h"
#include "game/festival/packs/VMainFestivalFurniturePackageDialog.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnLogic.h"
#include "game/home/logic/VEnteringHomeLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/Purchase.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/Templates.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/resources/Bundles.h"
#include "tests/game/shell/Pop.h"

using namespace GameEvents;
using namespace HouseReturnEvents;
namespace Tables = VTableManager;
using Helper = VHouseReturnHelper;
using State = VHouseReturnState;

namespace {
constexpr const char* TAG = "house_return";
constexpr int DAY = VTimeUtils::One_Day_Second;

// The festival "moon" of last year has the packs 11 (one furniture) and 12 (all) for its first room; the event sells
// them as 21 and 23, and its currency pack 10 as 20. The rooms have no art, so no home screen is shown.
struct ReturningHouse : AtHome {
    ReturningHouse() {
        UseSmallWorld();
        for (const char* kind : {"Big", "Small", "Double"})
            AddTemplate(Format("Festival/moon/Dialogs/Main_Festival_Furniture_Package_{0}_Dialog", kind),
                        "{FestivalFurniturePacks, face: winter}:\n- {FestivalFurniturePack: compItem1}\n"
                        "- {FestivalFurniturePack: compItem2}");
        AddTemplate("Festival/moon/Dialogs/Main_Return_House_Dialog", "{FestivalReturn, face: winter}");
        AddTemplate("Festival/moon/Dialogs/Main_Return_House_Coin_Package_Dialog",
                    "{FestivalReturnCurrency, face: winter}");
        ChangeMoon({{"ID_FURNITURE_PACKAGE_ROOM1_ID_1", "11"},
                    {"ID_FURNITURE_PACKAGE_ROOM1_ID_2", "12"},
                    {"ID_CURRENCY_PACKAGE_ID", "10"},
                    {"ID_FURNITURE_PACKAGE_ROOM1_PANEL_1", "711"},
                    {"ID_FESTIVAL_RETURN_ICON", "castle"},
                    {"ID_FURNITURE_PACK_ROOM1_ICON", "sofa"}});
        Put(Tables::GetItem(), {{{"ID_ID", "511"}, {"ID_TYPE", "furniture_package"}, {"ID_TYPE_PARAM", "7113"}},
                                {{"ID_ID", "512"}, {"ID_TYPE", "furniture_package"}, {"ID_TYPE_PARAM", "7112;7122"}}});
        Fill(Tables::GetIapStore(), {{{"ID_ID", "10"},
                                      {"ID_ITEM_ID", "501"},
                                      {"ID_ITEM_NUM", "600"},
                                      {"ID_TITLE", "TID_CHEST_3"},
                                      {"ID_DESCRIPTION", "TID_HOUSE_2_DESC"}},
                                     {{"ID_ID", "11"}, {"ID_ITEM_ID", "511"}},
                                     {{"ID_ID", "12"}, {"ID_ITEM_ID", "512"}},
                                     {{"ID_ID", "20"}, {"ID_PURCHASE_DOLLAR", "12"}, {"ID_EXTRA_PERCENT", "40"}},
                                     {{"ID_ID", "21"}},
                                     {{"ID_ID", "23"}}});
        Fill(Tables::GetHouseReturn(), {{{"ID_ID", "1"},
                                         {"ID_END_NOTICE", "86400"},
                                         {"ID_CURRENCY_PCK_IAP_ID", "20"},
                                         {"ID_POP_DELAY_TIME", "2"},
                                         {"ID_FURNITURE_PCK_ROOM1_ONE_IAP_ID", "21"},
                                         {"ID_FURNITURE_PCK_ROOM1_ALL_IAP_ID", "23"}}});
        Fill(Tables::GetEvent(), {{{"ID_ID", "5"},
                                   {"ID_TITLE", "TID_HOUSE_2"},
                                   {"ID_EVENT_PARAM", TAG},
                                   {"ID_EVENT_PARAM2", "1"},
                                   {"ID_IS_WORK", "1"},
                                   {"ID_BEGINNER_COEXIST", "1"},
                                   {"ID_PRE_NOTICE_HOURS", "24"},
                                   {"ID_OTA_BUNDLE", "return"},
                                   {"ID_ICON", "castle"},
                                   {"ID_ICON_PRE_NOTICE", "house"}}});
        Fill(Tables::GetStory(), {{{"ID_ID", "moon_1"}, {"ID_ROOM_ID", "71"}}});
        DateFestival("moon", GameDate::Now().AddDays(-200));
        for (const char* group : {"711", "712", "721", "722"})
            Put(Tables::GetFurnitureGroup(), {{{"ID_ID", group}, {"ID_PRICE_TYPE", "4"}, {"ID_PRICE_CUR", "501"}}});
        LogInToEmptyCalendar();
        Send<ResourceManagerExInitResourceReady>();
        Houses().addFirstHouse();
        AddLogic<VHouseReturnLogic>();
        AddLogic<VActivityLogic>();
    }
    static void ChangeMoon(Cells cells) {
        cells.insert(cells.begin(), {"ID_ID", "1"});
        Put(Tables::GetFestival(), {cells});
        VGameTableTools::Reset();
    }
    static void AddFestival(const char* id, const char* name, const char* priority) {  // in the same house
        Put(Tables::GetFestival(), {{{"ID_ID", id},
                                     {"ID_PLATFORM_ID", name},
                                     {"ID_PLATFORM", "ALL"},
                                     {"ID_FESTIVAL_HOUSE_ID", "7"},
                                     {"ID_FESTIVAL_RETURN_PRIORITY", priority}}});
        VGameTableTools::Reset();
        DateFestival(name, GameDate::Now().AddDays(-200));
    }
    static void GiveRoomsArt() {  // so that the home screen shows rooms 1 and 71
        Put(Tables::GetRoom(),
            {{{"ID_ID", "1"}, {"ID_BG_RES", "Rooms/room1"}}, {{"ID_ID", "71"}, {"ID_BG_RES", "Rooms/room2"}}});
    }
    static void Refresh() {
        VActivityLogic::UpdateEverySecond();
        VHouseReturnLogic::UpdateHouseReturnData();
    }
    static void Begin(int period = 1000, bool isOnline = true) {  // a period is known by its start
        VGameRuntime::SetLoggedIn(isOnline);
        SetPeriod(5, GameDate::Of(ServerTime(period)), GameDate::Now().AddSeconds(5 * DAY + 600));
        Refresh();
    }
    void End(bool isOnline = true) const {
        VGameRuntime::SetLoggedIn(isOnline);
        user->calenderData->DebugEndEvent(5);
        Refresh();
        Refresh();  // the next one clears
    }
    void AnnounceForTomorrow() {
        Fill(Tables::GetFeature(), {{{"ID_ID", "1"}, {"ID_IS_EVENT_LINE", "1"}}});
        AddLogic<VCalenderLogic>();
        const GameDate tomorrow = GameDate::Now().Date().AddDays(1);
        const Json line{{"event", 5},
                        {"start", VTimeUtils::TimeToDateInt(tomorrow)},
                        {"end", VTimeUtils::TimeToDateInt(tomorrow.AddDays(5))}};
        Send(DyncTableGot::Create(Json{{"calendar_client", Json::array({line})}}));
        VGameRuntime::SetLoggedIn(true);
        Refresh();
    }
    void EndIn(int seconds) {
        user->calenderData->GetRunningEvent(5)->dateEndTime = GameDate::Now().AddSeconds(seconds);
    }
    void StartAgain() {  // the state is not saved
        Json saved = ToJson(*user);
        Data().State = State::CLOSE;
        user->FromJson(saved);
    }
    void StandIn(int roomId) { ASSERT_TRUE(Houses().setCurrentRoom(Tables::GetRoomByID(roomId))); }
    Ref<VRoomData> First() const { return Houses().getUnlockedRoom(71); }
    VHouseReturnData& Data() const { return *user->HouseReturnData; }
    int Currency() const { return user->GetFestivalCurrencys("moon"); }
    void ShowOnly(bool isOwn, VOwnedHousesData& houses) {  // with no home that could change them
        Destroy(World::Find<VEnteringHomeLogic>()->object);
        Destroy(home->object);
        VEventManager::Instance()->Listen<IsInMySweetHome>([=, &houses](auto& e) { e.callback(isOwn, &houses); });
    }
    static List<int> OfferedPacks() {
        const auto& packs = VUIManager::GetTop().as<VMainFestivalFurniturePackageDialog>()->Parameter();
        return {packs.IapId1, packs.IapId2};
    }
};
}  // namespace

TEST_F(ReturningHouse, WhoFinishesItsRoomKeepsIt) {
    user->ModifyFestivalCurrencys("moon", 7);
    AnnounceForTomorrow();
    EXPECT_EQ(*Data().State, State::NOTICE);
    EXPECT_EQ(Helper::GetCurFestivalId(), "moon");
    EXPECT_FALSE(First());
    Begin();
    EXPECT_EQ(*Data().State, State::PLAY);
    EXPECT_EQ(Currency(), 50);
    StartAgain();
    Begin();
    EXPECT_EQ(*Data().State, State::PLAY);
    EXPECT_EQ(Currency(), 50);

    StandIn(71);
    Furnish(First());
    EXPECT_TRUE(Houses().getUnlockedRoom(72)->IsRoomReturn());
    Furnish(Houses().getUnlockedRoom(72), 1);
    StandIn(1);
    End();
    EXPECT_EQ(First()->FurnitureOwnedCount(), 2);
    EXPECT_TRUE(Helper::IsRoomKept(71));
    EXPECT_FALSE(Houses().getUnlockedRoom(72)->OwnedAnyFurniture());
    EXPECT_TRUE(Helper::CheckConvertFestivalCurrencyUseDiamond(71));

    Begin(2000);
    EXPECT_EQ(*Data().State, State::CLOSE);  // not the same festival twice in a row
    Refresh();
    EXPECT_EQ(*Data().State, State::CLOSE);
    Begin(3000);
    EXPECT_EQ(Data().RoomIds(), List<int>{72});
    EXPECT_EQ(Currency(), 50);  // neither emptied nor given again
}

TEST_F(ReturningHouse, WhoDoesNotFinishLosesItOnceHeHasLeftAndIsTold) {
    Begin();
    StandIn(71);
    Furnish(First(), 1);
    user->SetStoryPassed("moon_1", 0, false);
    End();
    EXPECT_EQ(First()->FurnitureOwnedCount(), 1);
    StartAgain();
    StandIn(1);
    Send(PopDialogEvents::PopEnterOrExitCondition::Create(VPopCondition::switch_room, true));
    EXPECT_EQ(First()->FurnitureOwnedCount(), 0);
    EXPECT_FALSE(Helper::IsRoomKept(71) || user->IsStoryPassed("moon_1"));
    EXPECT_TRUE(Pop(VPopEvent::return_house_disappear));
    EXPECT_FALSE(Pop(VPopEvent::return_house_disappear));
}

TEST_F(ReturningHouse, ABoughtPackKeepsTheRoomWhereverHeIsAndWhoeverIsShown) {
    Begin();
    Furnish(First(), 1);
    Send(IAP_PurchaseSuccessFinal::Create(20, {}));
    EXPECT_FALSE(First()->IsBuyRoomReturnIap());
    auto friends = Own<VOwnedHousesData>::Make();
    ShowOnly(false, *friends);
    Send(IAP_PurchaseSuccessFinal::Create(23, {}));
    End();
    EXPECT_EQ(Data().LastEndId(), -1);
    EXPECT_EQ(First()->FurnitureOwnedCount(), 1);
}

TEST_F(ReturningHouse, PaidPacksHoldWhatWasOfferedThoughTheStoreAnswersAfterTheEnd) {
    for (const char* sold : {"20", "21", "23"})
        Put(Tables::GetIapStore(), {{{"ID_ID", sold}, {"ID_TYPE", "return_house"}}});
    auto contentsOf = [](int soldId) {
        auto product = Tables::GetIapStoreByID(soldId);
        return Purchase(OrderNote::Of(product)).entry->Id;
    };
    Begin();
    End();
    EXPECT_EQ(contentsOf(20), 10) << "also on a phone that has not seen the order";
    EXPECT_EQ(contentsOf(21), 11);
    EXPECT_EQ(contentsOf(23), 12);
}

TEST_F(ReturningHouse, WhoOrdersAPackKeepsTheRoomThoughTheStoreAnswersAfterTheEnd) {
    Begin();
    StandIn(71);
    Furnish(First(), 1);
    VOrderNotes::OfPresentPlayer().Add(OrderNote::Of(Tables::GetIapStoreByID(23)));
    StandIn(1);
    End();
    EXPECT_FALSE(Helper::IsRoomKept(71));
    Send(IAP_PurchaseSuccessFinal::Create(23, {}));
    EXPECT_TRUE(Helper::IsRoomKept(71));
    EXPECT_EQ(First()->FurnitureOwnedCount(), 1);
}

TEST_F(ReturningHouse, CurrencyThatIsPaidAfterTheEndWaitsForTheNextTime) {
    for (bool isPaid : {true, false}) {
        SCOPED_TRACE(isPaid);
        Begin(isPaid ? 1000 : 3000);
        End();
        user->ModifyFestivalCurrencys("moon", 600 - Currency());
        if (isPaid) Send(IAP_PurchaseSuccessFinal::Create(20, {}));
        Data().SetLastHouseReturnFes("other");
        Begin(isPaid ? 2000 : 4000);
        EXPECT_EQ(Currency(), isPaid ? 650 : 50);
        End();
        Data().SetLastHouseReturnFes("other");
    }
}

TEST_F(ReturningHouse, ThePeriodBeforeNeverClearsTheRoomsOfThisOne) {
    Begin();
    StandIn(71);
    Begin(2000);  // he never saw its end
    EXPECT_EQ(*Data().State, State::CLOSE);
    Begin(2000);
    EXPECT_EQ(*Data().State, State::PLAY);
    Furnish(First(), 1);
    StandIn(1);
    StartAgain();
    Begin(2000);
    EXPECT_EQ(First()->FurnitureOwnedCount(), 1);
}

TEST_F(ReturningHouse, WithoutTheServerNoPeriodBeginsOrEnds) {
    Begin(1000, false);
    EXPECT_EQ(*Data().Id, 0);
    Begin();
    Furnish(First(), 1);
    End(false);
    EXPECT_EQ(First()->FurnitureOwnedCount(), 1);
    Begin(1000, false);
    EXPECT_EQ(*Data().State, State::PLAY);
}

TEST_F(ReturningHouse, TheFestivalIsAnOldOneOfTheFirstRankAndTheSameEachTime) {
    auto chosen = [] {
        List<int> roomIds;
        return Helper::GetCanFestivalId(1, roomIds);
    };
    AddFestival("2", "never", "-1");
    AddFestival("3", "rain", "1");
    AddFestival("4", "snow", "1");
    DateFestival("moon", GameDate::Now().AddDays(-91));
    EXPECT_EQ(chosen(), "moon");
    DateFestival("moon", GameDate::Now().AddDays(-89));
    Set<std::string> ofAllPlayers;
    for (int day = 20250101; day < 20250120; ++day) {
        user->BeginOn(LocalDate(VTimeUtils::TimeIntToDate(day)));
        EXPECT_EQ(chosen(), chosen());
        ofAllPlayers.Add(chosen());
    }
    EXPECT_TRUE(ofAllPlayers.Count() == 2 && ofAllPlayers.Has("rain") && ofAllPlayers.Has("snow"));
}

TEST_F(ReturningHouse, PlayWaitsForItsBundlesAndAnotherRoom) {
    Put(Tables::GetHouseReturn(), {{{"ID_ID", "1"}, {"ID_PRE_ROOM", "1"}}});
    HearTips();
    Bundles::Set("moon", VResourceStatus::DownloadWait);
    Begin();
    Send<CheckJumpHouseReturnFesRoom>();
    EXPECT_EQ(Heard(), GameUtils::Localization("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD"));
    Bundles::Set("moon", VResourceStatus::None);
    Send<CheckJumpHouseReturnFesRoom>();
    EXPECT_EQ(Heard(), "先装饰好客厅吧");
    EXPECT_FALSE(Pop(VPopEvent::house_return_start));
    Furnish(Room());
    EXPECT_EQ(*Data().State, State::PLAY);
}

TEST_F(ReturningHouse, ItsDialogAnnouncesItAndLeadsToItsRoom) {
    ShowOnly(true, Houses());
    Hear<GoToRoomForId>([](auto& e) { return Format("to {0}", e.roomId); });
    AnnounceForTomorrow();
    Send<HouseReturnClickMainBtn>();
    World::Run(1);
    EXPECT_TRUE(IsShown("15小时后回归"));
    ExpectUsable(VUIManager::GetTop());
    Shot("return_announced");
    VUIManager::ClearDialogs();

    Begin();
    auto dialog = Pop(VPopEvent::house_return_start);
    World::Run(1);
    ExpectUsable(dialog);
    Shot("return_open");
    Press(dialog->object, "OnClose");
    World::Run(1);
    EXPECT_EQ(Heard(), "to 71");
    EXPECT_FALSE(Pop(VPopEvent::house_return_start));

    StandIn(71);
    EXPECT_TRUE(Pop(VPopEvent::return_house_tips));
    EXPECT_FALSE(Pop(VPopEvent::return_house_tips));
    Furnish(First());
    Send<CheckJumpHouseReturnFesRoom>();
    EXPECT_EQ(Heard(), "to 72");
}

TEST_F(ReturningHouse, ItsEndIsAnnouncedOnceADayWithTheTimeThatIsLeft) {
    Begin();
    EXPECT_FALSE(Pop(VPopEvent::house_return_notice));
    EndIn(7200);
    EXPECT_TRUE(Pop(VPopEvent::house_return_notice));
    EndIn(3660);
    World::Run(1.5);
    EXPECT_TRUE(IsShown("湖畔别墅还有1小时结束，抓紧时间装饰吧！"));
    Shot("return_warning");
    EXPECT_FALSE(Pop(VPopEvent::house_return_notice));
    SkipTime(DAY);
    EndIn(3660);
    EXPECT_TRUE(Pop(VPopEvent::house_return_notice));
}

TEST_F(ReturningHouse, ItsCurrencyIsOfferedUntilItSuffices) {
    Put(Tables::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_RETURN_COIN_CD", "600"}}});
    Hear<IAP_BuyProduct>([](auto& e) { return Format("buy {0}", e.product->Id); });
    Begin();
    Send<TryAutoShowReturnCoinPackage>();
    EXPECT_EQ(Top(), "");  // he is not there
    StandIn(71);
    Send<TryAutoShowReturnCoinPackage>();
    World::Run(1);
    EXPECT_TRUE(IsShown("600个节日货币"));
    ExpectUsable(VUIManager::GetTop());
    Shot("return_currency");
    Press(VUIManager::GetTop()->object, "OnClickBuyButton");
    EXPECT_EQ(Heard(), "buy 20");
    Send(IAP_PurchaseSuccessFinal::Create(20, {}));
    World::Run(1);
    Send<TryAutoShowReturnCoinPackage>();
    EXPECT_EQ(Top(), "");
    SkipTime(600);
    EXPECT_TRUE(Helper::CanOpenCoinPackageDialog(true));
    Helper::HouseReturnData()->LastAutoShowCoinPackageSec = Helper::LocalSeconds() + 20 * DAY;
    EXPECT_TRUE(Helper::CanOpenCoinPackageDialog(true)) << "the last time his phone had a wrong date";

    user->ModifyFestivalCurrencys("moon", 350);
    EXPECT_FALSE(Helper::CanOpenCoinPackageDialog(false));
    EXPECT_TRUE(Pop(VPopEvent::house_return_coin));
    EXPECT_FALSE(Pop(VPopEvent::house_return_coin));
}

TEST_F(ReturningHouse, ItsCurrencyPackHoldsWhatItsWindowSaysAlsoWhenNewTablesHaveCome) {
    OrderNote order;
    VEventManager::Instance()->Listen<IAP_BuyProduct>(
        [&order](auto& e) { order = OrderNote::Of(e.product, e.product.Contents()); });
    Begin();
    StandIn(71);
    Send<TryAutoShowReturnCoinPackage>();
    World::Run(1);
    ASSERT_TRUE(IsShown("600个节日货币"));
    ASSERT_TRUE(IsShown("¥12"));
    Put(Tables::GetIapStore(),
        {{{"ID_ID", "10"}, {"ID_ITEM_NUM", "60"}}, {{"ID_ID", "20"}, {"ID_PURCHASE_DOLLAR", "68"}}});
    Press(VUIManager::GetTop()->object, "OnClickBuyButton");
    EXPECT_EQ(order.Contents()->ItemNum, 600);
    EXPECT_EQ(order.Ordered()->PurchaseDollar, 12);
}

TEST_F(ReturningHouse, ItsFurniturePacksAreOfferedOnRequestAndOnceByThemselves) {
    Begin();
    StandIn(71);
    EXPECT_EQ(Helper::GetHouseReturnFurniturePackages(-1), (List<int>{21, 23}));
    EXPECT_EQ(Helper::ConvertFesFurIapIdToBuyIapId(11, Tables::GetRoomByID(72)), -1);
    Send(ShowHouseReturnFurniturePackage::Create());
    EXPECT_EQ(OfferedPacks(), (List<int>{11, 12}));
    Send(ShowHouseReturnFurniturePackage::Create({}, 7122, 71));
    EXPECT_EQ(OfferedPacks(), (List<int>{12, -1}));
    bool wasClosed = false;
    Send(ShowHouseReturnFurniturePackage::Create(loose([&] { wasClosed = true; }), 7111, 71));
    EXPECT_TRUE(wasClosed && Logged("furniture 7111 does not belong to both iap 11 and 12!"));

    VUIManager::ClearDialogs();
    VUIManager::PushDialog<VGameDialogBase>("Main_Dialog");
    EXPECT_FALSE(Pop(VPopEvent::house_return_fes_furniture_package));
    Furnish(First(), 1);
    Send(FurDecoPanelClosed::Create(true, true, Group(711).get()));
    World::Run(1);
    EXPECT_EQ(OfferedPacks(), (List<int>{11, -1}));
    VUIManager::ClearDialogs();
    EXPECT_FALSE(Pop(VPopEvent::house_return_fes_furniture_package));
}

TEST_F(ReturningHouse, ItsButtonsComeAndGoWithThePlayersRoom) {
    List<Ref<SceneObject>> buttons;
    for (const char* name : {"Button-return-house", "Button-house-return-coin", "Button-house-return-furniture",
                             "Button-house-return-coin-1"}) {
        buttons.push_back(VUIManager::LoadButton(name));
        buttons.back()->position = {static_cast<float>(buttons.Count()) * 220 - 500, 0};
    }
    auto shown = [&] {
        World::Run(1.1);
        std::string marks;
        for (auto& button : buttons) marks += button->Active() ? 'x' : '-';
        return marks;
    };
    EXPECT_EQ(shown(), "----");

    Bundles::Set("moon", VResourceStatus::DownloadWait);
    Begin();
    Bundles::Report("moon", VTaskStatus::Doing, 0.5f);
    EXPECT_EQ(shown(), "x---");
    EXPECT_NEAR(buttons[0]->FindBelow<Image>("DownloadBar")->fill, 5 / 6.f, 0.001);
    Shot("return_button_loading");

    const auto screen = SceneObject::Make("screen", buttons[0]->Parent());
    buttons[0]->SetParent(screen);
    Suspend(screen);  // he looks at something else when the download ends
    Bundles::Set("moon", VResourceStatus::None);
    Bundles::Report("return", VTaskStatus::Done);
    screen->SetActive(true);
    EXPECT_EQ(shown(), "x---");
    EXPECT_TRUE(IsShown("5天"));
    ExpectUsable(buttons[0]);
    Shot("return_button");

    Bundles::Set("moon", VResourceStatus::DownloadWait);  // another festival's
    Begin();
    EXPECT_NEAR(buttons[0]->FindBelow<Image>("DownloadBar")->fill, 2 / 3.f, 0.001);
    Bundles::Set("moon", VResourceStatus::None);

    StandIn(71);
    Begin();
    EndIn(DAY - 1);
    EXPECT_EQ(shown(), "-xx-");
    EXPECT_TRUE(buttons[1]->FindBelow("expire")->Active());
    Shot("return_pack_buttons");
    TapOn(buttons[2]);
    EXPECT_EQ(OfferedPacks(), (List<int>{11, 12}));
    const auto closedList = SceneObject::Make("closedList", buttons[2]->Parent());
    buttons[2]->SetParent(closedList);
    closedList->SetActive(false);
    EndIn(0);
    EXPECT_EQ(shown(), "----");
    EXPECT_FALSE(buttons[2]->ActiveItself()) << "the button of the list would lead to nothing";
}

TEST_F(ReturningHouse, WhileItWaitsForTheRunningFestivalsRoomItsDialogComesOnceAfterSomeMinutes) {
    Put(Tables::GetRoom(), {{{"ID_ID", "81"}, {"ID_TYPE", "festival"}}});
    AddFestival("2", "rain", "-1");
    Put(Tables::GetFestival(), {{{"ID_ID", "2"}, {"ID_FESTIVAL_HOUSE_ID", "8"}}});
    Put(Tables::GetHouseReturn(), {{{"ID_ID", "1"}, {"ID_PRE_ROOM", "81"}}});
    RunFestival("rain");
    Begin();
    EXPECT_FALSE(Pop(VPopEvent::house_return_start));
    SkipTime(120);
    EXPECT_TRUE(Pop(VPopEvent::house_return_start));
    EXPECT_FALSE(Pop(VPopEvent::house_return_start));
}

TEST_F(ReturningHouse, ItsShortcutLeadsThereOnceHeKnowsOfItAndADoorLeadsBack) {
    GiveRoomsArt();
    auto shortcut = [] { return VUIManager::GetTop()->object->FindBelow("btnHouseReturn"); };
    auto door = [] { return VUIManager::GetTop()->object->FindBelow("btnMainRoom"); };
    Enter();
    Begin();
    EXPECT_FALSE(shortcut()->Active() || door()->Active());
    Send<HouseReturnClickMainBtn>();
    VUIManager::ClearDialogsTillLevel(1);
    user->ModifyFestivalCurrencys("moon", 200);
    Begin();
    World::Run(1);
    Shot("house_return_shortcut");
    EXPECT_TRUE(IsShown("1"));

    TapOn(shortcut());
    World::Run(1.5);
    EXPECT_EQ(ShownRoomId(), 71);
    Shot("house_return_room");
    EXPECT_FALSE(shortcut()->Active());
    TapOn(door());
    World::Run(1.5);
    EXPECT_EQ(ShownRoomId(), 1);
    EXPECT_TRUE(shortcut()->Active());
}

TEST_F(ReturningHouse, WhenItIsOverNothingAnnouncesItOrSellsItsCurrency) {
    Begin();
    StandIn(71);
    Send<HouseReturnClickMainBtn>();
    World::Run(1);
    ASSERT_EQ(Top(), "Main_Return_House_Dialog");
    Send<ShowHouseReturnCoinPackage>();
    World::Run(1);
    ASSERT_EQ(Top(), "Main_Return_House_Coin_Package_Dialog");
    End();
    World::Run(1);
    EXPECT_EQ(Top(), "");
}

TEST_F(ReturningHouse, AListThatStayedOpenNoLongerLeadsToItsRooms) {
    GiveRoomsArt();
    Enter();
    Begin();
    HearTips();
    Send(VGH_EnterMainRoomChapterDialog::Create(71, false));
    World::Run(1);
    End();
    Press(VUIManager::GetTop()->object, "OnClickEnter");
    World::Run(2);
    EXPECT_EQ(Heard(), GameUtils::Localization("TID_CODE_FESTIVAL_ROOM_EXPIRED_DESC"));
    EXPECT_EQ(ShownRoomId(), 1);
}
