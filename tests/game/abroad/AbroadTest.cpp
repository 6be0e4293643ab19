// What a player sees whose phone is not in UTC+8, or has just changed its zone or its date.
#include "engine/data/Json.h"
#include "game/activities/snackbar/VSnackBarEventData.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/notifications/NotificationPass.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/social/mail/VMailLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VLocalizationManager.h"
#include "standin/device/Device.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct Abroad : LivePlayer {
    static constexpr int HOUR = 3600;
    static void GoToGameTime(int day, int hour) {  // of March; online
        Clock::SetUtc(GameDate::Of(2026, 3, day, hour).Utc());
        VTimeUtils::SyncServerTime(static_cast<int>(Clock::Utc().Unix()));
        VGameRuntime::SetLoggedIn(true);
    }
    static void BeOffline() {
        VTimeUtils::SyncServerTime(0);
        VGameRuntime::SetLoggedIn(false);
    }
};
}  // namespace

TEST_F(Abroad, AMailLastsAsLongAsAtHome) {
    GoToGameTime(4, 12);
    VMailLogic::Mail mail;
    mail.expired_time = static_cast<int>(Clock::Utc().Unix()) + 7 * HOUR;
    for (int zone : {8, 0, -8}) {
        Clock::zone = zone * HOUR;
        EXPECT_EQ(VMailLogic::SecondsLeft(mail), 7 * HOUR) << zone;
    }
}

TEST_F(Abroad, AFestivalIsAnnouncedWhenItBegins) {
    Clock::zone = 0;
    Fill(VTableManager::GetFestival(), {{{"ID_ID", "1"},
                                         {"ID_PLATFORM_ID", "moon"},
                                         {"ID_PLATFORM", "ANDROID"},
                                         {"ID_START_YEAR", "2026"},
                                         {"ID_START_MONTH", "3"},
                                         {"ID_START_DAY", "5"},
                                         {"ID_END_YEAR", "2026"},
                                         {"ID_END_MONTH", "3"},
                                         {"ID_END_DAY", "9"},
                                         {"ID_NOTIFICATION_START_ID", "54"}}});
    VGameTableTools::Reset();
    for (int hour : {10, 18}) {  // it begins at 16:00 of his fourth
        GoToGameTime(4, hour);
        Device().notifications.clear();
        NotificationPass().ScheduleNotifications();
        const std::string text = VLocalizationManager::Instance()->Translate("TID_NOTIFICATION_54");
        EXPECT_TRUE(std::ranges::any_of(Device().notifications, [&](auto& one) { return one.text == text; })) << hour;
    }
}

TEST_F(Abroad, AfterAFlightWestTheClubIsStillAskedFor) {
    VBrandHelper::SaveLastRefreshMemberData();
    Clock::zone -= 8 * HOUR;
    World::Run(30);
    EXPECT_TRUE(VBrandHelper::ShouldRefreshMemberData(false));
}

TEST_F(Abroad, AFlightIsNoPauseBetweenTwoOffersOfCoins) {
    const int64_t offered = VHouseReturnHelper::LocalSeconds();
    Clock::zone += 8 * HOUR;
    EXPECT_EQ(VHouseReturnHelper::LocalSeconds(), offered);
}

TEST_F(Abroad, TheSecondRoomOfAFestivalOpensOnTheNextDayWithoutANetworkToo) {
    UseSmallWorld();
    GoToGameTime(4, 20);
    RunFestival("moon");
    Put(VTableManager::GetFestival(), {{{"ID_ID", "1"}, {"ID_ROOM2_UNLOCK_TYPE", "1"}, {"ID_ROOM2_UNLOCK_PARA", "8"}}});
    VGameTableTools::Reset();
    GoToGameTime(4, 20);  // back: RunFestival has moved the clock
    auto room = GiveRooms({{71}});
    Furnish(room);
    EXPECT_FALSE(room->SecondFestivalRoomUnlockable());
    GoToGameTime(5, 9);
    EXPECT_TRUE(room->SecondFestivalRoomUnlockable());
    BeOffline();
    EXPECT_TRUE(room->SecondFestivalRoomUnlockable()) << "he had it online";
}

TEST_F(Abroad, TheSnackBarsDayBeginsAtMidnightWithoutANetworkToo) {
    BeOffline();
    Clock::SetUtc(GameDate::Of(2026, 3, 4, 20).Utc());
    VSnackBarEventData& bar = *user->SnackBarData;
    bar.CountFood();
    EXPECT_EQ(bar.TodayFoodCount(), 1);
    Clock::SetUtc(GameDate::Of(2026, 3, 5, 1).Utc());
    EXPECT_EQ(bar.TodayFoodCount(), 0);
}

TEST_F(Abroad, APaidSubscriptionHoldsOnAPhoneWhoseDateIsAhead) {
    GoToGameTime(4, 12);
    const Json told{{"product_id", "a"},
                    {"original_transaction_id", "t"},
                    {"expire_time", std::to_string(Clock::Utc().Unix() + 24 * HOUR)},
                    {"is_active", true}};
    Clock::SetUtc(Clock::Utc().AddDays(3));
    EXPECT_TRUE(user->subscriptionData->InsertRecord(told));
    EXPECT_TRUE(user->subscriptionData->IsAdFree());
}

TEST_F(Abroad, OneZoneFurtherWestThePalacesQuestsOfTheDayGoOn) {
    GoToGameTime(4, 12);
    VJigsawData& jigsaws = VJigsawHelper::JigsawData();
    jigsaws.ResetQuest(VJigsawHelper::PalaceJigsawId, LocalDate::Now().Date());
    Clock::zone -= HOUR;
    EXPECT_FALSE(jigsaws.NeedRefreshQuest(VJigsawHelper::PalaceJigsawId));
    Clock::zone += 3 * HOUR;
    EXPECT_FALSE(jigsaws.NeedRefreshQuest(VJigsawHelper::PalaceJigsawId));
    GoToGameTime(5, 12);
    EXPECT_TRUE(jigsaws.NeedRefreshQuest(VJigsawHelper::PalaceJigsawId));
}
