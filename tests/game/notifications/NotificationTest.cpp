#include "engine/core/Text.h"
#include "engine/scene/Application.h"
#include "game/activities/VCalenderEvent.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/notifications/NotificationPass.h"
#include "game/notifications/VMainNotificationDialog.h"
#include "game/notifications/VMainNotificationGuideDialog.h"
#include "game/notifications/VNotificationLogic.h"
#include "game/platform/VSDKManager.h"
#include "game/platform/native/VPlatformUtilsEditor.h"
#include "game/playerdata/EnergyData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/shell/popup/VPopEvent.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"
#include "tests/game/activities/beginner/RunBeginnerEvent.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/palace/Season.h"
#include "tests/game/playerdata/LivePlayer.h"

static LocalDate inMarch(int day, int hour = 0, int minute = 0, int second = 0) {
    return LocalDate::Of(2026, 3, day, hour, minute, second);
}

static void setWallClock(LocalDate date) {
    Clock::SetUtc(date.Utc());
    VTimeUtils::ResetLocalStableTime();
}

// ---- what is scheduled ----

struct NotificationsOfTheGame : RealGame {};

TEST_F(NotificationsOfTheGame, TheyKeepTheirQuietHoursWheneverHeLeaves) {
    Start();
    for (int minutes = 0; minutes < 24 * 60; minutes += 25) {
        setWallClock(inMarch(1).AddSeconds(minutes * 60));
        Player().energyData->StuffUp();
        Player().energyData->DecreaseEnergy(Player().energyData->curValue());
        Application::paused(true);

        List<int> seconds;
        for (auto& one : Device().notifications) {
            const DateTime time = Clock::Local().AddSeconds(one.seconds);
            EXPECT_TRUE(time.Hour() >= 8 && time.Hour() < 22) << time.Text();
            EXPECT_FALSE(one.text.empty() || one.text.starts_with("TID_"));
            EXPECT_EQ(one.id, seconds.Count());
            seconds.push_back(one.seconds);
        }
        ASSERT_GE(seconds.Count(), 35);
        std::ranges::sort(seconds);
        EXPECT_GT(seconds[0], 1800);
        for (int i = 1; i < seconds.Count(); ++i) EXPECT_GT(seconds[i] - seconds[i - 1], 600);

        Application::paused(false);
        EXPECT_TRUE(Device().notifications.empty());
    }

    VGameSettings::Instance()->SetNotificationEnabled(false);
    Application::paused(false);
    Application::paused(true);
    EXPECT_TRUE(Device().notifications.empty());
}

// It is the 1st of March, 10:00.
struct NotificationSchedules : LivePlayer {
    NotificationSchedules() { setWallClock(inMarch(1, 10)); }

    // Of those with one of these texts, in the order of time: "02 12:20 #7, 03 12:20 #8".
    static std::string Scheduled(const List<int>& textIds) {
        NotificationPass().ScheduleNotifications();
        auto all = Device().notifications;
        std::ranges::sort(all, {}, &VNotification::sNotification::seconds);
        List<std::string> lines;
        for (auto& one : all)
            for (int id : textIds)
                if (one.text == VLocalizationManager::Instance()->Translate(Format("TID_NOTIFICATION_{0}", id)))
                    lines.push_back(Format("{0} #{1}", Clock::Local().AddSeconds(one.seconds).Text("dd HH:mm"), id));
        return Join(lines, ", ");
    }
    static Shared<VCalenderEvent> Event(int id, int firstDay, int endDay) {
        auto definition = Shared<VCalenderEvent>::Make();
        definition->eventId = id;
        definition->dateStart = GameDate::Of(inMarch(firstDay));
        definition->dateEnd = GameDate::Of(inMarch(endDay));
        return definition;
    }
    static auto& Config() { return const_cast<VTableGameConfig::Entry&>(*VGameRuntime::GameConfig()); }
};

TEST_F(NotificationSchedules, TheLimitsThemselvesAreRefused) {
    const std::pair<LocalDate, bool> inThisOrder[] = {
        {inMarch(1, 9), false},        {inMarch(1, 10, 30), false}, {inMarch(1, 10, 30, 1), true},
        {inMarch(1, 15), true},        {inMarch(1, 15, 10), false}, {inMarch(1, 14, 50), false},
        {inMarch(1, 15, 10, 1), true}, {inMarch(1, 22), false},     {inMarch(1, 21, 59, 59), true},
        {inMarch(2, 8), false},        {inMarch(2, 8, 0, 1), true}};
    NotificationPass pass;
    for (auto [time, isAccepted] : inThisOrder) EXPECT_EQ(pass.Accept(1, time, 1, "test"), isAccepted) << time.Text();
}

