// What the start finds on the device, and what the servers bring afterwards: in the real classes, with real files.
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "engine/io/Files.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceComponent.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VDownloadComponent.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/records/VResourceRecord.h"
#include "standin/server/Transport.h"
#include "tests/game/resources/Bundles.h"

using Manager = VResourceManagerEx;

namespace {
struct Comparison : Game {
    Comparison() {
        Manager::diffIniting = Manager::diffInited = Manager::diffResourceListReady = false;
        Resources::SetFolder(dataFolder + "/app");
        Ship("character", "of the app");
        WriteList("/app/ota/list", 430, {{"character", "of the app"}, {"music", "loud"}});
    }
    using Contents = std::vector<std::pair<std::string, std::string>>;
    static Bundles::Packed Pack(const std::string& name, const std::string& content, int version = 430) {
        return Bundles::Pack(name, {{"Test/" + name + ".txt", content}}, version);
    }
    void Ship(const std::string& name, const std::string& content) {
        Files::Write(dataFolder + "/app/ota/" + name, Pack(name, content).archive);
    }
    static void Download(const std::string& name, const std::string& content) {
        const auto packed = Pack(name, content);
        EXPECT_TRUE(VBundleCache::Store(VAssetBundleName(name), packed.info->ResourceHash128, packed.archive));
    }
    static std::string List(uint32_t version, const Contents& contents) {
        VResourceRecord list;
        list.Version = version;
        for (auto& [name, content] : contents) {
            list.SetBundle(Pack(name, content, static_cast<int>(version)).info);
            list.SetAsset("assets/resources/test/" + name, VAssetBundleName(name));
        }
        return list.Bytes();
    }
    void WriteList(const std::string& path, uint32_t version, const Contents& contents) {
        EXPECT_TRUE(Files::Write(dataFolder + path, List(version, contents)));
    }
    // What an earlier start has left.
    void Installed(uint32_t version, const Contents& contents) {
        Preferences.SetString("GAME_ENGINE_VERSION", "1");
        WriteList("/resource", version, contents);
        WriteList("/list_last", version, contents);
    }

    void BeginStart() {
        constexpr int bundlesInAFrame = 100;
        Add<VResourceComponent>();
        RoutineExtensions::Execute(Manager::CompareAndPreload(Shared<InitTask>::Make(), bundlesInAFrame));
    }
    void Start() {
        VEventManager::Instance()->Listen<GameEvents::ResourceManagerExPreloadReady>([this](auto&) { ++ready; });
        BeginStart();
        World::Run(5);
        EXPECT_TRUE(Manager::diffInited && Manager::diffResourceListReady);
    }
    // Answers the path of its file.
    static std::string InstallMusic() {
        const auto music = Pack("music", "loud").info;
        Download("music", "loud");
        Manager::ProcessABInfo(music->AssetBundleName, music->Length, music->ResourceHash128, VLoadType::LoadFromCache,
                               false, 430);
        return VBundleCache::PathOf(music->AssetBundleName, music->ResourceHash128);
    }
    // What the game sees of a bundle once that is loaded.
    static std::string Seen(const std::string& name) {
        Manager::LoadBundle(VAssetBundleName(name));
        World::Run(0.1);
        return Resources::Text("Test/" + name).value_or("nothing");
    }
    static std::string ToFetch() {
        std::string names;
        for (auto& info : Manager::ResourceUpdater()->UpdateWaitingInfo()) names += info->AssetBundleName.Name + " ";
        return names;
    }
    int ready = 0;
};

struct ContentUpdate : Comparison {
    ContentUpdate() {
        Add<VDownloadComponent>();
        Start();
        Network().server.mirrors.Publish(431, {{"list", GoodList()},
                                               {"character", Pack("character", "newer").archive},
                                               {"music", Pack("music", "loud").archive}});
        VOTAConfig::ApplyOTAVersion(431);
        Manager::UpdatePrefixUri(VOTAConfig::OTAServer());
    }
    static std::string GoodList() { return List(431, {{"character", "newer"}, {"music", "loud"}}); }
    void Check() {
        auto compared = loose([this](bool has, int, int count, int64_t) {
            answer = Format("{0} {1}", has, count);
            if (has) Manager::UpdateResources(loose([this] { answer += " complete"; }));
        });
        Manager::CheckResource(431, compared, loose([this](const std::string& error) { answer = error; }));
    }
    uint32_t SavedVersion() {
        VResourceRecord saved;
        EXPECT_TRUE(saved.Init(*Files::Read(dataFolder + "/resource")));
        return saved.Version;
    }
    std::string answer;
};
}  // namespace

