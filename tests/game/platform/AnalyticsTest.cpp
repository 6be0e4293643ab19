/*
 * Drives game analytics from the moment an event is logged to the record that leaves the phone.
 * VTrackingManager hands an event to its registered providers. The in-house one numbers the
 * records, keeps them in a cache with a file on disk and uploads them in batches, while others
 * pass them to native code or write them to a log file. The tests let game time run with
 * World::Run and then look at what arrived, what is on disk or what the device was asked. Reading
 * the device's calls or the reports also empties them, so each check sees only what came since the
 * one before.
 */
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/certification/CertificationMessages.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/analytics/VAttribution.h"
#include "game/platform/analytics/VBiExLogic.h"
#include "game/platform/analytics/VFunnelLogic.h"
#include "game/platform/analytics/VTrackingProviderInHouse.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/platform/analytics/VTrackingProviderLog.h"
#include "game/runtime/VGameConfig.h"
#include "game/shop/purchase/VIAP.h"
#include "game/story/VIntroGroup.h"
#include "game/tables/queries/Search.h"
#include "tests/RealGame.h"
#include "tests/game/playerdata/LivePlayer.h"

using namespace GameEvents;

// Lists the keys in the order in which the record holds them. That order is not sorted, so the
// tests that compare this text also pin down the order of the fields.
static std::string keysOf(const Json& record) {
    List<std::string> keys;
    for (auto& [key, value] : record.items()) keys.push_back(key);
    return Join(keys, " ");
}

// ---- the upload ----

struct AnalyticsUpload : RealGame {
    // The hook looks at requests that have their answer already and takes in only uploads answered
    // with 200. A batch of ten adds one 10 to batchSizes and ten records to arrived, so a try that
    // failed leaves no trace in either.
    AnalyticsUpload() {
        Network().tamper = [this](WebRequest& request) {
            if (!request.url.ends_with("/home") || request.status != 200) return;
            const Json batch = ParseJson(request.body);
            batchSizes.push_back(static_cast<int>(batch.size()));
            for (auto& record : batch) arrived.push_back(record);
        };
    }
    static void Open() { VTrackingManager::RegisterProvider<VTrackingProviderInHouse>(); }
    static void Note(int from, int to) {
        for (int n = from; n <= to; ++n)
            VTrackingManager::LogEvent(VTrackingArgs("note", VTrackingArgTypes::Empty).Add("n", n));
    }
    // Both the caller's own n and the cache's seqId must run from 1 to count, which shows up a
    // lost, doubled or swapped record. The count is asserted first because the loop indexes
    // arrived.
    void ExpectArrivedInOrder(int count) {
        ASSERT_EQ(arrived.Count(), count);
        for (int n = 1; n <= count; ++n) {
            EXPECT_EQ(IntOf(arrived[n - 1], "n"), n);
            EXPECT_EQ(IntOf(arrived[n - 1], "seqId"), n);
        }
    }
    List<Json> arrived;
    List<int> batchSizes;
};

// The first run logs 23 notes while the server is off. The second adds two, and all 25 go up as
// 10, 10 and 5 with seqId running on across the restart.
TEST_F(AnalyticsUpload, RecordsSurviveAKillAndGoUpInOrder) {
    EarlierRun([] {
        SwitchServer(false);
        Open();
        Note(1, 23);
        // The cache file is written at most every ten seconds, so 13 seconds leave time for a
        // write that holds all 23 notes.
        World::Run(13);
    });
    Open();
    Note(24, 25);
    World::Run(9);
    ExpectArrivedInOrder(25);
    EXPECT_EQ(batchSizes, (List<int>{10, 10, 5}));
    // The number at the end of logId counts within one run: the 23rd record ends in _23, while the
    // 24th, the first of the new run, ends in _1 again. The part before the number therefore has
    // to differ between runs, or the first records of both would share an id.
    EXPECT_TRUE(TextOf(arrived[22], "logId").ends_with("_23"));
    EXPECT_TRUE(TextOf(arrived[23], "logId").ends_with("_1"));
    EXPECT_NE(TextOf(arrived[0], "logId"), TextOf(arrived[23], "logId"));
}

