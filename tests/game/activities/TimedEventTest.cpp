#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/activities/EventNow.h"
#include "game/activities/VActivityLogic.h"
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/VCalenderLogic.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/buttons/VEventButtonOTA.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBrandTournament.h"
#include "game/ui/VUIManager.h"
#include "tests/Fixture.h"
#include "tests/Looks.h"
#include "tests/Templates.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/home/Homes.h"
#include "tests/game/resources/Bundles.h"

namespace {
constexpr const char* PICNIC = "picnic_of_this_test";
constexpr int WHOLE_DAY = 86400;

class PicnicData : public SaveRecord<PicnicData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    NOT_SAVED(std::string, history);

private:
    void NewOpen(const EventDataArgs& args) override {
        VBaseEventData::NewOpen(args);
        history += Format("+{0} ", args.EventId);
    }
    void RealClose() override { history += Format("-{0} ", EventId()); }
};

class PicnicLogic : public VBaseEventLogic<PicnicData> {
public:
    std::string ActivityTag() const override { return PICNIC; }
    Ptr<PicnicData> EventData() const override { return &data; }
    bool IsEventRunning() const override { return data.State() == EventState::Open; }
    mutable PicnicData data;
};

class PicnicButton : public VEventButtonOTA {
public:
    int clicks = 0;
    bool hasScored = false;

private:
    bool ShouldAddScore() const override { return hasScored; }
    std::string AddScoreAnimation() const override { return "fx_num_add"; }  // lasts 0.3 seconds
    std::string ActivityTag() const override { return PICNIC; }
    std::string BundleName() const override { return PICNIC; }
    bool ShouldShowButton() const override { return EventNow::Of(PICNIC).IsOpenToPlayer(); }
    void ClickAction() override { ++clicks; }
};
TYPE_NAME(PicnicButton, "PicnicButton");

struct TimedEvent : OnTheCalendar {
    TimedEvent() { SetGameTime(GameDate::Of(2026, 3, 4, 12)); }
    static void Start() {  // for somebody who has his first days behind him
        OnTheCalendar::Start();
        Player().beginnerEventData->PassAll();
    }

    // The tables are loaded by the start, so the test's rows join them afterwards, and the calendar comes again.
    void StartWithPicnic(int pause = 0, Cells more = {}) {
        Start();
        for (const char* id : {"2001", "2002"}) {
            Cells cells{{"ID_ID", id}, {"ID_EVENT_PARAM", PICNIC}, {"ID_IS_WORK", "1"}};
            cells.insert(cells.end(), more.begin(), more.end());
            Put(VTableManager::GetEvent(), {cells});
        }
        PutOnCalendar(PICNIC, {2001, 2002}, 1, pause);
        VActivityLogic::InitActivityData();
        picnic = SceneObject::Make("picnic")->Add<PicnicLogic>();
        FetchCalendar();
    }
    static Json AskForCalendar() {
        standin::Request request;
        request.host = "game";
        request.path = "/v2/misc/get_dyn_tables";
        request.time = Clock::Utc().Unix();
        return ParseJson(TextOf(ParseJson(Server().Answer(request).body), "dyn_table_json"));
    }
    static void FetchCalendar() {
        Send(GameEvents::DyncTableGot::Create(AskForCalendar()));
        World::Run(1.1);
    }
    static Ref<PicnicButton> ShowButton() {
        AddTemplate("Buttons/Picnic", R"({Tile, class: PicnicButton, tap: OnClick, sprite: cake}:
- {stack: TimeNode, pin: bottom, out: 14}:
  - {label: TxtTime, style: number3}
- {stack: DownloadNode, pin: bottom, out: 10, hidden}:
  - {Bar, image: DownloadBar, size: [120, 28]}
- {label: AfterLevelAnimationObject, style: number2, pin: top, hidden})");
        auto button = VUIManager::LoadButton("Picnic")->Get<PicnicButton>();
        World::Run(0.1);
        return button;
    }
    static void OfferTournament() {
        Server().settings.calendar->erase("brand_tournament");
        Start();
        Put(VTableManager::GetEvent(), {{{"ID_ID", "2003"},
                                         {"ID_EVENT_PARAM", "brand_tournament"},
                                         {"ID_EVENT_PARAM2", "1"},
                                         {"ID_IS_WORK", "1"}}});
        Put(VTableManager::GetBrandTournament(), {{{"ID_ID", "1"}, {"ID_RANK_ID", "clubs"}}});
        static const standin::Path rank{
            standin::Service::game, "/v2/rank/get_rank_info", standin::Caller::Player, [](standin::Exchange& exchange) {
                const int64_t opened = DateTime::Of(2026, 3, 4, 2).Milliseconds();
                exchange.reply["rank_info"] = {
                    {"open", true}, {"open_time", opened}, {"stop_time", opened + WHOLE_DAY * 1000}};
            }};
        PutOnCalendar("brand_tournament", {2003}, 3);
        FetchCalendar();
    }
    static int DemoRow() {
        auto row = EventNow::Of("battle_pass_double_points").RunningRow();
        return row ? row->Id : -1;
    }