TEST_F(Comparison, TheFirstStartKnowsWhatShipsAndWhatIsToBeFetched) {
    using enum VResourceStatus;
    EXPECT_EQ(Manager::CheckAssetState(VAssetBundleName("character")), DownloadWait);
    EXPECT_EQ(Manager::CheckAssetState(VAssetBundleName("sound")), BundleReady);
    Start();
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(ToFetch(), "music ");
    EXPECT_EQ(Manager::CheckAssetState(VAssetBundleName("music")), DownloadWait);
    EXPECT_EQ(Manager::CheckAssetState(VAssetBundleName("character")), BundleUnuse);
    EXPECT_FALSE(VResourceManager::CreateSync<TextAsset>("Test/character"));
    EXPECT_EQ(Seen("character"), "of the app");
    EXPECT_EQ(VResourceManager::CreateSync<TextAsset>("Test/character"), "of the app");
    EXPECT_EQ(Manager::CheckAssetState("Test/character"), BundleReady);
    EXPECT_EQ(Manager::CheckAssetState(VAssetBundleName("nobody")), None);
    Manager::UnloadAsset("Test/character", true);
    EXPECT_FALSE(Resources::Has("Test/character"));
}

TEST_F(Comparison, ALaterStartGoesOnAtOnceAndUsesWhatWasDownloaded) {
    Installed(431, {{"character", "newer"}, {"music", "loud"}});
    WriteList("/list", 431, {{"character", "newer"}, {"music", "loud"}});
    Download("character", "newer");
    Start();
    EXPECT_EQ(ready, 2);  // once when the game goes on, once at the end
    EXPECT_EQ(ToFetch(), "music ");
    EXPECT_EQ(Seen("character"), "newer");
}

// The phone has cleared its cache, and the app was updated since.
TEST_F(Comparison, WhoHasNothingLeftGetsItAllAgain) {
    Installed(429, {{"music", "loud"}});
    Start();
    EXPECT_EQ(ToFetch(), "music ");
    EXPECT_EQ(Seen("character"), "of the app");
}

// The list was applied, some bundles had come, and the record was never written.
TEST_F(Comparison, WhatHadComeWhenTheGameWasKilledIsNotFetchedAgain) {
    Installed(430, {{"character", "of the app"}, {"music", "old"}});
    Download("music", "old");
    WriteList("/list", 431, {{"character", "newer"}, {"music", "new"}, {"brand", "b"}});
    Download("character", "newer");
    Start();
    EXPECT_EQ(ToFetch(), "brand music ");
    EXPECT_EQ(Seen("music"), "old");
    EXPECT_EQ(Seen("character"), "newer");
}

// The start is over long before its cleaning is, which looks at one bundle a frame.
TEST_F(Comparison, ANewVersionIsNotTakenForAnOldOneThatWasLeft) {
    Contents contents;
    for (int i = 0; i < 300; ++i) contents.emplace_back(Format("a{0}", i), "some");
    contents.emplace_back("zoo", "old");
    Installed(431, contents);
    WriteList("/list", 431, contents);
    for (auto& [name, content] : contents) Download(name, content);
    Add<VDownloadComponent>();
    BeginStart();
    while (!Manager::diffInited) World::Frame();
    EXPECT_EQ(Seen("zoo"), "old");

    contents.back().second = "new";
    Network().server.mirrors.Publish(432, {{"list", List(432, contents)}, {"zoo", Pack("zoo", "new").archive}});
    VOTAConfig::ApplyOTAVersion(432);
    Manager::UpdatePrefixUri(VOTAConfig::OTAServer());
    Manager::CheckResource(432, loose([](bool, int, int, int64_t) { Manager::UpdateResources(loose([] {})); }),
                           loose([](const std::string& error) { ADD_FAILURE() << error; }));
    World::Run(10);
    Manager::UnloadAsset(VAssetBundleName("zoo"), false);
    EXPECT_EQ(Seen("zoo"), "new");
}