// Notes 5 to 7 are logged while the batch with 1 to 4 waits for its answer. Sizes of 4 and 3 show
// that confirming the first batch removes just what was in it, and that the later notes neither
// join it nor get lost.
TEST_F(AnalyticsUpload, WhatComesWhileABatchIsUnderWayStays) {
    bool isHeld = true;
    Network().holds = [&](auto&) { return isHeld; };
    Open();
    Note(1, 4);
    World::Run(3);
    Note(5, 7);
    World::Run(4);
    isHeld = false;
    World::Run(4);
    ExpectArrivedInOrder(7);
    EXPECT_EQ(batchSizes, (List<int>{4, 3}));
}

// A text that reads as a number, a truth value or an object goes up as that value, and other texts
// stay quoted. The edge cases stay texts: 007 would lose its zeros as a number, 24 digits would
// lose precision, and 1234e5 and null are kept as written.
TEST_F(AnalyticsUpload, ValuesGoUpAsWhatTheyRead) {
    const std::pair<Json, const char*> cases[] = {{"112", "112"},
                                                  {"1.5", "1.5"},
                                                  {"True", "true"},
                                                  {false, "false"},
                                                  {"abc", R"("abc")"},
                                                  {"", R"("")"},
                                                  {"null", R"("null")"},
                                                  {"007", R"("007")"},
                                                  {R"("7")", R"("7")"},
                                                  {R"({"a":1})", R"({"a":1})"},
                                                  {"1234e5", R"("1234e5")"},
                                                  {"123456789012345678901234", R"("123456789012345678901234")"}};
    Open();
    for (auto& [value, sent] : cases)
        VTrackingManager::LogEvent(
            VTrackingArgs("note", VTrackingArgTypes::Empty).Set("logId", "x").Set("v", value).Set("none", nullptr));
    // An event without a name is not sent, so the count below equals the number of cases.
    VTrackingManager::LogEvent(VTrackingArgs("", VTrackingArgTypes::Basic));
    World::Run(5);
    ASSERT_EQ(arrived.size(), std::size(cases));
    for (size_t i = 0; i < arrived.size(); ++i) EXPECT_EQ(PrintJson(arrived[i]["v"]), cases[i].second);
    // The argument "none" is missing here because a null value is left out of the record.
    EXPECT_EQ(keysOf(arrived[0]), "v type logId seqId");
}

// Collects everything private that passes through a session, meaning the SMS code, the name, the
// identity number and each session token the server hands out. At the end none of it may stand in
// the log or in an uploaded record.
TEST_F(AnalyticsUpload, NoSecretIsLoggedOrUploaded) {
    const std::string smsCode = "770351", name = "Wang Xiaoming", identity = "110101199003070011";
    Server().settings.smsCode = smsCode;
    Set<std::string> secrets{smsCode, name, identity};
    // The initialiser of collect copies the fixture's hook before the assignment replaces it.
    // Calling it at the end keeps arrived filled.
    Network().tamper = [&, collect = Network().tamper](WebRequest& request) {
        const std::string token = TextOf(ParseJson(request.answer), "session_token");
        // An empty text is found in every string, so adding one would make the checks below fail
        // for each record.
        if (!token.empty()) secrets.Add(token);
        collect(request);
    };
    Start();
    int answers = 0;
    auto answered = loose([&](auto&&...) { ++answers; });
    VGameNetwork::Instance()->BindSocialUserSMS(Player().GetUserId(), "13800000000", smsCode, answered);
    VGameNetwork::CertCheck({name, identity}, answered);
    // The identity number sits in a JSON text inside the broken profile, so the error report made
    // from it is one more way for it to get out.
    Send(UserProfileExceptionGot::Create(true, R"({"_level":3,"_certificationData":{"_data":")" + identity + R"("}})"));
    // The checks for absence mean something only after the work is done, so this waits until an
    // upload has succeeded and both calls have been answered.
    ASSERT_TRUE(RunUntil([&] { return !arrived.empty() && Log::Has("sending ok") && answers == 2; }));
    auto has = [&](const char* type) {
        return std::ranges::any_of(arrived, [&](auto& record) { return TextOf(record, "type") == type; });
    };
    ASSERT_TRUE(RunUntil([&] { return has("profile_err"); }));

    for (const char* type : {"app_launch", "funnel", "login", "game_start"}) EXPECT_TRUE(has(type)) << type;
    // Three secrets are known from the start. A fourth proves that at least one token was caught,
    // without which the search for tokens would pass unnoticed.
    ASSERT_GT(secrets.Count(), 3) << "no token was seen";
    for (auto& secret : secrets) {
        EXPECT_FALSE(Log::Has(secret)) << secret;
        for (auto& record : arrived) EXPECT_EQ(PrintJson(record).find(secret), std::string::npos) << record;
    }
}