    Ref<PicnicLogic> picnic;
};

struct FirstStart {
    GameDate when;
    int zoneHours;
};
struct AnyFirstStart : TimedEvent, testing::WithParamInterface<FirstStart> {};
}  // namespace

TEST_P(AnyFirstStart, EveryTagRunsAndTurnsAtTheGamesMidnight) {
    Clock::zone = GetParam().zoneHours * 3600;
    SetGameTime(GetParam().when);
    Start();
    for (auto& [tag, line] : Server().settings.calendar->items()) {
        if (line["pause"] != 0 || line.contains("first")) continue;
        EXPECT_EQ(EventNow::Of(tag).State(), VActivityState::Running) << tag;
        EXPECT_EQ(EventNow::Of(tag).uniqueId, GetParam().when.Date().Unix() - 8 * 3600) << tag;
    }
    PassDays(6);
    EXPECT_EQ(DemoRow(), 1001);
    RunOverMidnight();
    EXPECT_EQ(DemoRow(), 1002);
    EXPECT_NEAR(VActivityHelper::GetActivityEndCountdown("battle_pass_double_points"), 7 * WHOLE_DAY, 5);
}
INSTANTIATE_TEST_SUITE_P(TimedEvent, AnyFirstStart,
                         testing::Values(FirstStart{GameDate::Of(2026, 3, 2, 0, 30), 8},
                                         FirstStart{GameDate::Of(2028, 2, 29, 7), 0},
                                         FirstStart{GameDate::Of(2026, 12, 31, 23, 50), -8}));

TEST_F(TimedEvent, TheServersCalendarHasPhasesAndLeavesPeriodsOut) {
    const struct {
        const char* line;
        int day;               // that passed since the first answer
        const char* expected;  // the first two periods: row, first day and end, counted from that answer
    } cases[] = {{R"({"rows":[1,2], "days":7})", 0, "1: 0-7, 2: 7-14"},
                 {R"({"rows":[1,2], "days":7, "first":5})", 0, "2: -2-5, 1: 5-12"},
                 {R"({"rows":[1,2,3], "days":3, "pause":4, "first":6})", 0, "3: -1-2, 1: 6-9"},
                 {R"({"rows":[1,2,3], "days":3, "pause":4, "first":6})", 15, "2: 13-16, 3: 20-23"},
                 {R"({"rows":[1,2,3], "days":3, "pause":4, "first":6})", 16, "3: 20-23, 1: 27-30"},
                 {R"({"rows":[1,2], "days":7, "pause":7, "without":[[0,14],[28,42]]})", 0, "2: 14-21"},
                 {R"({"rows":[1,2], "days":7, "pause":7, "without":[[0,14],[28,42]]})", 21, "2: 42-49, 1: 56-63"},
                 {R"({"rows":[1], "days":7, "without":[[7,8],[20,21]]})", 0, "1: 0-7, 1: 21-28"}};
    const GameDate today = GameDate::Of(2026, 3, 4);
    AskForCalendar();
    for (const auto& one : cases) {
        SetGameTime(today.AddDays(one.day));
        *Server().settings.calendar = {{PICNIC, ParseJson(one.line)}};
        std::string periods;
        const Json calendar = AskForCalendar();
        for (const Json& period : calendar["calendar_client"]) {
            auto dayOf = [&](const char* key) {
                const int date = period[key].get<int>();
                return int((GameDate::Of(date / 10000, date / 100 % 100, date % 100) - today) / WHOLE_DAY);
            };
            if (&period - &calendar["calendar_client"][0] > 1) break;
            periods += Format("{0}{1}: {2}-{3}", periods.empty() ? "" : ", ", period["event"].get<int>(),
                              dayOf("start"), dayOf("end"));
        }
        EXPECT_EQ(periods, one.expected) << one.line << " on day " << one.day;
    }
}