// What ships with the app was never downloaded, also when a newer list has it.
TEST_F(Comparison, AnUnchangedBundleOfTheAppIsFoundAfterAContentUpdate) {
    Installed(431, {{"character", "of the app"}, {"music", "new"}});
    BeginStart();
    while (!Manager::diffResourceListReady) World::Frame();
    EXPECT_FALSE(Manager::diffInited);
    EXPECT_EQ(Seen("character"), "of the app");
}

// The shipped list is older than the one that was applied last, and must not pass for the newest.
TEST_F(Comparison, WithoutTheDownloadedListTheLastOneHolds) {
    Installed(431, {{"character", "newer"}, {"music", "loud"}});
    Download("music", "loud");
    Start();
    EXPECT_EQ(ToFetch(), "character ");
    EXPECT_EQ(Seen("character"), "of the app");
    EXPECT_EQ(Seen("music"), "loud");
}

TEST_F(Comparison, ASpoiltRecordIsReplaced) {
    Installed(431, {{"character", "of the app"}, {"music", "new"}});
    Files::Write(dataFolder + "/resource", "LISV spoilt");
    Start();
    EXPECT_TRUE(Logged("the data is"));
    EXPECT_EQ(Seen("character"), "of the app");
    VResourceRecord mended;
    EXPECT_TRUE(mended.Init(*Files::Read(dataFolder + "/resource")));
}

TEST_F(Comparison, ABundleThatWasCutOnTheDiskIsDeleted) {
    Start();
    const std::string path = InstallMusic();
    EXPECT_TRUE(VBundleCache::IsKnownSound(path, Pack("music", "loud").info->ResourceHash128))
        << "it was checked when it came";
    Files::Write(path, "half of it");
    EXPECT_EQ(Seen("music"), "nothing");
    EXPECT_FALSE(Files::Exists(path));
}

// A byte that has changed by itself leaves the file's date as it was.
TEST_F(Comparison, WhatHasRottenOnTheDiskIsFoundWhenItIsRead) {
    Start();
    const VAssetBundleName music("music");
    const std::string path = InstallMusic();
    EXPECT_EQ(Seen("music"), "loud");
    Manager::UnloadAsset(music, true);

    const auto date = std::filesystem::last_write_time(path);
    std::string bytes = *Files::Read(path);
    bytes[bytes.find("music.txt") + 10] ^= 1;  // behind the name comes the text
    Files::Write(path, bytes);
    std::filesystem::last_write_time(path, date);
    EXPECT_EQ(Seen("music"), "nothing");
    Manager::UnloadAsset(music, true);
    EXPECT_EQ(Seen("music"), "nothing");
    EXPECT_FALSE(Files::Exists(path));
}

TEST_F(Comparison, AnotherEngineForgetsWhatWasDownloaded) {
    Installed(431, {{"character", "newer"}});
    Download("character", "newer");
    Preferences.SetString("GAME_ENGINE_VERSION", "0");
    Start();
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(Seen("character"), "of the app");
    EXPECT_FALSE(Files::Exists(dataFolder + "/bundles"));
}

TEST_F(ContentUpdate, BringsWhatIsNewAndReplacesWhatIsLoadedOnceThatIsUnloaded) {
    using enum VResourceStatus;
    const VAssetBundleName character("character");
    EXPECT_EQ(Seen("character"), "of the app");
    Check();
    World::Run(0.2);
    EXPECT_EQ(Manager::CheckAssetState(character), BundleReady);
    World::Run(5);
    EXPECT_EQ(answer, "True 2 complete");
    EXPECT_EQ(SavedVersion(), 431);
    EXPECT_EQ(Seen("music"), "loud");
    EXPECT_EQ(Seen("character"), "of the app");
    EXPECT_EQ(Manager::CheckAssetState(character), BundleReady);
    EXPECT_EQ(Manager::CheckAssetLatestStatus(character), BundleUnuse);
    Manager::UnloadAsset(character, false);
    EXPECT_EQ(Seen("character"), "newer");
}

TEST_F(ContentUpdate, WhatWasNotWantedIsFetchedWhenItIsAfterAll) {
    const VAssetBundleName music("music");
    auto withoutMusic = [&](bool, int, int, int64_t) {
        Manager::RemoveUpdateInfo(music);
        Manager::UpdateResources(loose([this] { answer = "complete"; }));
    };
    Manager::CheckResource(431, loose(withoutMusic), loose([](const std::string&) {}));
    World::Run(5);
    EXPECT_EQ(answer, "complete");
    EXPECT_EQ(Seen("music"), "nothing");
    Manager::MoveFromWaitToUpdateList(music);
    World::Run(5);
    EXPECT_EQ(Seen("music"), "loud");
}