TEST_F(NotificationSchedules, FullEnergyIsAnnouncedOnlyToWhoHasNone) {
    auto& energy = *user->energyData;
    energy.DecreaseEnergy(energy.curValue() - 1);
    Scheduled({});
    EXPECT_FALSE(Log::Has("Notification (energyFull)"));
    energy.DecreaseEnergy(1);
    setWallClock(inMarch(1, 10));
    const std::string expected = energy.energyFullDateTime()->Text("dd HH:mm") + " #1";
    EXPECT_TRUE(Scheduled({1}).starts_with(expected)) << expected;
    EXPECT_TRUE(Log::Has("Notification (energyFull)"));
}

TEST_F(NotificationSchedules, AnEveningDoesNotRepeatItsNoon) {
    Fill(VTableManager::GetNewFeature(), {{{"ID_ID", "eight_days_login"}}});
    setWallClock(inMarch(1, 12));
    EXPECT_EQ(Scheduled({8, 1}), "01 20:20 #8, 02 12:20 #8, 02 20:20 #1, 03 12:20 #8, 03 20:20 #1, 04 12:20 #8");
    EXPECT_TRUE(Scheduled({2, 3}).starts_with("04 20:20 #2, 05 20:20 #3, 09 20:20 #2"));
}

TEST_F(NotificationSchedules, WhoKeepsLosingIsCalledBack) {
    Fill(VTableManager::GetLostLevelWarning(),
         {{{"ID_ID", "3"}, {"ID_FIRST_DAY_LEVEL", "0;-1"}, {"ID_NOTIFICATION_ID", "9"}}});
    Fill(VTableManager::GetFeature(), {{{"ID_ID", "1"}, {"ID_IS_LOST_LEVEL_WARNING", "1"}}});
    Config().LostLevelNotificationDays = 2;
    Config().LostLevelConfirmDays = 1;
    for (int day : {0, 1}) {
        setWallClock(inMarch(1, 12).AddDays(day - 1));
        user->LostLevelData->InitSameDay();
    }
    Reports();
    EXPECT_EQ(Scheduled({9}), "02 13:00 #9, 03 13:00 #9");
    EXPECT_EQ(Reports(), "lost_recall_show True");
}

TEST_F(NotificationSchedules, AFestivalStartsAtNoonAndRemindsInTheEvening) {
    Fill(VTableManager::GetFestival(), {{{"ID_ID", "1"},
                                         {"ID_PLATFORM_ID", "moon"},
                                         {"ID_PLATFORM", "ANDROID"},
                                         {"ID_FESTIVAL_HOUSE_ID", "2801"},
                                         {"ID_NOTIFICATION_START_ID", "54"},
                                         {"ID_NOTIFICATION_END_ID", "53"},
                                         {"ID_NOTIFICATION_NOTICE_ID", "7;8"}}});
    RunFestival("moon", GameDate::Of(inMarch(3)), GameDate::Of(inMarch(8)));
    EXPECT_EQ(Scheduled({7, 8, 53, 54}), "03 12:20 #54, 04 20:20 #7, 05 20:20 #8, 06 20:20 #7, 07 20:20 #53");
    for (auto room : HouseQueries::GetFestivalRooms("moon")) {
        user->ownedHouses->forceUnlockRoom(room->Id, true, false);
        for (auto& group : user->ownedHouses->getUnlockedRoom(room)->furnitureGroups()) group->ForceDecorate();
    }
    EXPECT_EQ(Scheduled({7, 8, 53, 54}), "03 12:20 #54") << "its house is furnished";
}

TEST_F(NotificationSchedules, EventsWaitForTheLastBeginnerEvent) {
    Fill(VTableManager::GetEvent(), {{{"ID_ID", "5"},
                                      {"ID_NOTIFICATION_START_ID", "54"},
                                      {"ID_NOTIFICATION_END_ID", "53"},
                                      {"ID_NOTIFICATION_NOTICE_ID", "7"},
                                      {"ID_NOTIFICATION_NOTICE_CONDITION", "2"}}});
    Fill(VTableManager::GetBeginnerEvent(), {{{"ID_ID", "1"}, {"ID_NOTIFICATION_NOTICE_ID", "8;9"}}, {{"ID_ID", "2"}}});
    VEventManager::Instance()->Listen<GameEvents::CalenderEventsQuery>([](auto& e) { e.callback({Event(5, 5, 8)}); });
    const List<int> texts{7, 8, 9, 53, 54};
    EXPECT_EQ(Scheduled(texts), "05 12:20 #54, 06 12:20 #7, 07 12:20 #53");

    RunBeginnerEvent(1);
    EXPECT_EQ(Scheduled(texts), "01 20:20 #8, 02 12:20 #9");
    EXPECT_EQ(Scheduled(texts), "") << "a beginner event has two dates in all";

    RunBeginnerEvent(2, StableTime::Of(inMarch(6)));
    Config().BeginnerEventCd = 0;
    EXPECT_EQ(Scheduled(texts), "07 12:20 #53");
}

