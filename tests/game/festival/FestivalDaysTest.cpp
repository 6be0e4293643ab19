// Festivals day by day, in the real game.
#include "game/activities/album/VAlbumData.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/FestivalPrices.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/festival/VMainFestivalDetailDialog.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/home/logic/FurniturePaid.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/level/modes/LevelStart.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/FlyingReward.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/mail/VMailLogic.h"
#include "game/story/VStoryMailData.h"
#include "game/tables/VGameTableTools.h"
#include "standin/server/FestivalDates.h"
#include "tests/Finger.h"
#include "tests/Templates.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/WinFromHome.h"
#include "tests/game/shell/Pop.h"

namespace {
struct FestivalDays : Festivalgoer {
    static Ref<VRoomData> RoomOf(int id) { return Player().ownedHouses->getUnlockedRoom(id); }
    static void FurnishAll(int roomId) {
        Furnish(RoomOf(roomId));
        for (auto& group : RoomOf(roomId)->furnitureGroups()) group->addOwnedSelectShowId(3, false);
        Send<GameEvents::ForceCheckFestivalRoom>();
        Send<GameEvents::FestivalCheckStory>();
        World::Run(1);
    }
    static bool IsSecondRoomPresented() {
        if (IsShown("跳过")) TapOn("跳过");
        if (Top() == "Main_Festival_Furniture_Package_Big_Dialog") VUIManager::OnBackKey();
        return Top() == "Main_New_Festival_Room_Unlock_Dialog";
    }
    static void LetAnotherDialogOpenToday() { Preferences.Delete("festival_popped_on"); }
    static void Look(const char* button, const char* dialog, const std::string& shot) {
        if (!AtHome(button)) Tap(AtHome("RightContainer"));  // it is one of many
        Tap(AtHome(button));
        EXPECT_EQ(Top(), dialog);
        LookAt(shot);
    }
};
}  // namespace

TEST_F(FestivalDays, GoFromTheNoticeOverItsRoomsAndItsOvertimeToTheNextOne) {
    ComeOnDay(-1);
    Look("Button-festival-preview", "Main_Festival_Pre_Notice_Dialog", "festival_notice");
    for (const char* activity :
         {"OnClickRoomActivity", "OnClickSaleActivity", "OnClickGiftActivity", "OnClickShopActivity",
          "OnClickAlbumActivity", "OnClickConstantWinActivity", "OnClickTournamentActivity", "OnClickWheelActivity"}) {
        Tap(activity);
        LookAt(std::string("festival_notice_") + activity);
        VUIManager::OnBackKey();
        World::Run(1);
    }
    BackHome();
    EXPECT_FALSE(RoomOf(2801));

    PassDays(1);
    BackHome();
    EXPECT_FALSE(AtHome("Button-festival-preview"));
    Look("Button-festival", "Main_Festival_Detail_Dialog", "festival_first_day");
    BackHome();
    ASSERT_TRUE(RoomOf(2801));
    GoToRoom(2801);
    Shot("festival_first_room");
    Tap(AtHome("rightGo"));
    EXPECT_EQ(Top(), "Main_Festival_Room_Next_Dialog");
    LookAt("festival_room_next");
    BackHome();
    FurnishAll(2801);
    BackHome();
    ASSERT_TRUE(RoomOf(2802));
    Shot("festival_first_room_done");
    Tap(AtHome("rightGo"));
    World::Run(3);
    BackHome();
    EXPECT_EQ(Player().ownedHouses->currentRoom()->id(), 2802);

    PassDays(10);
    EXPECT_TRUE(AtHome("festivalReserveFx")) << "its last day, and the room lacks everything";
    Tap(AtHome("uiBottomMenu")->Child(0));
    Tap("OnClickFestivalKeep");
    EXPECT_EQ(Top(), "Main_Festival_Room_Keep_Dialog");
    LookAt("festival_last_day");
    EXPECT_TRUE(IsShown("获得雪花"));
    BackHome();
    PassDays(1);
    BackHome();
    EXPECT_FALSE(FestivalNow::FestivalActive());
    EXPECT_TRUE(RoomOf(2802));
    Look("Button-festival-overtime", "Main_Festival_Overtime_Package_Dialog", "festival_overtime");
    Tap("OnBuy");
    Pay();
    LookAt("festival_overtime_bought");
    BackHome();
    EXPECT_TRUE(FestivalNow::FestivalActive());
    PassDays(6);
    EXPECT_TRUE(FestivalNow::FestivalActive());
    const int64_t gems = Player().GetGems();
    FurnishAll(2802);
    LookAt("festival_house_complete");
    BackHome();
    EXPECT_EQ(Player().GetGems(), gems + 60) << "for the whole house";

    PassDays(2);
    BackHome();
    EXPECT_FALSE(FestivalNow::FestivalActive());
    EXPECT_TRUE(RoomOf(2801)->allDecorated() && RoomOf(2802)->allDecorated()) << "they are his for good";
    PassDays(7);
    BackHome();
    EXPECT_TRUE(AtHome("Button-festival-preview"));
    PassDays(2);
    BackHome();
    EXPECT_EQ(FestivalNow::CurrentRunningFestival(), "summer_sea");
    Look("Button-festival", "Main_Festival_Detail_Dialog", "festival_next");
}

