#include "engine/io/Files.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VDownloadAgentHelper.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/records/VResourceRecord.h"
#include "standin/server/Transport.h"

namespace {
struct Updater : Game {
    Updater() {
        VResourceManagerEx::InternetReachability = 1;
        VResourceManagerEx::UpdateResourceRecord().Version = VOTAConfig::OTAVersion;
        for (int i = 0; i < 3; ++i) updater.AddUpdaterAgentHelper(Add<VUpdateAgentHelper>());
        updater.ResourceUpdateAllComplete += loose([this] { heard += "all "; });
        updater.ResourceUpdateChange += loose([this](const auto& task, const auto&) {
            if (task->Status != VTaskStatus::Doing)
                heard += Format("{0}:{1} ", task->UserData->AssetBundleName.FullName(), task->Status);
        });
    }
    static std::string ContentOf(const std::string& name) { return "content of " + name; }
    void Queue(const std::string& name) {
        Network().server.mirrors.Replace(VOTAConfig::OTAVersion, name, ContentOf(name));
        updater.AddResourceUpdate(VAssetBundleName(name), std::ssize(ContentOf(name)), Hash128::Of(ContentOf(name)));
    }
    void Run(double seconds) {
        for (double end = Clock::realTime + seconds; Clock::realTime < end;) {
            updater.Update(Clock::delta, Clock::realDelta);
            World::Frame();
        }
    }
    static bool IsInstalled(const std::string& name) {
        return VBundleCache::IsCached(VAssetBundleName(name), Hash128::Of(ContentOf(name))) &&
               VResourceManagerEx::ResourceRecord().GetABInfo(VAssetBundleName(name));
    }
    VResourceStatus StatusOf(const std::string& name) const {
        VResourceStatus status{};
        updater.CheckUpdateInfoStatus(VAssetBundleName(name), status);
        return status;
    }
    std::string Heard() { return std::exchange(heard, ""); }
    VResourceUpdater updater;
    std::string heard;
};
}  // namespace

TEST_F(Updater, FetchesTheQueueByPriorityOnceItMay) {
    for (const char* name : {"music", "room4", "table"}) Queue(name);
    updater.SetUpdateInfoPriority(VAssetBundleName("room4"), 5);
    updater.UpdateInfoSort();
    updater.CheckResourceComplete(false);
    EXPECT_EQ(updater.StartUpdateAssetBundle(VAssetBundleName("table")), 1);
    EXPECT_EQ(updater.StartUpdateAssetBundle(VAssetBundleName("table")), -1);
    Run(1);
    EXPECT_EQ(Heard(), "table:Start table:Done ");
    EXPECT_TRUE(IsInstalled("table"));
    EXPECT_EQ(StatusOf("room4"), VResourceStatus::DownloadWait);

    updater.UpdateResources();
    Run(1);
    EXPECT_EQ(Heard(), "room4:Start room4:Done music:Start music:Done all ");
    EXPECT_TRUE(IsInstalled("room4") && IsInstalled("music"));
}

TEST_F(Updater, KeepsNothingThatIsNotWhatTheListSays) {
    Queue("room4");
    Network().server.mirrors.Replace(VOTAConfig::OTAVersion, "room4", "<html>Log in to the hotel's network</html>");
    updater.CheckResourceComplete(false);
    updater.UpdateResources();
    Run(1);
    EXPECT_EQ(Heard(), "room4:Start room4:Error ");
    EXPECT_EQ(StatusOf("room4"), VResourceStatus::DownloadWait);
    EXPECT_FALSE(IsInstalled("room4"));

    Network().server.mirrors.Replace(VOTAConfig::OTAVersion, "room4", ContentOf("room4"));
    Run(28);
    EXPECT_EQ(Heard(), "");
    Run(4);
    EXPECT_EQ(Heard(), "room4:Start room4:Done all ");
    EXPECT_TRUE(IsInstalled("room4"));
}