TEST_F(NotificationSchedules, TheLotteryCallsEachNoonAndAfterItsDraw) {
    Fill(VTableManager::GetEvent(), {{{"ID_ID", "5"}, {"ID_EVENT_PARAM", "gift_money"}}});
    VEventManager::Instance()->Listen<GameEvents::CalenderEventsQuery>([](auto& e) { e.callback({Event(5, 1, 3)}); });
    Config().LotteryKoiDrawTime = 20;
    EXPECT_TRUE(Scheduled({53, 54}).starts_with("01 12:20 #53, 02 12:20 #53, 03 20:"));
    VLotteryHelper::LotteryData().CommitLottery(0, GameDate::Now());
    EXPECT_TRUE(Scheduled({53, 54}).starts_with("02 12:20 #53, 03 20:")) << "he has today's packet";
}

TEST_F(NotificationSchedules, ThePalacesRemindersThinOutWithAnyNumberOfTexts) {
    Config().NotificationPalaceDaily = {6, 10};
    Config().PalaceNotificationEndDays = 2;
    Season season;
    Season::Record().ChangePalaceChapter(Season::Id, Season::Later, VPalaceTimeState::NotYetCome);
    auto scheduledWith = [](const char* remind) {
        Season::FillTables(
            {{"ID_END_YEAR", "2026"},
             {"ID_END_MONTH", "3"},
             {"ID_END_DAY", "25"},
             {"ID_NOTIFICATION_REMIND", remind},
             {"ID_NOTIFICATION_END", "53"}},
            {{"ID_CHAPTER_START_MONTH", "3"}},
            {{"ID_CHAPTER_START_MONTH", "3"}, {"ID_CHAPTER_START_DAY", "6"}, {"ID_CHAPTER_NOTIFICATION_START", "54"}});
        return Replace(Scheduled({9, 53, 54}), " 12:20", "");
    };
    EXPECT_EQ(scheduledWith("9"), "05 #9, 06 #54, 07 #9, 08 #9, 10 #9, 12 #9, 14 #9, 16 #9, 17 #9, 22 #9, 24 #53")
        << "on the 25th it is over";
    EXPECT_EQ(scheduledWith(""), "06 #54, 24 #53");
    for (int level = 0; level < 4; ++level) Season::Record().ProgressData.PassedMainLevel(Season::Chapter);
    EXPECT_EQ(scheduledWith(""), "06 #54, 24 #53") << "a side line is left";
    Season::Record().KeyData.IncreaseKeyNumber(2);
    Season::Record().ProgressData.TryOpenSubLine(Season::Chapter, 1, 2, true);
    for (int level = 0; level < 2; ++level) Season::Record().ProgressData.PassedSubLevel(Season::Chapter, 1, 2);
    EXPECT_EQ(scheduledWith("9"), "06 #54") << "he has won them all";
}

TEST_F(NotificationSchedules, AnOldSystemGetsNoEmojiAndTheGamesNameAsTitle) {
    Device().On(standin::Device::Utils, "getOSVersion", "5.1");
    Fill(VTableManager::GetString(), {{{"ID_ID", "TID_NOTIFICATION_TITLE_ANDROID"}, {"ID_CHS", "Nookly"}},
                                      {{"ID_ID", "TID_BODY"}, {"ID_CHS", "好😀!"}}});
    VLocalizationManager::Instance()->Init();
    Fill(VTableManager::GetNotification(),
         {{{"ID_ID", "2"}, {"ID_TITLE_ANDROID", "TID_BODY"}, {"ID_DESC_ANDROID", "TID_BODY"}}});
    Scheduled({});
    EXPECT_EQ(Device().notifications[0].title, "Nookly");
    EXPECT_EQ(Device().notifications[0].text, "好!");
}

// ---- the permission, on a platform that asks for it ----

struct PlatformThatAsks : VPlatformUtilsEditor {
    std::string GetPlatform() override { return "Other"; }
    void GetNotificationAuthorization(const std::string&) override {
        Send(SDKManagerEvents::SDKManagerCB::Create(SDKManagerEvents::CBType::VelSDK_GetNotificationSettings, state));
    }
    void RequestNotificationAuthorization(const std::string&) override { ++prompts; }
    void OpenNotificationSettings() override { ++settingsOpened; }
    std::string state = "notDetermined";
    int prompts = 0, settingsOpened = 0;
};