// ---- the cache ----

struct AnalyticsCache : Game {
    // Loads the file into a second cache object, so the number returned is the one last written,
    // not the one that cache holds in memory.
    int64_t OnDisk() {
        VTrackingBiCache other(path, true);
        other.Load();
        return other.seqId();
    }
    // Has to stay above cache: members are initialised in the order of declaration, and cache is
    // built from this path.
    std::string path = dataFolder + "/kept/cache";
    VTrackingBiCache cache{path, true};
};

// The first record is written at once. The second comes at 3 seconds and stays in memory until the
// check at 10.5 seconds. At 21.5 seconds the interval is over again but nothing is new, so the
// count of writes stays at two.
TEST_F(AnalyticsCache, TheFileIsWrittenAtMostEveryTenSeconds) {
    cache.CacheRecord({{"type", "first"}});
    EXPECT_EQ(OnDisk(), 1);
    // With true as its second argument the cache does not leave its records readable in the file.
    EXPECT_EQ(Files::Read(path)->find("first"), std::string::npos);
    World::Run(3);
    cache.CacheRecord(Json::object());
    EXPECT_EQ(OnDisk(), 1);
    World::Run(7.5);
    cache.CheckAndFlush();
    EXPECT_EQ(OnDisk(), 2);
    World::Run(11);
    cache.CheckAndFlush();
    EXPECT_EQ(Log::Count("flush cache to disk"), 2);
}

// A plain file stands where the folder should be, so the first write fails. No record is added
// afterwards, so the later write happens only because the cache still knows that it has something
// unsaved.
TEST_F(AnalyticsCache, AFailedWriteIsMadeUpFor) {
    Files::Write(dataFolder + "/kept", "in the folder's way");
    cache.CacheRecord(Json::object());
    EXPECT_TRUE(Logged("cannot write"));
    Files::Delete(dataFolder + "/kept");
    World::Run(11);
    cache.CheckAndFlush();
    EXPECT_EQ(OnDisk(), 1);
}

TEST_F(AnalyticsCache, AFullOneDropsWhatComesUntilThereIsRoom) {
    for (int i = 0; i < 600; ++i) cache.CacheRecord(Json::object());
    // Of 600 records 501 are taken. The dropped ones use up no number, so the next one accepted
    // below gets 502 and the sequence has no gap.
    EXPECT_EQ(cache.seqId(), 501);
    cache.ConfirmSend(10);
    // The argument is the last seqId confirmed, not a number of records. Repeating it removes
    // nothing more: the first record left is 11, where a count would have made it 21.
    cache.ConfirmSend(10);
    cache.CacheRecord(Json::object());
    const Json records = ParseJson(cache.MakeRecordData());
    EXPECT_EQ(IntOf(records.front(), "seqId"), 11);
    EXPECT_EQ(IntOf(records.back(), "seqId"), 502);
}