TEST_F(FestivalDays, PresentTheSecondRoomWhenTheFirstIsDone) {
    ComeOnDay(0);
    GoToRoom(2801);
    Player().ResetStory("winter_park");
    FurnishAll(2801);
    ASSERT_TRUE(RunUntil(&IsSecondRoomPresented)) << VUIManager::DumpUIStack();
    World::Run(1);
    LookAt("festival_second_room");
    Tap("OnGoto");
    World::Run(4);
    EXPECT_EQ(Player().ownedHouses->currentRoom()->id(), 2802);
}

TEST_F(FestivalDays, PresentTheSecondRoomLaterWhenTheGameHasEndedBefore) {
    EarlierRun([&] {
        ComeOnDay(0);
        GoToRoom(2801);
        Player().ResetStory("winter_park");
        Furnish(RoomOf(2801));
        Send<GameEvents::ForceCheckFestivalRoom>();
        World::Frame();
        ASSERT_TRUE(RoomOf(2802));
    });
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Start();
    EXPECT_TRUE(RunUntil(&IsSecondRoomPresented)) << VUIManager::DumpUIStack();
}

TEST_F(FestivalDays, MayOpenTheSecondRoomOnlyAfterSomeDays) {
    ComeOnDay(28);
    GoToRoom(2803);
    Player().ResetStory("summer_tide");
    Player().ResetStory("summer_beach");
    FurnishAll(2803);
    auto opens = [](const std::string& dialog) {
        return RunUntil([dialog] {
            if (IsShown("跳过")) TapOn("跳过");
            return Top() == dialog;
        });
    };
    ASSERT_TRUE(opens("Main_Festival_Room_Lock_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    LookAt("festival_second_room_locked");
    BackHome();
    EXPECT_FALSE(RoomOf(2804));

    PassDays(2);
    ASSERT_TRUE(GoToFestivalRoom(2803, true));
    ASSERT_TRUE(opens("Main_New_Festival_Room_Unlock_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_TRUE(RoomOf(2804));
}

TEST_F(FestivalDays, AtHalloweenHaveMoreForWhoHasBoughtItsPackage) {
    ComeOnDay(57);
    Look("Button-festival", "Main_Festival_Detail_Dialog", "halloween_detail_gift");
    const int64_t gift = FlyingReward::AmountOnTheWay(VItemType::FESTIVAL_CURRENCY, "halloween_2018");
    EXPECT_GT(gift, 0);
    Tap("OnClickClaimFirstTimeGift");
    World::Run(0.2);
    Shot("halloween_gift_flies");
    const int balance = Player().GetFestivalCurrencys("halloween_2018");
    EXPECT_TRUE(IsShown(std::to_string(balance - gift))) << "the counter comes for what flies to it";
    EXPECT_TRUE(RunUntil([&] { return IsShown(std::to_string(balance)); }, 2));
    World::Run(3);
    EXPECT_FALSE(IsShown(std::to_string(balance)));
    LookAt("halloween_detail");
    BackHome();
    const int before = Player().GetFestivalCurrencys("halloween_2018");
    Look("Button-festival-currency", "Main_Festival_Cur_Pck_Dailog", "halloween_currency_packs");
    Tap(ButtonOf(VUIManager::GetTop()->object->FindBelow("package1"), "OnBuy"));
    Pay();
    EXPECT_EQ(Player().GetFestivalCurrencys("halloween_2018"), before + 400);
    BackHome();

    Look("Button-festival-sale", "Main_Sale_Package_Dialog", "halloween_sale");
    Tap(ButtonOf(VUIManager::GetTop()->object->FindBelow("iapItem"), "OnBuy"));
    Pay();
    BackHome();
    EXPECT_FALSE(AtHome("Button-halloween-extra-sale"));
    PassDays(0.4);  // the extra sale follows eight hours after the first
    World::Run(60);
    BackHome();
    Look("Button-halloween-extra-sale", "Main_Festival_Halloween_Cur_Pck_Dailog", "halloween_extra_sale");
    Tap(ButtonOf(VUIManager::GetTop()->object->FindBelow("limitIapItem"), "OnBuy"));
    Pay();
    EXPECT_EQ(Player().GetFestivalCurrencys("halloween_2018"), before + 400 + 1200);
    BackHome();
    GoToRoom(2805);
    Shot("halloween_room_shabby");
    FurnishAll(2805);
    LookAt("halloween_house_complete");
    BackHome();
    Shot("halloween_room");
    EXPECT_FALSE(VUIManager::GetTop()->object->FindBelow("timeGo")->Active());  // there is nothing left to do in it
}

TEST_F(FestivalDays, TellWhoHasEnoughForTheRoomOrFinishesItLate) {
    auto comesUp = [](const std::string& dialog) {
        for (int closed = 0; Top() != dialog && closed < 8; ++closed) {
            if (Top() != "Main_Dialog") VUIManager::OnBackKey();
            World::Run(1.5);
        }
        return Top() == dialog;
    };
    ComeOnDay(0, 29);
    GoToRoom(2801);
    for (auto feature : VTableManager::GetNewFeature().entries)  // only five dialogs open after a level
        VUserData::Current()->AddPopedFeature(feature->Id);
    for (auto letter : VTableManager::GetStoryMail().entries)
        VUserData::Current()->StoryMailData->AddClaimedId(letter->Id);
    Send(GameEvents::UserAddItem::Create(2801, 20000, "test"));
    WinFromHome();
    // One dialog follows a level: the others wait for the next one.
    const std::string dialog = "Main_Festival_Currency_Complete_Dialog";
    for (int levels = 1; levels < 15 && !comesUp(dialog); ++levels) {
        LetAnotherDialogOpenToday();
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
    }
    EXPECT_EQ(Top(), dialog);
    LookAt("festival_currency_suffices");
    BackHome();
    FurnishAll(2801);
    BackHome();

    PassDays(13);
    BackHome();
    EXPECT_FALSE(FestivalNow::FestivalActive());
    GoToRoom(2802);
    FurnishAll(2802);
    EXPECT_TRUE(comesUp("Main_Festival_Room_Complete_Common_Dialog"));
    LookAt("festival_house_complete_late");
}

// Its currency also buys other things than furniture.
TEST_F(FestivalDays, SayThatItIsEnoughOnlyWhileItIs) {
    ComeOnDay(0, 29);
    const auto isTold = [] {
        LetAnotherDialogOpenToday();
        Pop(VPopEvent::festival_currency_complete, VPopCondition::m3_pass);
        World::Run(2);
        const bool isTold = IsOpen("Main_Festival_Currency_Complete_Dialog");
        BackHome();
        return isTold;
    };
    const auto levelsBringMore = [] {
        VMatch3::VEraseMapExtraData settings;
        VMatch3::LevelStart::AddFestivalCurrency(settings, false);
        return settings.currencyId == 2801;
    };
    const int room = FestivalPrices::GetRoomConsumeCurrencyTotalNum(2801);
    const auto hold = [](int count) {
        Player().ModifyFestivalCurrencys("winter_joy", count - Player().GetFestivalCurrencys("winter_joy"));
    };
    const auto buySpecialOffer = [] {
        Send(GameEvents::SalePackBuy::Create(2));  // for 150
        World::Run(4);
        BackHome();
    };
    hold(room + 100);
    buySpecialOffer();
    EXPECT_EQ(Player().GetFestivalCurrencys("winter_joy"), room - 50);
    EXPECT_FALSE(isTold()) << "50 are missing";
    EXPECT_TRUE(levelsBringMore());
    hold(room);
    EXPECT_TRUE(isTold());
    EXPECT_FALSE(levelsBringMore());
    EXPECT_FALSE(isTold()) << "once";
    hold(room - 1);  // he has spent some of it on something else
    EXPECT_TRUE(levelsBringMore());
    EXPECT_FALSE(isTold());
    hold(room);
    EXPECT_TRUE(isTold());
}

// Festivals may greet with dialogs of their own. Each is the common one with something else in it.
TEST_F(FestivalDays, CanGreetInManyWays) {
    ComeOnDay(57);
    Put(VTableManager::GetFestival(), {{{"ID_ID", "3"}, {"ID_IAP_GROUP_ID_1", "2831"}}});
    VGameTableTools::Reset();
    struct {
        std::string dialog, packs;
    } cases[] = {
        {"Christmas", "Main_Sale_Package_Dialog"},         {"Halloween", "Main_Sale_Package_Dialog"},
        {"Valentine19", "Main_Sale_Package_Dialog"},       {"Thanksgiving", "Main_Festival_Iap_Group_Pck_2_Dailog"},
        {"Qixi19", "Main_Festival_Cur_Pck_Dailog"},        {"Peachblossom19", "Main_Festival_Cur_Pck_Dailog"},
        {"SummerNight19", "Main_Festival_Cur_Pck_Dailog"}, {"Halloween19", "Main_Festival_Cur_Pck_Dailog"},
        {"MidAutumn19", "Main_Festival_Cur_Pck_Dailog"},   {"DoubleEleven19", "Main_Festival_Cur_Pck_Dailog"},
        {"DoubleNinth19", "Main_Festival_Cur_Pck_Dailog"}};
    AddTemplate("Festival/halloween_2018/Dialogs/Main_Festival_Iap_Group_Pck_2_Dailog",
                "{like: Festival/winter_joy/Dialogs/Main_Festival_Iap_Group_Pck_2_Dailog, face: halloween}");
    for (auto& [name, packs] : cases) {
        SCOPED_TRACE(name);
        const bool hasEvents = name == "MidAutumn19" || name == "Halloween19" || name.starts_with("Double");
        AddTemplate("Dialogs/" + name,
                    Format("{{like: Widgets/Festival_Detail, class: VMainFestival{0}Dialog", name) +
                        (hasEvents ? ", eventIds: [1102], firstStreak: 1}:\n- {FestivalEvent: \"items[0]\"}" : "}"));
        Player().AddGiftClaimedFestival("halloween_2018");
        VUIManager::PushDialog<VMainFestivalDetailDialog>(name)->Init();
        World::Run(1);
        LookAt("themed_" + name);
        EXPECT_EQ(bool(VUIManager::GetTop()->object->FindBelow("items[0]")), hasEvents);
        Press(VUIManager::GetTop()->object, "OnClickSalePackage");
        World::Run(2);
        EXPECT_EQ(Top(), packs);
        BackHome();
    }
}

// The fair has no house: all else at home and in levels is as without a festival.
TEST_F(FestivalDays, MayJustGiveAPresentWithBoughtGems) {
    ComeOnDay(85, 29);
    const int rooms = Player().ownedHouses->houses().Count();
    Look("Button-festival", "Main_Festival_Launch_Sale_Dialog", "fair");
    EXPECT_TRUE(IsShown("1小时"));
    Tap("OnClickShop");
    ASSERT_EQ(Top(), "Main_Shop_Dialog");
    LookAt("fair_shop");
    BackHome();
    Shot("fair_home");
    EXPECT_LE(Player().energyData->unlimitedEnergyRemainingTime(), 0);
    Buy(1);
    LookAt("fair_present");
    BackHome();
    EXPECT_GT(Player().energyData->unlimitedEnergyRemainingTime(), 3500);
    WinFromHome([] { LookAt("fair_level_won"); });
    PassDays(7);
    BackHome();
    EXPECT_FALSE(AtHome("Button-festival"));
    EXPECT_EQ(Player().ownedHouses->houses().Count(), rooms);
}

TEST_F(FestivalDays, KeepTheirPromiseThoughTheStoreAnswersAfterTheirEnd) {
    ComeOnDay(85, 29);
    auto hasEnergy = [] { return Player().energyData->unlimitedEnergyRemainingTime() > 3500; };
    const std::string order = Order(1);
    PassDays(7);
    EXPECT_FALSE(FestivalNow::FestivalActive());
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    BackHome();
    EXPECT_TRUE(hasEnergy());
    PassDays(1);
    Buy(2);
    BackHome();
    EXPECT_FALSE(hasEnergy()) << "the fair was over when he ordered";
}

TEST_F(FestivalDays, OpenOneDialogADayAtMostForWhoIgnoresThem) {
    ComeOnDay(0);
    int today = 0;
    bool anyShown = false;
    List<std::string> shown;
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>([&shown](auto& e) {
        if (e.dialogName.find("Festival") != std::string::npos) shown.push_back(e.dialogName);
    });
    for (int day : {1, 2, 3, 9, 10, 11, 12, 26, 28, 29, 30}) {
        shown.clear();
        PassDays(day - today);
        today = day;
        for (auto occasion : {VPopCondition::logged_in, VPopCondition::switch_room, VPopCondition::m3_pass}) {
            Send(PopDialogEvents::PopCondition::Create(occasion, {}));
            World::Run(1);
            VUIManager::ClearDialogsTillLevel(1);
        }
        EXPECT_LE(shown.Count(), 1) << day << ": " << Join(shown, " ");
        anyShown |= !shown.empty();
    }
    EXPECT_TRUE(anyShown);
}

// Logs in anew, and takes what the post has brought.
static void collectPackages() {
    World::Run(1);
    Send<GameEvents::LoginFinished>();
    World::Run(3);
    Send<GameEvents::MailFetchFromServer>();
    World::Run(1);
    List<std::string> owed;
    for (const VJson::Mail& mail : VGameRuntime::GetLogic<VMailLogic>()->Mails())
        if (mail.content.title == "节日礼包奖励") owed.push_back(mail.id);
    Send(GameEvents::MailConsume::Create(owed));
    World::Run(2);
}
static int shells() { return VUserData::Current()->GetFestivalCurrencys("summer_sea"); }

// The mails arrive, but their sender does not hear of it.
static void loseTheAnswerToMails(WebRequest& request) {
    if (request.url.ends_with("/send_new_mail")) request.status = 0;
}

struct PackagesPaidLate : FestivalDays, testing::WithParamInterface<bool> {};
TEST_P(PackagesPaidLate, StillUnlockThePrizeForBothAndNothingComesTwice) {
    constexpr int box = 2821, ofFreeOne = 200, ofBox = 1500, ofPrize = 500;
    ComeOnDay(29);
    const int before = shells();
    const std::string order = Order(box);
    PassDays(30);
    const bool isMailAnswered = GetParam();
    if (!isMailAnswered) Network().tamper = &loseTheAnswerToMails;
    collectPackages();
    Network().tamper = nullptr;
    EXPECT_EQ(shells(), before + ofFreeOne);
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    for (int login = 0; login < 2; ++login) {
        collectPackages();
        EXPECT_EQ(shells(), before + ofFreeOne + ofBox + ofPrize) << login;
    }
}
INSTANTIATE_TEST_SUITE_P(, PackagesPaidLate, testing::Bool());

TEST_F(FestivalDays, FreePackagesReachWhoWasAwayAtTheEndOnce) {
    EarlierRun([&] {
        ComeOnDay(29);
        const int before = shells();
        PassDays(30);
        Network().isDown = true;
        collectPackages();
        Network().isDown = false;
        EXPECT_EQ(shells(), before);
        Network().tamper = &loseTheAnswerToMails;
        for (int login = 0; login < 2; ++login) {
            collectPackages();
            EXPECT_EQ(shells(), before + 200) << login;
        }
        Preferences.SetInt("owned", shells());
        Preferences.Save();
    });
    ComeBack();
    collectPackages();
    EXPECT_EQ(shells(), Preferences.GetInt("owned"));
    EXPECT_TRUE(Player().PackageGroupData->GroupsOfPastFestivals().empty());
}

TEST_F(FestivalDays, HideAPresentInTwoPiecesOfFurniture) {
    ComeOnDay(0);
    World::Run(2);
    auto& gifts = *Player().festivalGiftData;
    ASSERT_EQ(gifts.GiftList().Count(), 2);
    Tap(AtHome("Button-festival"));
    Tap("OnClickClaimFirstTimeGift");
    World::Run(3);
    if (Top() == "Main_Dialog") Tap(AtHome("Button-festival"));
    Tap("OnClickFestivalGift");
    LookAt("festival_gift_guide");
    Tap("OnPreviewReward");
    LookAt("festival_gift_preview");
    BackHome();
    const auto gift = gifts.GiftList()[1];
    EXPECT_TRUE(gifts.IsGiftFurnitureGroup(gift.roomId, gift.furnitureGroupId));
    auto buy = [&] {
        bool cameWithGift = false;
        Send(GameEvents::FurniturePaid::Create(gift.furnitureGroupId, GameEvents::FurniturePaid::WholeGroup));
        Send(GameEvents::BuyFurnitureGroupSuccess::Create(gift.roomId, gift.furnitureGroupId,
                                                          loose([&](bool gift) { cameWithGift = gift; })));
        World::Run(1);
        return cameWithGift;
    };
    EXPECT_TRUE(buy());
    EXPECT_EQ(Top(), "Main_Festival_Get_Reward_Dialog");
    LookAt("festival_present");
    BackHome();
    EXPECT_FALSE(gifts.IsGiftFurnitureGroup(gift.roomId, gift.furnitureGroupId));
    EXPECT_TRUE(gifts.IsGiftFurnitureGroupRegardlessGot(gift.roomId, gift.furnitureGroupId));
    EXPECT_FALSE(buy()) << "once";
    const int today = gifts.Id();
    PassDays(1);
    EXPECT_NE(gifts.Id(), today);
}

TEST_F(FestivalDays, ReturnWithTheirHouseForWhoHasMissedThem) {
    BeginOnDay(113, 54);
    Look("Button-return-house", "Main_Return_House_Dialog", "festival_house_returns");
    Tap("OnClickReturn");
    World::Run(4);
    BackHome();
    ASSERT_EQ(Player().ownedHouses->currentRoom()->id(), 2801);
    Shot("festival_returned_room");
    const int before = Player().GetFestivalCurrencys("winter_joy");
    Tap("OnFestivalCurrency");
    LookAt("festival_return_currency_wanted");
    Tap("OnShowSalePack");
    EXPECT_EQ(Top(), "Main_Return_House_Coin_Package_Dialog");
    BackHome();
    Look("Button-house-return-coin", "Main_Return_House_Coin_Package_Dialog", "festival_return_currency");
    Tap("OnClickBuyButton");
    Pay();
    LookAt("festival_return_currency_bought");
    BackHome();
    EXPECT_EQ(Player().GetFestivalCurrencys("winter_joy"), before + 1500);
    Look("Button-house-return-furniture", "Main_Festival_Furniture_Package_Big_Dialog", "festival_return_furniture");
    Tap("OnClickBuy");
    Pay();
    BackHome();
    FurnishAll(2801);
    BackHome();
    PassDays(12);
    BackHome();
    EXPECT_TRUE(RoomOf(2801)->allDecorated()) << "it is his for good";
}

TEST_F(FestivalDays, TellTheirStoriesToWhoMeetsThemWhenTheirHouseReturns) {
    BeginOnDay(113, 54);
    for (const char* story : {"winter_begin", "winter_park", "winter_done"}) Player().ResetStory(story);
    VAlbumData& album = *Player().albumData;
    album.ClearPhoto();
    GoToRoom(2801);
    EXPECT_TRUE(album.IsPhotoCollected("snowhut"));
    ASSERT_TRUE(RunUntil([] { return VGameRuntime::IsIntroRunning(); })) << "of his first currency";
    World::Run(2);
    Finger::Tap({});
    FurnishAll(2801);
    ASSERT_TRUE(RunUntil(&IsSecondRoomPresented)) << VUIManager::DumpUIStack();
    World::Run(1);
    Tap("OnGoto");
    World::Run(4);
    ASSERT_EQ(Player().ownedHouses->currentRoom()->id(), 2802);
    FurnishAll(2802);
    EXPECT_TRUE(RunUntil([&] { return album.IsPhotoCollected("snowmen"); }));
}

TEST_F(FestivalDays, TellTheirLastStoryAlsoToWhoFinishesTheirHouseLater) {
    ComeOnDay(0);
    GoToRoom(2801);
    FurnishAll(2801);
    BackHome();
    Furnish(RoomOf(2802), 3);
    PassDays(20);
    ASSERT_TRUE(FestivalNow::CurrentRunningFestival().empty());
    Player().ResetStory("winter_done");
    Player().albumData->ClearPhoto();
    GoToRoom(2802);
    FurnishAll(2802);
    EXPECT_TRUE(RunUntil([] { return Player().albumData->IsPhotoCollected("snowmen"); }));
}

TEST_F(FestivalDays, APresentIsHisWithTheFurnitureWhoseLookHeChoosesThen) {
    ComeOnDay(0);
    World::Run(2);
    const auto gift = Player().festivalGiftData->GiftList()[0];
    ASSERT_FALSE(gift.isFurniture);
    Player().ModifyCoins(5000, true);
    Player().ModifyFestivalCurrencys("winter_joy", 5000);
    GoToRoom(gift.roomId);
    Ref<VFurnitureGroupView> view;
    for (auto& each : World::FindAll<VFurnitureGroupView>())
        if (each->GetData() && each->GetData()->id() == gift.furnitureGroupId) view = each;
    ASSERT_TRUE(view);
    EXPECT_TRUE(view->showGift());
    Finger::Tap(view->GetIconWorldPos());
    World::Run(1);
    int presents = 0;
    VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>(
        [&](auto& e) { presents += e.reason == "giftReward"; });
    Press(VUIManager::GetTop()->object, "onBuy");
    EXPECT_TRUE(view->GetData()->decorated());
    EXPECT_EQ(presents, 1) << "in the frame that pays";
    World::Run(3);
    ASSERT_EQ(Top(), "Main_Festival_Get_Reward_Dialog");
    Tap("OnClose");
    Shot("festival_present_taken");
    EXPECT_TRUE(World::Find<VDecorationSelectPanel>());
    EXPECT_EQ(presents, 1);
}

// The look may come for a video, on a wheel or by mail: then nothing is left to buy where the mark would lead.
TEST_F(FestivalDays, MarkNoFurnitureForAPresentThatHeHasGotInAnotherWay) {
    constexpr int room = 1, group = 108, look = 3;
    ComeOnDay(0);
    World::Run(2);
    auto& gifts = *Player().festivalGiftData;
    VFestivalGiftData::GiftInfo gift;
    gift.roomId = room;
    gift.furnitureGroupId = group;
    gift.isFurniture = true;
    gift.selectshowIndex = look - 1;
    gifts.Refresh(gifts.Id(), {gift});
    gifts.SetOpend(true);
    Send(FestivalGiftPorp::FestivalGiftInfo::Create(&gifts));
    World::Run(1.5);
    EXPECT_TRUE(AtHome("giftTip"));
    Player().ownedHouses->GetFurGroupDataById(group)->addOwnedSelectShowId(look, true);
    World::Run(1.5);
    EXPECT_FALSE(AtHome("giftTip"));
}

TEST_F(FestivalDays, WhatCostsGemsWhenAllIsOverSaysSoBeforeItTakesThem) {
    ComeOnDay(9);
    GoToRoom(2801);
    Player().ModifyFestivalCurrencys("winter_joy", -Player().GetFestivalCurrencys("winter_joy"));
    Player().ModifyGems(200, true);
    const int gems = Player().GetGems();
    PassDays(2);  // its overtime, which he does not buy
    BackHome();
    Tap(World::Find<VRoomView>()->IconParentTransform()->FindBelow("wall")->FindBelow("icon_button"));
    EXPECT_TRUE(IsShown("155")) << "snowflakes";
    PassDays(3);
    Tap("onBuy");
    EXPECT_TRUE(IsShown("39"));
    EXPECT_EQ(Player().GetGems(), gems);
    Tap("onBuy");
    World::Run(3);
    EXPECT_TRUE(Player().ownedHouses->GetFurGroupDataById(280101)->decorated());
    EXPECT_EQ(Player().GetGems(), gems - 39);
}