TEST_F(TimedEvent, ALineWithAnImpossibleDateKeepsNoOtherEventFromThePlayer) {
    StartWithPicnic();
    auto calendar = VGameRuntime::GetLogic<VCalenderLogic>();
    const int lines = calendar->Events().Count();
    Json tables = AskForCalendar();
    const Json impossible{{"event", 2001}, {"start", 20270231}, {"end", 20270301}, {"type", 0}};
    tables["calendar_client"].insert(tables["calendar_client"].begin(), impossible);
    Send(GameEvents::DyncTableGot::Create(tables));
    EXPECT_EQ(calendar->Events().Count(), lines);
    EXPECT_TRUE(Log::Has("20270231"));
}

TEST_F(TimedEvent, EachPeriodOpensAndClosesOnce) {
    StartWithPicnic();
    EXPECT_TRUE(VEventHelper::IsEventRunning(2001));
    RunOverMidnight();
    RunOverMidnight();
    EXPECT_EQ(picnic->data.history, "+2001 -2001 +2002 -2002 +2001 ");
    EXPECT_EQ(picnic->data.UniqueId(), VActivityHelper::TimeStampOf(GameDate::Of(2026, 3, 6)));
    EXPECT_TRUE(VEventHelper::IsEventRunning(PICNIC));
}

TEST_F(TimedEvent, ItsPeriodIsInTheSaveAndAStateOfAnotherVersionIsClosed) {
    StartWithPicnic();
    ASSERT_EQ(picnic->data.State(), EventState::Open);
    PicnicData loaded;
    loaded.FromJsonString(picnic->data.ToJsonString());
    EXPECT_EQ(loaded.State(), EventState::Open);
    EXPECT_EQ(loaded.UniqueId(), picnic->data.UniqueId());
    loaded.FromJsonString(R"({"_eventState":"Paused"})");
    EXPECT_EQ(loaded.State(), EventState::Close);
}

TEST_F(TimedEvent, APeriodTurnsWhileTheGameIsClosed) {
    EarlierRun([] {
        Start();
        World::Run(2);
    });
    Skip(8 * WHOLE_DAY);
    Start();
    EXPECT_EQ(DemoRow(), 1002);
    EXPECT_EQ(Player().calenderData->GetRunningEvent(1002)->dateStartTime, GameDate::Of(2026, 3, 11));
    EXPECT_FALSE(Player().calenderData->GetRunningEvent(1001));
}

TEST_F(TimedEvent, OfflineASavedPeriodRunsToItsEnd) {
    EarlierRun([] {
        Start();
        World::Run(2);
    });
    Skip(6 * WHOLE_DAY);
    SwitchServer(false);
    Start();
    World::Run(1.1);
    EXPECT_EQ(VActivityHelper::GetActivityStateForId(1001), VActivityState::LocalRunning);
    EXPECT_NEAR(VActivityHelper::GetActivityIdEndCountdown(1001), WHOLE_DAY / 2, 120);
    RunOverMidnight();
    EXPECT_EQ(DemoRow(), -1);
}