// Nothing is rescued from a file that is only partly right. A seqId of 7 without a proper list of
// records is given up as well, and counting starts from 0.
TEST_F(AnalyticsCache, ADamagedFileIsAnEmptyOne) {
    for (const char* text : {"", "<html>", R"({"seqId":7})", R"({"records":[{}]})", R"({"seqId":7,"records":3})"}) {
        Files::Write(path, text);
        VTrackingBiCache plain(path, false);
        plain.Load();
        EXPECT_FALSE(plain.hasRecords()) << text;
        EXPECT_EQ(plain.seqId(), 0) << text;
    }
}

// ---- the other providers ----

struct AnalyticsProviders : Game {};

// An event reaches the attribution service only if a token is configured for it. For end_level the
// level must be there too, and it is 49, not 50, that sends the token of AttributionLevel50.
TEST_F(AnalyticsProviders, AttributionHearsOnlyWhatItHasATokenFor) {
    VGameConfig::AttributionLevel50 = "fifty";
    VGameConfig::AttributionUseItem = "item";
    VTrackingManager::RegisterAttributionProvider();
    auto tracked = [](const char* name, std::optional<int> level) {
        VTrackingArgs args(name, VTrackingArgTypes::Empty);
        if (level) args.Add("level", *level);
        VTrackingManager::LogEvent(args);
        return Device().Called("trackEvent");
    };
    EXPECT_EQ(tracked("end_level", 49), "trackEvent(fifty)");
    EXPECT_EQ(tracked("end_level", 50), "");
    EXPECT_EQ(tracked("end_level", {}), "");
    EXPECT_EQ(tracked("booster_use", {}), "trackEvent(item)");
    // booster_use has a token, but the list of providers names only the in-house one, so the
    // attribution provider is passed over.
    VTrackingManager::LogEventToProviders(VTrackingArgs("booster_use", VTrackingArgTypes::Basic), {"InHouse"});
    EXPECT_EQ(Device().Called("trackEvent"), "");

    World::Run(20);
    EXPECT_EQ(Device().Called("getDeviceId"), "getDeviceId()") << "an empty id is asked for once more";
}

// The native side gets the configured code in place of the channel's name. An exception thrown by
// its customEvent must not reach the game, and the arguments arrive as key=value pairs joined by
// &, with the space left as it is.
TEST_F(AnalyticsProviders, ThePublisherKnowsThePartnerByItsCodeAndMayFail) {
    Device().channel = "Kestrova";
    VGameConfig::LuxPartnerChannel = "code";
    VTrackingProviderLUX::Initialize();
    EXPECT_TRUE(Device().Called("initialize").ends_with(", code, true)"));
    Device().When(VTrackingProviderLUX::NativeName, "customEvent", [](auto&) { throw Error("no such class"); });
    VTrackingProviderLUX::CustomEvent(VTrackingArgs("e", VTrackingArgTypes::Empty).Add("lev", 12).Add("name", "a b"));
    EXPECT_EQ(Device().Called("customEvent"), "customEvent(e, lev=12&name=a b)");
}

// The price 1.5 is stored as a text, not as a number. The file is read with no time run in
// between, since the first record is written at once.
TEST_F(AnalyticsProviders, TheLoggerKeepsAPurchaseAsTexts) {
    VTrackingManager::RegisterProvider<VelSDK::VTrackingProviderLog>();
    VTrackingManager::LogPurchase(1.5f, "rmb", nullptr);
    EXPECT_TRUE(Files::Read(dataFolder + "/testBi.json")
                    ->starts_with(R"({"seqId":1,"records":[{"type":"purchases","logPurchase":"1.5","currency":"rmb")"));
}

