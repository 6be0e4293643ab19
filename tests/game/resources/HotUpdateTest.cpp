// The road of downloaded content: from the servers to the screen, and over restarts.
#include "engine/io/Files.h"
#include "engine/view/Pictures.h"
#include "game/debug/SamplePlayer.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VLocalizationManager.h"
#include "tests/Looks.h"
#include "tests/game/account/Accounts.h"
#include "tools/bundles/PackedContent.h"

namespace {
struct HotUpdate : Accounts {
    static constexpr const char *OLD_TEXT = "确定", *NEW_TEXT = "好嘞";
    static constexpr const char *NEW_ROOM = "Rooms/room99/RoomDialog", *NEW_LEVEL = "Levels/level_99";
    static constexpr int NEW_VERSION = 431, NEW_PLACE = 199;
    // What some networks answer to every request.
    static constexpr const char* LOGIN_PAGE = "<html>Log in to the hotel's network</html>";
    static inline const Set<std::string> ALL_SERVERS{"content", "content-1", "content-2"};

    HotUpdate() {
        EarlierRun([] {  // a player who has come far enough for downloads
            Start();
            PassTheOpening();
            ReachLevel(20);
            World::Run(3);
        });
        Publish(NEW_VERSION, NewTables());
    }
    static void Publish(int version, const std::vector<ZipFile::Entry>& tables) {
        PackedContent content(version, *Files::Read("content/ota/list"));
        content.Add("table", tables,
                    {{std::string(NEW_LEVEL) + ".json", "{}"}, {"Pictures/new.json", R"({"new_cactus": "1f335"})"}});
        content.Add("room99", {{std::string(NEW_ROOM) + ".yaml", "{Room}:\n- {Spot: wall, position: [0, -202]}"}});
        Server().mirrors.Publish(version, content.Files());
    }
    static std::vector<ZipFile::Entry> NewTables(const std::string& text = NEW_TEXT) {
        std::vector<ZipFile::Entry> tables = FilesBelow("Tables/0");
        const std::string id = "TID_UI_CONFIRM\t\t\t";
        for (ZipFile::Entry& table : tables) {
            table.data = Replace(table.data, id + OLD_TEXT, id + text);
            if (table.name.ends_with("/m3_level_0.txt")) table.data += OneMoreLevel(table.data);
            if (table.name.ends_with("/furniture_group_0.txt")) table.data += OneMorePlace(table.data);
        }
        return tables;
    }
    static std::string OneMoreLevel(const std::string& levels) {
        const size_t last = levels.rfind('\n', levels.size() - 2) + 1, cells = levels.find('\t', last);
        return std::to_string(std::stoi(levels.substr(last)) + 1) + levels.substr(cells);
    }
    static std::string OneMorePlace(const std::string& groups) {  // in the first room, beside the sofa
        const size_t sofa = groups.find("\n101\t") + 1, end = groups.find('\n', sofa) + 1;
        return std::to_string(NEW_PLACE) + groups.substr(sofa + 3, end - sofa - 3);
    }
    static std::string TextNow() { return VLocalizationManager::Instance()->Translate("TID_UI_CONFIRM"); }
    static void PlayOn(double seconds = 60) {
        Start();
        World::Run(seconds);
    }
    static void ExpectVersion(bool isNew) {
        EXPECT_EQ(TextNow(), isNew ? NEW_TEXT : OLD_TEXT);
        EXPECT_EQ(Resources::Has(NEW_LEVEL), isNew);
        EXPECT_EQ(Pictures::Has("new_cactus"), isNew);
        Send(GameEvents::ResourcePreloadBundle::Create({NEW_ROOM}, {}));
        World::Run(1);
        EXPECT_EQ(bool(VResourceManager::CreateSync<SceneObject>(NEW_ROOM)), isNew);
    }
    // A run in trouble goes on with what it had, and the next one mends it.
    void ExpectToGetOver(const Action& trouble) {
        EarlierRun([&] {
            trouble();
            ExpectVersion(false);
        });
        PlayOn();
        ExpectVersion(true);
    }
};
}  // namespace

TEST_F(HotUpdate, ARunningGameUsesTheNewVersionAndLaterAlsoOffline) {
    EarlierRun([] {
        PlayOn();
        ExpectVersion(true);
    });
    SwitchServer(false);
    Start();
    ExpectVersion(true);
}

TEST_F(HotUpdate, IsThereForWhoSignsInOnThePhoneThatABeginnerHasStarted) {
    EarlierRun([] {
        PlayOn();
        SignIn(Number);
        Settle();
        LogOut();
    });
    SkipOpening();
    StartSettled();
    ASSERT_EQ(Player().GetLevel(), 1);
    SwitchTo(Number);
    ExpectVersion(true);
    EXPECT_TRUE(Player().ownedHouses->GetFurGroupDataById(NEW_PLACE));
}