TEST_F(TimedEvent, ItIsAnnouncedInItsPause) {
    StartWithPicnic(2, {{"ID_PRE_NOTICE_HOURS", "24"},
                        {"ID_ICON_PRE_NOTICE", "cake"},
                        {"ID_BANNER_PRE_NOTICE", "cake"},
                        {"ID_DESC_PRE_NOTICE", "TID_CHEST_4"}});
    AddTemplate("Buttons/Picnic",
                std::string("{like: Buttons/Button-tournament-preview, activityTag: ") + PICNIC + "}");
    auto button = VUIManager::LoadButton("Picnic");
    button->position = {-800, 0};
    PassDays(1);
    EXPECT_EQ(picnic->data.State(), EventState::Close);
    EXPECT_FALSE(button->ActiveItself());
    PassDays(1);
    EXPECT_EQ(picnic->data.State(), EventState::Notice);
    EXPECT_EQ(picnic->data.EventId(), 2002);
    EXPECT_TRUE(button->ActiveItself());
    button->Call("OnClickEventPreDetail");
    World::Run(1);
    EXPECT_TRUE(IsShown("11小时后开始"));
    Shot("event_notice");
    RunOverMidnight();
    EXPECT_EQ(picnic->data.history, "+2001 -2001 +2002 ");
    EXPECT_FALSE(button->ActiveItself());
}

TEST_F(TimedEvent, ItWaitsForItsBundleAndItsButtonShowsTheDownload) {
    Bundles::Set(PICNIC, VResourceStatus::DownloadWait);
    StartWithPicnic(0, {{"ID_OTA_BUNDLE", PICNIC}});
    auto button = ShowButton();
    EXPECT_EQ(picnic->data.State(), EventState::Wait);
    button->OnClick();
    EXPECT_EQ(button->clicks, 0);
    EXPECT_TRUE(button->object->FindBelow("DownloadNode")->ActiveItself());
    Bundles::Report(PICNIC, VTaskStatus::Doing, 0.6f);
    EXPECT_FLOAT_EQ(button->object->FindBelow<Image>("DownloadBar")->fill, 0.6f);
    Shot("event_download");

    Bundles::Set(PICNIC, VResourceStatus::BundleReady);
    World::Run(1.1);
    EXPECT_EQ(picnic->data.State(), EventState::Open);
    EXPECT_EQ(button->object->FindBelow<Text>("TxtTime")->text, "11小时");
    EXPECT_EQ(button->clicks, 1);  // the first click has waited
}

TEST_F(TimedEvent, TheHomeWaitsWhileTheButtonShowsTheLastLevelsScore) {
    StartWithPicnic();
    auto button = ShowButton();
    auto score = button->object->FindBelow("AfterLevelAnimationObject");
    auto waits = std::make_shared<int>();
    auto comeHome = [waits] {
        Send(PopDialogEvents::AfterLevelAnimation::Create(loose([waits] { ++*waits; }), loose([waits] { --*waits; })));
    };
    comeHome();
    EXPECT_EQ(*waits, 0);
    button->hasScored = true;
    comeHome();
    EXPECT_EQ(*waits, 1);
    EXPECT_TRUE(score->ActiveItself());
    World::Run(0.4);
    EXPECT_EQ(*waits, 0);
    EXPECT_FALSE(score->ActiveItself());

    comeHome();
    button->object->SetActive(false);
    EXPECT_EQ(*waits, 0);
    World::Run(0.4);
    EXPECT_EQ(*waits, 0);
}