// "second" falls into the pause after the first write and no later event follows it, so the logger
// has to write it by itself as time goes on. For "third" no time passes at all: NewLog must save
// what is pending to the old file before it turns to another.
TEST_F(AnalyticsProviders, TheLoggersFileGetsTheLastOfABurst) {
    auto& logger = VTrackingManager::RegisterProvider<VelSDK::VTrackingProviderLog>();
    auto isWritten = [this](const char* name) {
        return Files::Read(dataFolder + "/testBi.json")->find(name) != std::string::npos;
    };
    VTrackingManager::LogEvent(VTrackingArgs("first"));
    World::Run(3);
    VTrackingManager::LogEvent(VTrackingArgs("second"));
    World::Run(12);
    EXPECT_TRUE(isWritten("second"));
    VTrackingManager::LogEvent(VTrackingArgs("third"));
    logger.NewLog("other");
    EXPECT_TRUE(isWritten("third"));
}

// ---- what game events become ----

struct AnalyticsOfPlay : LivePlayer {};

TEST_F(AnalyticsOfPlay, ARecordStartsWithDeviceAndPlayer) {
    auto fromPlatformOn = [](VTrackingArgTypes type) {
        const std::string keys = keysOf(VTrackingArgs("e", type).ToDic());
        // If "platform" were missing, find would give npos and substr would throw, so the test
        // cannot pass by accident.
        return keys.substr(keys.find("platform"));
    };
    EXPECT_EQ(fromPlatformOn(VTrackingArgTypes::Basic),
              "platform channel version clientId logId device notificationStat notificationSwitcher deviceOsVersion "
              "buildEnv constantWinCount energy fixedLevel anti_addiction");
    EXPECT_EQ(fromPlatformOn(VTrackingArgTypes::Simple),
              "platform version clientId logId device deviceOsVersion buildEnv");

    VTrackingArgs args("e", VTrackingArgTypes::Basic);
    // Add does not overwrite. levelId keeps the 1 and channel the value they got from the Basic
    // type, and the clash is logged. A date is cut down to its day, so the 5 for the hour is gone.
    args.Add("levelId", 77).Add("channel", "other").Add("day", DateTime::Of(2026, 3, 4, 5));
    EXPECT_EQ(args.Get("levelId"), 1);
    EXPECT_EQ(args.Get("channel"), "Official");
    EXPECT_TRUE(Logged("bi:e key [channel] already exist! "));
    EXPECT_EQ(args.Get("day"), "2026-03-04");
    EXPECT_EQ(TextOf(args.ToDic(), "logId").size(), 36u);
}

TEST_F(AnalyticsOfPlay, GameEventsBecomeRecords) {
    auto analytics = Add<VBiExLogic>();
    auto reported = [this](auto event) {
        Send(event);
        return Reports();
    };
    // The samples lie around the limits of the rule, which gets sparser as levels rise: 55 is
    // recorded but 105 is not, and 199 is but 200 is not.
    for (int level : {0, 50, 55, 99, 100, 199, 999}) EXPECT_TRUE(VBiExLogic::shouldLevelBeRecorded(level)) << level;
    for (int level : {-1, 51, 101, 105, 200, 1000}) EXPECT_FALSE(VBiExLogic::shouldLevelBeRecorded(level)) << level;
    EXPECT_EQ(reported(ShareCompleted::Create("get_group_furniture_1", true, "")), "share_back get_furniture_group");
    EXPECT_EQ(reported(ShareCompleted::Create("other", false, "")), "");
    // Durations are cut, not rounded: 12.9 becomes 12 and 0.4 becomes 0.
    EXPECT_EQ(reported(SaveOnlineTime::Create(DateTime::Of(2026, 3, 4, 5, 6, 7), 12.9f, 0.4f, "logout")),
              "online_time 2026-03-04T05:06:07.000Z logout 12 0 false");
    EXPECT_EQ(reported(FriendEvent::FriendRequestRemoveFriendSuccess::Create({"7", "8"})),
              R"(friend_delete ["7","8"] 0)");

    // The group is looked up by its price type, which keeps the test free of a fixed id from the
    // tables. An id that no group has, such as -5 below, gives no report.
    auto group = First(VTableManager::GetFurnitureGroup().entries, [](auto row) { return row->PriceType == 0; });
    EXPECT_TRUE(reported(ObtainFurnitureGroup::Create(group->Id, false))
                    .starts_with(Format("furniture_group {0} {1} ", group->PriceNum, group->Id)));
    EXPECT_EQ(reported(ObtainFurnitureGroup::Create(-5, false)), "");
    const int furniture = group->SelectShow[0];
    EXPECT_EQ(reported(ObtainFurniture::Create(furniture, false, true)),
              Format("buy_furniture 1 {0} video", furniture));

    // The id is known after a second Add too. Its leading zero matters, since 0123 read as a
    // number would turn into 123.
    analytics->addNewFacebookId("0123");
    EXPECT_FALSE(Add<VBiExLogic>()->isNewFacebookId("0123"));
}