TEST_F(HotUpdate, WhoHasWonAllLevelsGoesOnWithTheNewOne) {
    EarlierRun([] {
        Network().hostsDown = ALL_SERVERS;
        Start();
        SamplePlayer::BecomeOneAt(std::numeric_limits<int>::max());
        World::Run(3);
    });
    Start();
    const int last = VGameTableTools::GetMaxLevel();
    EXPECT_EQ(Player().GetLevel(), last);
    World::Run(60);
    ASSERT_EQ(VGameTableTools::GetMaxLevel(), last + 1);
    EXPECT_EQ(Player().GetLevel(), last + 1);
}

TEST_F(HotUpdate, BringsNewPlacesForFurnitureIntoRoomsThatHeHas) {
    PlayOn();
    EXPECT_TRUE(Player().ownedHouses->GetFurGroupDataById(NEW_PLACE));
}

TEST_F(HotUpdate, ClosesWhatShowsAnEventThatItTakesAway) {
    constexpr const char* pass = "Main_Battle_Pass_Dialog";
    std::vector<ZipFile::Entry> tables = NewTables();
    for (ZipFile::Entry& table : tables)  // the season that runs loses its row
        if (table.name.ends_with("/event_0.txt")) table.data = Replace(table.data, "\n1011\t", "\n1019\t");
    Publish(NEW_VERSION, tables);
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/table"); };
    PlayOn(10);
    CloseAll();
    Send<GameEvents::ClickBattlePassIcon>();
    World::Run(2);
    ASSERT_TRUE(IsOpen(pass));
    Network().holds = [](auto&) { return false; };
    ASSERT_TRUE(RunUntil([] { return TextNow() == NEW_TEXT; }, 60));
    World::Run(2);
    EXPECT_FALSE(IsOpen(pass));
}

TEST_F(HotUpdate, CutsNoLessonShort) {
    Start();
    Network().bytesPerFrame = 200;
    Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
    ASSERT_TRUE(RunUntil(VGameRuntime::IsIntroRunning));
    const std::string step = VGameRuntime::GetIntroRunningStepName();
    ASSERT_NE(TextNow(), NEW_TEXT);
    ASSERT_TRUE(RunUntil([] { return TextNow() == NEW_TEXT; }, 60));
    World::Run(1);
    EXPECT_EQ(VGameRuntime::GetIntroRunningStepName(), step);
}

TEST_F(HotUpdate, WhoWaitsForContentSeesItComeAndThenGoesOn) {
    constexpr const char* dialog = "Main_Ota_Res_Download_Dialog";
    Preferences.SetInt(VUserData::MOVIE_PLAYED_KEY, 1);
    Launch();
    AwaitLogin();  // the content comes right after it
    Network().bytesPerFrame = 200;
    ASSERT_TRUE(RunUntil([] { return !VResourceManagerEx::GetDownloadingTasks().empty(); }));
    int calls = 0;
    auto isHere = [] {
        return VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName("room99")) == VResourceStatus::BundleUnuse;
    };
    Send(GameEvents::ShowDownloadingDetail::Create(isHere, loose([&calls] { ++calls; })));
    World::Run(2.5);
    EXPECT_TRUE(IsOpen(dialog) && IsShown("下载资源") && !IsShown("0%") && !IsShown("0.0KB/秒"));
    Shot("download on its way");
    EXPECT_EQ(calls, 0);

    ASSERT_TRUE(RunUntil([&calls] { return calls > 0; }, 120));
    World::Run(1);
    EXPECT_FALSE(IsOpen(dialog));
    EXPECT_EQ(calls, 1);
}

TEST_F(HotUpdate, TheNextServerTakesOverForOneThatIsDown) {
    Network().hostsDown = {"content"};
    PlayOn(90);
    ExpectVersion(true);
}

TEST_F(HotUpdate, GetsOverServersThatAreDown) {
    ExpectToGetOver([] {
        Network().hostsDown = ALL_SERVERS;
        PlayOn();
    });
}

TEST_F(HotUpdate, GetsOverAListThatWasCut) {
    ExpectToGetOver([] {
        const std::string list = *Server().mirrors.Find("431/android/list");
        Server().mirrors.Replace(NEW_VERSION, "list", list.substr(0, list.size() / 2));
        PlayOn();
        Logged("the data is");
    });
}

TEST_F(HotUpdate, GetsOverSpoiltBundles) {
    ExpectToGetOver([] {
        for (const char* bundle : {"table", "room99"}) Server().mirrors.Replace(NEW_VERSION, bundle, LOGIN_PAGE);
        PlayOn();
    });
}

