#include "game/activities/EventNow.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VActivityLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VLogicBase.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/activities/beginner/RunBeginnerEvent.h"
#include "tests/game/home/Homes.h"
#include "tests/game/resources/Bundles.h"
#include "tools/bundles/PackedContent.h"

namespace {
constexpr int WEEK = 7, DAY_SECONDS = 86400;
constexpr const char *PLAIN = "battle_pass_double_points", *WITH_BUNDLE = "battle_pass";

// A feature with rules of its own, whose record outlives the run.
class Picnic : public VLogicBase {
public:
    void Follow(const EventNow& now) {
        switch (now.StepFrom(Get("isOpen") == 1, Get("id"))) {
            case PeriodStep::None: return;
            case PeriodStep::OpenNew:
                Set("id", now.uniqueId);
                Set("points", 0);
                [[fallthrough]];
            case PeriodStep::Reopen: Set("isOpen", 1); break;
            case PeriodStep::Close: Set("isOpen", 0); break;
        }
        steps += Get("isOpen") == 1 ? "+" : "-";
    }
    int Get(const char* key) const { return Preferences.GetInt(tag + key); }
    void Set(const char* key, int value) {
        Preferences.SetInt(tag + key, value);
        Preferences.Save();
    }
    std::string Told() const { return Format("{0} {1}", Get("isOpen") == 1 ? "open" : "closed", Get("points")); }

    std::string tag;
    std::string steps;  // in this run
};

struct EventsWithRulesOfTheirOwn : OnTheCalendar {
    EventsWithRulesOfTheirOwn() {
        SetGameTime(GameDate::Of(2026, 3, 4, 12));
        PutOnCalendar(PLAIN, {1001, 1002}, WEEK);
        PutOnCalendar(WITH_BUNDLE, {1011, 1012}, WEEK);
        EarlierRun([] {
            OnTheCalendar::Start();
            ReachLevel(20);
            PassTheOpening();
            World::Run(5);
        });
        EarlierRun([] {
            StartAndWait();
            EXPECT_EQ(Told(), "open 0, open 0");
            Play();
        });
    }
    static void Start() {
        Launch();
        for (auto* picnic : {&plain, &withBundle}) {
            const char* tag = picnic == &plain ? PLAIN : WITH_BUNDLE;
            *picnic = SceneObject::Make(tag)->Add<Picnic>();
            (*picnic)->tag = tag;
            FollowEvent(picnic->get(), tag, [picnic](const EventNow& now) { (*picnic)->Follow(now); });
        }
        AwaitLogin();
        World::Run(3);
    }
    static void StartAndWait() {
        Start();
        World::Run(40);
    }
    static void Play() {
        for (auto& picnic : {plain, withBundle}) picnic->Set("points", picnic->Get("points") + 5);
    }
    static std::string Told() { return plain->Told() + ", " + withBundle->Told(); }
    // What was done to the two records since the last call: "+" opened, "-" closed.
    static std::string Steps() { return std::exchange(plain->steps, "") + ", " + std::exchange(withBundle->steps, ""); }
    void ExpectAfterStart(const std::string& told, const std::string& steps, const char* when) {
        EarlierRun([&] {
            StartAndWait();
            EXPECT_EQ(Told(), told) << when;
            EXPECT_EQ(Steps(), steps) << when;
        });
    }
    static inline Ref<Picnic> plain, withBundle;
};
}  // namespace

TEST_F(EventsWithRulesOfTheirOwn, AStartInTheMiddleOfAPeriodChangesNothing) {
    ExpectAfterStart("open 5, open 5", ", ", "online");
    SwitchServer(false);
    ExpectAfterStart("open 5, open 5", ", ", "offline");
    Skip(3 * DAY_SECONDS);
    ExpectAfterStart("open 5, open 5", ", ", "three days later, offline");
    SwitchServer(true);
    ExpectAfterStart("open 5, open 5", ", ", "online again");
}

TEST_F(EventsWithRulesOfTheirOwn, APeriodThatEndsOfflineClosesOnceAndTheNextBeginsOnline) {
    SwitchServer(false);
    Skip(WEEK * DAY_SECONDS);
    ExpectAfterStart("closed 5, closed 5", "-, -", "offline");
    ExpectAfterStart("closed 5, closed 5", ", ", "offline once more");
    SwitchServer(true);
    ExpectAfterStart("open 0, open 0", "+, +", "online");
    ExpectAfterStart("open 0, open 0", ", ", "online once more");
}