TEST_F(Updater, ChecksAndKeepsBundlesInAThreadToo) {
    Files::UseThread(true);
    Queue("room4");
    Queue("room5");
    Network().server.mirrors.Replace(VOTAConfig::OTAVersion, "room5", "damaged");
    updater.CheckResourceComplete(false);
    updater.UpdateResources();
    for (int i = 0; i < 1000 && (!IsInstalled("room4") || heard.find("room5:Error") == heard.npos); ++i) {
        Run(0.02);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    Files::UseThread(false);
    EXPECT_TRUE(IsInstalled("room4"));
    EXPECT_FALSE(IsInstalled("room5"));
    EXPECT_NE(heard.find("room5:Error"), heard.npos);
}

TEST_F(Updater, GoesToTheNextServerAfterThirtyFailures) {
    Network().hostsDown = {"content"};
    for (int i = 0; i < 10; ++i) Queue(Format("room{0}", i));
    updater.CheckResourceComplete(false);
    updater.UpdateResources();
    Run(45);
    EXPECT_EQ(VOTAConfig::GetCurrentOTAServerRoot(), VOTAConfig::ServerOptions()[0]);
    Run(90);
    EXPECT_EQ(VOTAConfig::GetCurrentOTAServerRoot(), VOTAConfig::ServerOptions()[1]);
    EXPECT_TRUE(IsInstalled("room0") && IsInstalled("room9"));
}

// The whole game may wait for one bundle, such as the tables.
TEST_F(Updater, SeeksASpoiltBundleAtTheNextServerAndLessAndLess) {
    Queue("table");
    Network().server.mirrors.Replace(VOTAConfig::OTAVersion, "table", "spoilt");
    int requests = 0;
    Network().tamper = [&requests](WebRequest&) { ++requests; };
    updater.CheckResourceComplete(false);
    updater.UpdateResources();
    Run(55);
    EXPECT_EQ(VOTAConfig::GetCurrentOTAServerRoot(), VOTAConfig::ServerOptions()[0]);
    Run(10);
    EXPECT_EQ(VOTAConfig::GetCurrentOTAServerRoot(), VOTAConfig::ServerOptions()[1]);
    Run(1200);
    EXPECT_LE(requests, 13);
}

TEST_F(Updater, HeldBackBundlesWaitAndRemovedOnesDoNotCount) {
    const VAssetBundleName late("late"), past("past");
    for (const char* name : {"late", "past"}) Queue(name);
    updater.CheckResourceComplete(false);
    updater.UpdateResources();
    updater.ChangeUpdateToWaitList(late);
    updater.RemoveUpdateInfo(past);
    EXPECT_EQ(StatusOf("past"), VResourceStatus::ResourceDiscard);
    EXPECT_EQ(StatusOf("unknown"), VResourceStatus::None);
    Run(1);
    EXPECT_EQ(Heard(), "");
    updater.ChangeWaitToUpdateList(late);
    Run(1);
    EXPECT_EQ(Heard(), "late:Start late:Done all ");
}

TEST_F(Updater, BringsARemovedBundleBackFromThePresentServer) {
    const VAssetBundleName room("room4");
    Queue("room4");
    updater.CheckResourceComplete(false);
    updater.UpdateResources();
    updater.RemoveUpdateInfo(room);
    Network().hostsDown = {"content"};
    VOTAConfig::SwitchOTAServerRoot();
    updater.UpdateInfoUri();
    updater.ChangeWaitToUpdateList(room);
    Run(1);
    EXPECT_EQ(Heard(), "room4:Start room4:Done all ");
}

TEST_F(Updater, BeginsNothingWithoutSpaceOrNetwork) {
    Queue("room4");
    updater.CheckResourceComplete(false);
    updater.UpdateResources();
    updater.IsMemoryEnough = false;
    Run(1);
    updater.IsMemoryEnough = true;
    VResourceManagerEx::InternetReachability = 0;
    Run(1);
    EXPECT_EQ(Heard(), "");
    VResourceManagerEx::InternetReachability = 1;
    Run(1);
    EXPECT_TRUE(IsInstalled("room4"));
}