TEST_F(TimedEvent, EachPeriodWaitsForItsStory) {
    StartWithPicnic();
    Put(VTableManager::GetStory(),
        {{{"ID_ID", "picnic_begins"}, {"ID_TRIGGER", "30"}, {"ID_TRIGGER_PARA", "2002"}, {"ID_TRIGGER_2PARA", "1"}}});
    VGameTableTools::Reset();
    auto untold = [] {  // the demo's events have some too
        return Where(VActivityHelper::GetUntriggeredStoryForRunningActivity(1),
                     [](auto story) { return story->Id == "picnic_begins"; });
    };
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(picnic->data.State(), EventState::Open);
        RunOverMidnight();
        EXPECT_EQ(picnic->data.State(), EventState::Wait);
        const auto due = untold();
        ASSERT_EQ(due.Count(), 1);
        Player().SetStoryPassed(due[0]->Id, 0, false);
        Send(GameEvents::ActivityStoryTriggerEventEnd::Create(due[0]->Id));
        EXPECT_EQ(picnic->data.State(), EventState::Open);
        EXPECT_TRUE(untold().empty());
        RunOverMidnight();
    }
}

TEST_F(TimedEvent, WhatThisClientLacksGivesItsDaysToTheDefaultEvent) {
    StartWithPicnic();
    Player().calenderData->DebugClean();
    Put(VTableManager::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_DEFAULT_EVENT_ID_1", "2001"}}});
    *Server().settings.calendar = {{"of a newer client", {{"rows", {9999}}, {"days", 7}, {"type", 1}}},
                                   {"without a timeline", {{"rows", {9998}}, {"days", 7}}}};
    Send<GameEvents::AnotherPlayer>();
    FetchCalendar();
    EXPECT_TRUE(Player().calenderData->IsEventRunning(2001, false));
    List<int> starts;
    for (auto& definition : VGameRuntime::GetLogic<VCalenderLogic>()->Events()) {
        EXPECT_EQ(definition->eventId, 2001);
        starts.push_back(definition->start());
    }
    EXPECT_EQ(starts, (List<int>{20260304, 20260318, 20260401}));  // never twice in a row
}

TEST_F(TimedEvent, ALockedOneOpensWithItsLevel) {
    StartWithPicnic(0, {{"ID_LEVEL", "2"}});
    EXPECT_EQ(picnic->data.history, "");
    Player().SetLevel(2);
    World::Run(0.1);
    EXPECT_EQ(picnic->data.history, "+2001 ");
}

TEST_F(TimedEvent, ATournamentBeginsWithTheServersTimesInAnyZone) {
    Clock::zone = 0;
    OfferTournament();
    EXPECT_FALSE(Player().calenderData->IsEventRunning("brand_tournament"));
    VGameRuntime::GetLogic<VCalenderLogic>()->CheckRequestRank();
    World::Run(0.5);
    EXPECT_EQ(Player().calenderData->GetRunningEvent(2003)->dateEndTime, GameDate::Of(2026, 3, 5, 10));
}

TEST_F(TimedEvent, ATournamentWhoseTimesDidNotComeIsAskedForWhenHeComesHome) {
    OfferTournament();
    Network().isDown = true;
    VGameRuntime::GetLogic<VCalenderLogic>()->CheckRequestRank();
    World::Run(0.5);
    Network().isDown = false;
    Send<GameEvents::GameToHome>();
    World::Run(0.5);
    EXPECT_TRUE(Player().calenderData->IsEventRunning("brand_tournament"));
}

TEST_F(TimedEvent, TheClubsTreasureBeginsOnceItsServerHasOpenedIt) {
    Start();
    Put(VTableManager::GetEvent(),
        {{{"ID_ID", "2004"}, {"ID_EVENT_PARAM", "brand_treasure_chest"}, {"ID_IS_WORK", "1"}}});
    static bool isOpen = false;
    static const standin::Path activities{standin::Service::game, "/v2/guild/activity/get_infos",
                                          standin::Caller::Player, [](standin::Exchange& exchange) {
                                              const double opened = DateTime::Of(2026, 3, 4, 2).Unix();
                                              exchange.reply["info"] = {{{"id", 2004},
                                                                         {"open", isOpen},
                                                                         {"period", "the 7th"},
                                                                         {"start_time", int64_t(opened)},
                                                                         {"stop_time", int64_t(opened) + WHOLE_DAY}}};
                                          }};
    PutOnCalendar("brand_treasure_chest", {2004}, 3);
    FetchCalendar();
    auto ask = [] {
        VGameRuntime::GetLogic<VCalenderLogic>()->CheckRequestRank();
        World::Run(0.5);
        return Player().calenderData->GetRunningEvent(2004);
    };
    EXPECT_FALSE(ask());
    isOpen = true;
    auto period = ask();
    ASSERT_TRUE(period);
    EXPECT_EQ(period->dateEndTime, GameDate::Of(2026, 3, 5, 10));
    EXPECT_EQ(period->period, "the 7th");
}

TEST_F(TimedEvent, RowsOfEachTypeRunOnDatesOfTheirOwn) {
    using enum VActivityState;
    Start();
    auto row = [](const char* id, const char* type, const char* startDay, const char* endDay) {
        Put(VTableManager::GetEvent(), {{{"ID_ID", id},
                                         {"ID_IS_WORK", "1"},
                                         {"ID_EVENT_TYPE", type},
                                         {"ID_START_YEAR", "2026"},
                                         {"ID_START_MONTH", "4"},
                                         {"ID_START_DAY", startDay},
                                         {"ID_END_YEAR", "2026"},
                                         {"ID_END_MONTH", "4"},
                                         {"ID_END_DAY", endDay}}});
    };
    row("1", "1", "10", "17");
    row("2", "2", "1", "6");
    row("3", "2", "6", "2");
    row("4", "3", "20", "31");
    row("5", "4", "10", "17");
    const struct {
        int id, day, hour;  // in April, whose 6th is a Monday
        VActivityState state;
        int hoursLeft;
    } cases[] = {{2, 6, 3, NotYetCome, 0},  {2, 6, 9, Running, 111}, {3, 6, 9, Running, 15},  {3, 8, 9, NotYetCome, 0},
                 {1, 9, 23, NotYetCome, 0}, {1, 16, 23, Running, 1}, {5, 16, 23, Running, 1}, {1, 17, 1, Expired, 0},
                 {5, 17, 1, NotYetCome, 0}, {4, 29, 12, Running, 12}};
    for (auto& one : cases) {
        Skip(GameDate::Of(2026, 4, one.day, one.hour) - GameDate::Now());
        VActivityLogic::InitActivityData();
        EXPECT_EQ(VActivityHelper::GetActivityStateForId(one.id), one.state) << one.id << " on " << one.day;
        EXPECT_EQ(VActivityHelper::GetActivityIdEndCountdown(one.id), one.hoursLeft * 3600)
            << one.id << " on " << one.day;
    }
}

TEST_F(TimedEvent, ABeginnersPeriodKeepsItsIdInTheHourBeforeItsStart) {
    SetGameTime(GameDate::Of(2026, 3, 4, 0, 10));
    Start();
    Put(VTableManager::GetEvent(),
        {{{"ID_ID", "7"}, {"ID_EVENT_PARAM", PICNIC}, {"ID_IS_WORK", "1"}, {"ID_EVENT_TYPE", "5"}}});
    Player().calenderData->RunBeginnerEvent(7, 3 * WHOLE_DAY);
    VActivityLogic::InitActivityData();
    EXPECT_EQ(EventNow::Of(PICNIC).uniqueId, VActivityHelper::TimeStampOf(GameDate::Of(2026, 3, 4, 1)));
}

TEST_F(TimedEvent, ASilencedPeriodIsSavedAsSuch) {
    VCalenderData calendar;
    calendar.FromJsonString(
        R"({"_runningCalenderEvents":[{"event":5,"start":20260301,"end":20260308,"stableEnd":9},{"event":6}]})");
    calendar.AddSilentEvent(5);
    EXPECT_FALSE(calendar.IsEventRunning(5, false));
    EXPECT_EQ(
        PrintJson(ToJson(calendar)["_runningCalenderEvents"]),
        R"([{"event":5,"type":0,"start":20260301,"end":20260308,"stableEnd":9,"silent":true,"startHour":0,"endHour":0,"period":""}])");
    EXPECT_EQ(PrintJson(ToJson(calendar)["_silentEvents"]), R"(["5"])");
}