TEST_F(EventsWithRulesOfTheirOwn, TheNextPeriodBeginsOnceWhetherTheGameRunsOrNot) {
    EarlierRun([] {
        StartAndWait();
        PassDays(WEEK - 1);
        EXPECT_EQ(Steps(), ", ");
        RunOverMidnight();
        EXPECT_EQ(Told(), "open 0, open 0");
        Play();
    });
    ExpectAfterStart("open 5, open 5", ", ", "after the turn");
    Skip(2 * WEEK * DAY_SECONDS);
    ExpectAfterStart("open 0, open 0", "-+, -+", "two periods later");
}

TEST_F(EventsWithRulesOfTheirOwn, ATurnAtMidnightIsOneStepAtAnyMomentOfTheSecond) {
    for (double moment : {0.0, 0.25, 0.5, 0.75})
        EarlierRun([moment] {
            StartAndWait();
            World::Run(moment);
            PassDays(WEEK - 1);
            RunOverMidnight();
            EXPECT_EQ(Steps(), "+, +") << moment;
        });
}

TEST_F(EventsWithRulesOfTheirOwn, AnIdleRowSaysNothing) {
    StartAndWait();
    for (int id : {1001, 1002, 1011, 1012})
        Send(GameEvents::ActivityStateUpdated::Create(id < 1010 ? PLAIN : WITH_BUNDLE,
                                                      VActivityHelper::GetActivityStateForId(id), id, -1));
    EXPECT_EQ(Told(), "open 5, open 5");
    EXPECT_EQ(Steps(), ", ");
}

TEST_F(EventsWithRulesOfTheirOwn, WithoutItsBundleOneIsClosedAndComesBackAsItWas) {
    StartAndWait();
    Bundles::Set("battle_pass", VResourceStatus::DownloadWait);
    VActivityLogic::InitActivityData();
    EXPECT_EQ(Told(), "open 5, closed 5");
    EXPECT_FALSE(EventNow::Of(WITH_BUNDLE).HasEnded(withBundle->Get("id")));
    Bundles::Set("battle_pass", VResourceStatus::BundleReady);
    World::Run(2);
    EXPECT_EQ(Told(), "open 5, open 5");
}

TEST_F(EventsWithRulesOfTheirOwn, OneThatWasClosedInItsMiddleComesBackWithoutTheServerToo) {
    EarlierRun([] {
        StartAndWait();
        Bundles::Set("battle_pass", VResourceStatus::DownloadWait);
        VActivityLogic::InitActivityData();
        EXPECT_EQ(Told(), "open 5, closed 5");
    });
    SwitchServer(false);
    ExpectAfterStart("open 5, open 5", ", +", "offline");
}

TEST_F(EventsWithRulesOfTheirOwn, ABundleThatWasDownloadedIsNotMissingAtTheNextStart) {
    PackedContent content(431, *Files::Read("content/ota/list"));
    content.Add("battle_pass", {{"Event/battle_pass/News.yaml", "{Dialog}"}});
    Server().mirrors.Publish(431, content.Files());
    EarlierRun([] { StartAndWait(); });
    ExpectAfterStart("open 5, open 5", ", ", "online");
    SwitchServer(false);
    ExpectAfterStart("open 5, open 5", ", ", "offline");
}

TEST_F(EventsWithRulesOfTheirOwn, ASaveFromAnotherPhoneIsNotJudgedByWhatRanHereBefore) {
    const std::string file = Files::DataFolder() + "/save";
    EarlierRun([&] {
        Start();
        Files::Write(file, Player().ToJsonString());
        Files::Write(file + ".id", std::to_string(plain->Get("id")));
    });
    const std::string save = *Files::Read(file);
    const int id = std::stoi(*Files::Read(file + ".id"));
    UseDevice("new");
    SwitchServer(false);
    Start();
    Steps();
    Player().Load(ParseJson(save));
    plain->Set("id", id);
    plain->Set("isOpen", 1);
    VGameRuntime::SetLoggedIn(true);
    Send<GameEvents::LoginFinished>();
    World::Run(3);
    EXPECT_EQ(plain->Told(), "open 0");
    EXPECT_EQ(plain->steps, "");
}

TEST_F(EventsWithRulesOfTheirOwn, ALoginThatComesLateBringsTheCalendarToo) {
    SwitchServer(false);
    Skip(WEEK * DAY_SECONDS);
    Start();
    EXPECT_EQ(Steps(), "-, -");
    SwitchServer(true);
    World::Run(100);
    EXPECT_TRUE(VGameRuntime::HasLoggedIn());
    EXPECT_EQ(Steps(), "+, +");
}