// A login tells the version anew: a newer one was published meanwhile, or the last one taken back.
TEST_F(ContentUpdate, WhatIsHeldBackComesFromBesideItsListWhateverIsToldSince) {
    const VAssetBundleName music("music");
    auto withoutMusic = [&](bool, int, int, int64_t) {
        Manager::MoveFromUpdateToWaitList(music);
        Manager::UpdateResources(loose([] {}));
    };
    Manager::CheckResource(431, loose(withoutMusic), loose([](const std::string&) {}));
    World::Run(5);
    for (int told : {430, 432}) {
        Network().server.mirrors.Replace(told, "music", "of another version");
        VOTAConfig::ApplyOTAVersion(told);
        Manager::UpdatePrefixUri(VOTAConfig::OTAServer());
    }
    Manager::MoveFromWaitToUpdateList(music);
    World::Run(5);
    EXPECT_EQ(Seen("music"), "loud");
}

TEST_F(ContentUpdate, ACutListIsNotAppliedAndTheNextServerIsAsked) {
    Network().server.mirrors.Replace(431, "list", GoodList().substr(0, 100));
    Check();
    World::Run(20);
    EXPECT_TRUE(Logged("the data is damaged"));
    EXPECT_EQ(answer, "");
    EXPECT_EQ(SavedVersion(), 430);
    EXPECT_FALSE(Files::Exists(dataFolder + "/list"));
    Network().server.mirrors.Replace(431, "list", GoodList());
    World::Run(20);
    EXPECT_EQ(answer, "True 2 complete");
    EXPECT_EQ(VOTAConfig::GetCurrentOTAServerRoot(), VOTAConfig::ServerOptions()[1]);
}

TEST_F(ContentUpdate, AnOldListIsNotAppliedAndTheNextServerIsAsked) {
    Network().server.mirrors.Replace(431, "list", List(430, {{"music", "of old"}}));
    Check();
    World::Run(20);
    EXPECT_EQ(answer, "");
    Network().server.mirrors.Replace(431, "list", GoodList());
    World::Run(20);
    EXPECT_EQ(answer, "True 2 complete");
}

// Each try costs the whole size of the list.
TEST_F(ContentUpdate, AListThatIsUnfitOnAllServersIsSoughtLessAndLess) {
    int requests = 0;
    Network().tamper = [&requests](WebRequest&) { ++requests; };
    Network().server.mirrors.Replace(431, "list", GoodList().substr(0, 100));
    Check();
    World::Run(80);
    EXPECT_EQ(requests, 3) << "each server soon has its turn";
    EXPECT_TRUE(Logged("the data is damaged"));
    Network().server.mirrors.Replace(431, "list", List(430, {{"music", "of old"}}));
    World::Run(1200);
    EXPECT_LE(requests, 7);
    Network().server.mirrors.Replace(431, "list", GoodList());
    World::Run(1000);
    EXPECT_EQ(answer, "True 2 complete");
}

TEST_F(ContentUpdate, WhoAskedIsLetGoWhenItFails) {  // each test ends with a search for callbacks that keep somebody
    std::filesystem::create_directories(dataFolder + "/list/in the way");
    Manager::CheckResource(431, Add<Runner>()->own([](bool, int, int, int64_t) {}),
                           loose([this](const std::string& error) { answer = error; }));
    World::Run(5);
    EXPECT_EQ(answer, "TryRecoverReadWriteList error");
}

TEST_F(ContentUpdate, AFullDiskOnlyDelaysIt) {
    Check();
    while (answer.empty()) World::Frame();
    std::signal(SIGXFSZ, SIG_IGN);
    const rlimit full{10, RLIM_INFINITY}, free{RLIM_INFINITY, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &full);
    World::Run(10);
    EXPECT_EQ(Seen("character"), "of the app");
    setrlimit(RLIMIT_FSIZE, &free);
    EXPECT_TRUE(Logged("cannot write"));
    EXPECT_EQ(answer, "True 2");
    World::Run(30);
    EXPECT_EQ(answer, "True 2 complete");
    EXPECT_EQ(Seen("music"), "loud");
}