// Each funnel step gets the next sequenceId the first time it happens and is then never reported
// again. Events that are no step use up no number, so the expected lists show both what counted
// and what was ignored.
TEST_F(AnalyticsOfPlay, TheFunnelNumbersEachStepOnce) {
    Add<VFunnelLogic>();
    // Takes all records out of reported, so a call returns just the steps since the last one.
    // Records of other kinds are thrown away with them, which is why start_hello is looked up
    // before the first call.
    auto steps = [this] {
        List<std::string> lines;
        for (auto& record : std::exchange(reported.records, {}))
            if (record.name == "funnel")
                lines.push_back(Format("{0} {1}", IntOf(*record.own, "sequenceId"), TextOf(*record.own, "stepName")));
        return Join(lines, "; ");
    };
    auto tutorial = [](const char* id, VIntroGroup group = {}) { Send(FteStart::Create(id, group, "")); };
    VFunnelLogic::appLaunch();
    Send(StoryStart::Create("hello"));
    EXPECT_EQ(reported.Last("start_hello"), R"({"storyid":"hello"})");
    // Reloading the preferences acts as a restart. The launch and the story come again but give no
    // second step, so the steps already taken must have been saved.
    Preferences.Reload();
    VFunnelLogic::appLaunch();
    Send(StoryStart::Create("hello"));
    EXPECT_EQ(steps(), "1 app_launch; 2 start_hello");

    // Of these six events three count: the first wall, level 21 and one of the two sofa steps.
    // Level 19 and the room change with its intro group leave no step.
    tutorial("intro_first_wall_buy");
    tutorial("intro_level_21");
    tutorial("intro_level_19");
    tutorial("intro_sixth_change_room", VIntroGroup::IntroInM3LevelIntro);
    Send(FteStepFinishBi::Create("intro_first_sofa_set_5"));
    Send(FteStepFinishBi::Create("intro_first_sofa_set_4"));
    EXPECT_EQ(steps(), "3 start_decoration; 4 start_new_guide_21; 5 intro_first_set_2");

    for (int level : {30, 31}) Send(VGF_EndLevel::Create(level));
    for (int content : {23, 24}) Send(StoryContentFinishBi::Create(content));
    // The same dialog is pushed before and after level 1 is finished. The first push gives no
    // step, and only the second one becomes pop_2.
    Send(VUIEvents::DialogPush::Create("Game_Start_Dialog", nullptr, false));
    Send(FinishM3Level::Create(1));
    Send(VUIEvents::DialogPush::Create("Game_Start_Dialog", nullptr, false));
    EXPECT_EQ(steps(), "6 end_level_30; 7 choose_sofa_or_wall_open; 8 end_level_1; 9 pop_2");
}

struct AnalyticsOfStart : RealGame {};

TEST_F(AnalyticsOfStart, ARecordNamesTheStore) {
    Start();
    // deploy_platform lies inside the clientCustoms value, not at the top of the record.
    EXPECT_EQ(TextOf(VTrackingArgs("e", VTrackingArgTypes::Basic).Get("clientCustoms"), "deploy_platform"),
              VIAPCommonField::STORE_ANDROID);
}