TEST_F(EventsWithRulesOfTheirOwn, TheNextOnesAnnouncementDoesNotHideTheOneThatRuns) {
    Start();
    for (const char* id : {"1001", "1002"})
        Put(VTableManager::GetEvent(), {{{"ID_ID", id},
                                         {"ID_EVENT_PARAM", PLAIN},
                                         {"ID_IS_WORK", "1"},
                                         {"ID_BEGINNER_COEXIST", "1"},
                                         {"ID_PRE_NOTICE_HOURS", "24"}}});
    VActivityLogic::InitActivityData();
    PassDays(WEEK - 1);
    EXPECT_EQ(VActivityHelper::GetActivityStateForId(1002), VActivityState::PreNotice);
    const EventNow now = EventNow::Of(PLAIN);
    EXPECT_TRUE(now.runs && now.row->Id == 1001);
    EXPECT_EQ(now.State(), VActivityState::Running);
}

TEST_F(EventsWithRulesOfTheirOwn, AWeeklyRowKeepsItsIdOverTheWeeksEnd) {
    Start();
    Put(VTableManager::GetEvent(), {{{"ID_ID", "2001"},
                                     {"ID_EVENT_PARAM", "weekend"},
                                     {"ID_IS_WORK", "1"},
                                     {"ID_EVENT_TYPE", "2"},
                                     {"ID_START_DAY", "6"},
                                     {"ID_END_DAY", "2"}}});
    VActivityLogic::InitActivityData();
    std::string days;
    int id = 0;
    for (int day = 0; day < 14; ++day) {
        const EventNow now = EventNow::Of("weekend");
        days += !now.runs ? "." : now.uniqueId == id ? "=" : "N";
        id = now.uniqueId;
        PassDays(1);
    }
    EXPECT_EQ(days, "...N==....N==.") << "from a Wednesday on";
}

TEST_F(EventsWithRulesOfTheirOwn, ABeginnerEventGoesBeforeTheCalendar) {
    Start();
    Put(VTableManager::GetBeginnerEvent(),
        {{{"ID_ID", "3"}, {"ID_EVENT_PARAM", PLAIN}, {"ID_EVENT_PARAM_2", "newer"}}});
    RunBeginnerEvent(3);
    const EventNow now = EventNow::Of(PLAIN);
    EXPECT_TRUE(now.runs && !now.row);
    EXPECT_EQ(now.parameter, "newer");
    EXPECT_EQ(EventNow::Of(WITH_BUNDLE).beginnerEventId, 0);
}

TEST(PeriodSteps, FollowFromTheRecordAndTheEvent) {
    using enum PeriodStep;
    using enum EventBundle;
    constexpr int BEFORE = 100, THIS = 200;
    struct {
        const char* what;
        bool isKnown, runs, isOnline, isUnlocked;
        EventBundle bundle;
        PeriodStep closedBefore, closedThis, openBefore, openThis;
    } cases[] = {
        {"the game starts", false, false, false, false, Awaited, None, None, None, None},
        {"it does not run", true, false, true, false, Awaited, None, None, Close, Close},
        {"it runs", true, true, true, true, Ready, OpenNew, Reopen, OpenNew, None},
        {"without the server", true, true, false, true, Ready, None, Reopen, Close, None},
        {"locked", true, true, true, false, Ready, None, None, Close, None},
        {"its bundle is not loaded yet", true, true, true, true, Awaited, None, None, None, None},
        {"its bundle is missing", true, true, true, true, Missing, None, None, Close, Close},
    };
    for (auto& one : cases) {
        EventNow now;
        now.isKnown = one.isKnown;
        now.runs = one.runs;
        now.isOnline = one.isOnline;
        now.isUnlocked = one.isUnlocked;
        now.bundle = one.bundle;
        now.uniqueId = one.runs ? THIS : 0;
        EXPECT_EQ(now.StepFrom(false, BEFORE), one.closedBefore) << one.what;
        EXPECT_EQ(now.StepFrom(false, THIS), one.closedThis) << one.what;
        EXPECT_EQ(now.StepFrom(true, BEFORE), one.openBefore) << one.what;
        EXPECT_EQ(now.StepFrom(true, THIS), one.openThis) << one.what;
    }
}
