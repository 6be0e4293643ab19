#include "engine/io/Files.h"
#include "game/resources/download/VDownloadComponent.h"
#include "game/runtime/VGameConfig.h"
#include "standin/server/Transport.h"

namespace {
struct Download : Game {
    Download() {
        Add<VDownloadComponent>();
        World::Frame();
        Network().server.mirrors.Publish(431, {{"list", "0123456789"}});
        manager.DownloadSuccess += loose([this](const VDownloadEventArgs&) { outcome = "done"; });
        manager.DownloadFailure += loose([this](const VDownloadEventArgs& e) { outcome = e.ErrorMessage; });
        Files::Write(list, "old");
    }
    std::string Fetch(double seconds = 1) {
        outcome = "nothing yet";
        manager.AddDownload(list, address);
        World::Run(seconds);
        return outcome;
    }
    VDownloadManager& manager = VDownloadManager::Instance();
    const std::string address = VGameConfig::OTAServerUrlRoot + "/431/android/list";
    const std::string list = dataFolder + "/content/list", partial = list + ".download";
    std::string outcome;
};
}  // namespace

TEST_F(Download, ReplacesTheFileOnlyWhenAllOfItIsThere) {
    Network().bytesPerFrame = 4;
    outcome = "nothing yet";
    List<int64_t> lengths;
    manager.DownloadUpdate += loose([&](const VDownloadEventArgs& e) { lengths.push_back(e.CurrentLength); });
    manager.AddDownload(list, address);
    while (lengths.Count() < 2) World::Frame();
    EXPECT_EQ(Files::Read(list), "old");
    World::Run(1);
    EXPECT_EQ(outcome, "done");
    EXPECT_EQ(Files::Read(list), "0123456789");
    EXPECT_EQ(lengths, (List<int64_t>{4, 8}));
    EXPECT_GT(manager.CurrentSpeed(), 0);
}

TEST_F(Download, GoesOnWhereAnEarlierRunWasCutOff) {
    std::string range;
    Network().tamper = [&](WebRequest& request) { range = request.headers.empty() ? "" : request.headers[0].value; };
    Files::Write(partial, "01234");
    EXPECT_EQ(Fetch(), "done");
    EXPECT_EQ(range, "bytes=5-");
    EXPECT_EQ(Files::Read(list), "0123456789");
    EXPECT_FALSE(Files::Exists(partial));
}

TEST_F(Download, TakesAllOfItFromAServerWithoutRanges) {
    Network().tamper = [](WebRequest& request) {
        request.status = 200;
        request.answer = "0123456789";
    };
    Files::Write(partial, "01234");
    EXPECT_EQ(Fetch(), "done");
    EXPECT_EQ(Files::Read(list), "0123456789");
}

TEST_F(Download, MendsItselfAfterAPartThatIsNoPart) {
    Files::Write(partial, "0123456789 and more");
    EXPECT_EQ(Fetch(), "HTTP/1.1 416");
    EXPECT_EQ(Files::Read(list), "old");
    EXPECT_EQ(Fetch(), "done");
}

TEST_F(Download, LeavesTheOldFileWhenItFails) {
    Network().hostsDown = {"content"};
    EXPECT_EQ(Fetch(), "Couldn't connect to server");
    Network().hostsDown = {};
    manager.AddDownload(list, address + "-of-nothing");
    World::Run(1);
    EXPECT_EQ(outcome, "HTTP/1.1 404");
    EXPECT_EQ(Files::Read(list), "old");

    manager.AddDownload(list + "/below/a/file", address);  // as on a full disk: it cannot be written
    World::Run(1);
    EXPECT_NE(outcome.find("Cannot write"), outcome.npos);
    EXPECT_TRUE(Logged("Not a directory"));
}

TEST_F(Download, GivesUpAfterAWhileWithoutNewsUnlessTheNetworkIsGone) {
    Network().holds = [](const WebRequest&) { return true; };
    EXPECT_EQ(Fetch(29), "nothing yet");
    manager.InternetReachability = 0;
    World::Run(60);
    EXPECT_EQ(outcome, "nothing yet");
    manager.InternetReachability = 1;
    World::Run(2);
    EXPECT_EQ(outcome, "Timeout");
}

TEST(DownloadCounter, ForgetsWhatIsLongAgo) {
    VDownloadCounter counter(1, 30);
    counter.RecordDownloadedLength(3000);
    counter.Update(1);
    EXPECT_EQ(counter.CurrentSpeed(), 3000);
    for (int second = 0; second < 28; ++second) counter.Update(1);
    EXPECT_NEAR(counter.CurrentSpeed(), 3000 / 29.f, 0.1);
    counter.Update(1);
    EXPECT_EQ(counter.CurrentSpeed(), 0);
}