TEST_F(HotUpdate, TablesThatNoServerCanDeliverHoldNothingElseBack) {
    Server().mirrors.Replace(NEW_VERSION, "table", LOGIN_PAGE);
    PlayOn(330);
    EXPECT_EQ(TextNow(), OLD_TEXT);
    EXPECT_EQ(VResourceManagerEx::CheckAssetState(VAssetBundleName("room99")), VResourceStatus::BundleUnuse);
    Publish(NEW_VERSION, NewTables());
    EXPECT_TRUE(RunUntil([] { return TextNow() == NEW_TEXT; }, 300)) << "they are still sought";
}

// The next start reads the same download again, and has no older rows in memory.
TEST_F(HotUpdate, ATableWithAFaultTakesNothingThatTheOneBeforeHasBrought) {
    EarlierRun([] {
        PlayOn();
        SamplePlayer::BecomeOneAt(std::numeric_limits<int>::max());
        World::Run(3);
    });
    const std::string levels = *Files::Read("content/Tables/0/m3_level_0.txt");
    const int newest = std::stoi(OneMoreLevel(levels));
    std::vector<ZipFile::Entry> faulty = NewTables();
    for (ZipFile::Entry& table : faulty) {
        std::string& rows = table.data;
        if (table.name.ends_with("/game_config_0.txt")) rows.erase(rows.find('\t'), 1);
        if (table.name.ends_with("/m3_level_0.txt")) rows.erase(rows.find('\t', rows.find("\n13\t") + 4), 1);
        if (table.name.ends_with("/string_0.txt")) rows.clear();
    }
    Publish(NEW_VERSION + 1, faulty);
    for (int run = 0; run < 3; ++run)
        EarlierRun([newest] {
            PlayOn();
            for (const char* fault :
                 {"game_config error as CodeSize", "m3_level error as CodeSize", "string has no rows"})
                EXPECT_TRUE(Logged(fault)) << fault;
            EXPECT_EQ(Player().GetLevel(), newest);
            EXPECT_EQ(TextNow(), NEW_TEXT);
        });
    const char* mended = "行";
    Publish(NEW_VERSION + 2, NewTables(mended));
    PlayOn();
    EXPECT_EQ(TextNow(), mended);
    EXPECT_EQ(Player().GetLevel(), newest);
    Log::lines.clear();  // this start, too, has read the faulty tables before the mended ones came
}

TEST_F(HotUpdate, WhoLeavesBeforeAllHasComeKeepsTheNewTables) {
    EarlierRun([] {
        Network().holds = [](const WebRequest& request) { return request.url.ends_with("/room99"); };
        PlayOn();
    });
    SwitchServer(false);
    Start();
    EXPECT_EQ(TextNow(), NEW_TEXT);
}

// The newer list is applied already, so the bundles that are still missing come from its folder.
TEST_F(HotUpdate, WhatIsLeftOfAVersionComesAlsoWhenItIsTakenBack) {
    EarlierRun([] {
        VBundleCache::Clear();
        Network().holds = [](const WebRequest& request) {
            return request.url.starts_with(VOTAConfig::ServerOptions()[0]) && !request.url.ends_with("/list") &&
                   !request.url.ends_with("/table");
        };
        PlayOn();
        EXPECT_GT(VResourceManagerEx::GetDownloadingTasks().Count(), 1);
    });
    Server().mirrors.version = VOTAConfig::OTAVersion;
    PlayOn();
    ExpectVersion(true);
    EXPECT_EQ(VResourceManagerEx::DumpUpdateInfo(), "");
}

TEST_F(HotUpdate, TheNextServerTakesOverForOneWithOldFiles) {
    Network().tamper = [](WebRequest& request) {
        const size_t path = request.url.find("/431/");
        if (path == request.url.npos || !request.url.starts_with(VOTAConfig::ServerOptions()[0])) return;
        request.answer = Server().mirrors.Find("430" + request.url.substr(path + 4)).value_or("");
        if (request.answer.empty()) request.status = 404;
    };
    PlayOn(150);
    ExpectVersion(true);
}

TEST_F(HotUpdate, GetsOverADiskWithoutSpace) {
    // Files in the place of folders: nothing can be written below them.
    const List<std::string> blocked{dataFolder + "/bundles/table", dataFolder + "/bundles/room99"};
    ExpectToGetOver([&] {
        for (const std::string& path : blocked) ASSERT_TRUE(Files::Write(path, ""));
        PlayOn();
        EXPECT_TRUE(Logged("cannot write"));
        for (const std::string& path : blocked) Files::Delete(path);
    });
}

TEST_F(HotUpdate, GetsOverAKillInTheMiddle) {
    ExpectToGetOver([] {
        Network().bytesPerFrame = 1000;
        auto isOnItsWay = [] { return !VResourceManagerEx::GetDownloadingTasks().empty(); };
        Start();
        ASSERT_TRUE(RunUntil(isOnItsWay));
        World::Run(0.3);
        ASSERT_TRUE(isOnItsWay());
    });
}