struct NotificationPermission : LivePlayer {
    using Occasion = RequestNotificationType;
    NotificationPermission() {
        VPlatformUtils::Use(Own<VPlatformUtils>(platform));
        user->SetLevel(VGameRuntime::GameConfig()->NotificationRequestLevel);
        Add<VNotificationLogic>();
    }
    static Ref<VMainNotificationDialog> Offer(Occasion type) {
        Ref<VMainNotificationDialog> offered;
        int answers = 0;
        auto answered = loose([&](Ref<VMainNotificationDialog> dialog) {
            offered = dialog;
            ++answers;
        });
        Send(GameEvents::CheckShowNotificationDialog::Create(type, answered));
        EXPECT_EQ(answers, 1);
        World::Run(1);
        return offered;
    }
    static bool IsOffered(Occasion type) {
        auto dialog = Offer(type);
        if (!dialog) return false;
        dialog->OnClose();
        World::Run(1);
        return true;
    }
    static void WaitDays(double days) { Clock::SetUtc(Clock::Utc().AddDays(days)); }
    static bool IsSwitchedOn() { return VGameSettings::Instance()->notificationEnabled(); }
    PlatformThatAsks* platform = new PlatformThatAsks;
};

TEST_F(NotificationPermission, FirstTheSystemAsksThenTheGuideLeadsToItsSettings) {
    EXPECT_FALSE(IsSwitchedOn());
    Reports();
    ExpectUsable(Offer(Occasion::Days8));
    Shot("notification_offer");
    EXPECT_TRUE(IsShown("允许通知，每天提醒你领取礼物"));
    TapOn("允许通知");
    World::Run(1);
    EXPECT_EQ(platform->prompts, 1);

    Offer(Occasion::Hand);
    TapOn("允许通知");
    World::Run(1);
    ExpectUsable(VUIManager::FindDialogByName(VMainNotificationGuideDialog::TemplateName));
    Shot("notification_guide");
    TapOn("前往设置");
    World::Run(1);
    EXPECT_EQ(platform->prompts, 1);
    EXPECT_EQ(platform->settingsOpened, 1);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 0);
    EXPECT_EQ(Replace(Reports(), "notification_push ", ""),
              "start 8days; first 8days; start manual; teaching manual; jump manual");

    platform->state = VSDKManager::Authorized;
    Application::paused(false);
    EXPECT_TRUE(IsSwitchedOn());
    EXPECT_FALSE(IsOffered(Occasion::FestivalNotice));
}

TEST_F(NotificationPermission, WhoRefusesIsLeftAloneForLonger) {
    EXPECT_TRUE(IsOffered(Occasion::Days8));
    EXPECT_FALSE(IsOffered(Occasion::DailyTask));
    WaitDays(3);
    EXPECT_TRUE(IsOffered(Occasion::DailyTask));
    EXPECT_TRUE(IsOffered(Occasion::Hand));
    WaitDays(6);
    EXPECT_FALSE(IsOffered(Occasion::Days8)) << "after the third refusal it is seven days";

    for (const char* state : {"authorized", "denied"}) {
        platform->state = state;
        Application::paused(false);
    }
    EXPECT_FALSE(IsSwitchedOn());
    WaitDays(23);
    EXPECT_FALSE(IsOffered(Occasion::Days8)) << "after he has withdrawn it, thirty";
    WaitDays(1);
    EXPECT_TRUE(IsOffered(Occasion::Days8));

    user->SetLevel(1);
    EXPECT_FALSE(IsOffered(Occasion::AllLevelClear));
    EXPECT_TRUE(IsOffered(Occasion::Hand));
}

TEST_F(NotificationPermission, AnOfferUnderAWrongDateHoldsUpNoLaterOne) {
    WaitDays(400);
    EXPECT_TRUE(IsOffered(Occasion::Days8));
    WaitDays(-400);
    EXPECT_TRUE(IsOffered(Occasion::Days8));
}

TEST_F(NotificationPermission, TheQueueIsOfferedADialogOnceForEachOccasion) {
    auto queueGets = [] {
        std::string got = "no answer";
        auto trigger = loose([&](Ref<VGameDialogBase> dialog) { got = dialog ? "a dialog" : "none"; });
        Send(PopDialogEvents::TryPopDialog::Create({}, VPopEvent::check_notification_clearall, 0, trigger));
        return got;
    };
    EXPECT_EQ(queueGets(), "none");
    Send<GameEvents::ShowALLClearDialog>();
    EXPECT_EQ(queueGets(), "a dialog");
    WaitDays(40);
    EXPECT_EQ(queueGets(), "none");
}

// Asked beside the gift, he would get two windows at once.
TEST_F(NotificationPermission, WhoHasTakenTheDaysGiftIsAskedWhenHeComesFromALevel) {
    Add<VPopDialogLogic>();
    VEventManager::Instance()->Listen<PopDialogEvents::TryPopDialog>(
        [](auto& e) { e.trigger(nullptr); });  // the others have nothing for him
    Send(GameEvents::CycleRewardReceiveCloseDialog::Create(true));
    World::Run(1);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 0);
    Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
    World::Run(1);
    EXPECT_TRUE(VUIManager::GetTop().as<VMainNotificationDialog>());
}
