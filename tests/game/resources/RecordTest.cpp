#include <sys/resource.h>

#include <csignal>

#include "engine/io/Files.h"
#include "game/resources/records/VResourceRecord.h"
#include "game/runtime/VGameConfig.h"
#include "tests/game/resources/Bundles.h"

namespace {
struct ResourceRecords : Game {
    ResourceRecords() {
        record.Version = 431;
        record.ReadWritePath = dataFolder;
        record.SetBundle(Bundles::Pack("room4", {}, 431).info);
        record.SetBundle(Shared<VAssetBundleInfo>::Make(VAssetBundleName("ui", "hd"), VLoadType::LoadFromFile, 7,
                                                        Hash128::Of("ui"), false, 430));
        record.SetAsset("assets/resources/rooms/room4/roomanchor", VAssetBundleName("room4"));
        record.SetAsset("assets/resources/icon/room/bed", VAssetBundleName("ui", "hd"));
        record.SetDependencies("assets/resources/icon/room/bed", {"assets/resources/icon/room/sheet"});
    }
    static std::string Described(const VResourceRecord& record) {
        std::string text = Format("{0}:", record.Version);
        for (auto& [name, info] : record.AssetBundleInfos())
            text += Format(" {0} {1} {2} {3}", name.FullName(), info->Length, info->ResourceHash128.Text(),
                           info->BundleVersion);
        for (auto& [key, info] : record.AssetInfos()) text += Format(" {0}={1}", key, info.AssetBundleName->FullName());
        return text;
    }
    static bool Reads(const std::string& bytes) { return VResourceRecord().Init(bytes); }
    VResourceRecord record;
};
}  // namespace

TEST_F(ResourceRecords, ComeBackAsTheyWereSaved) {
    ASSERT_TRUE(record.Save("resource"));
    VResourceRecord read, fromJson;
    ASSERT_TRUE(read.Init(*Files::Read(dataFolder + "/resource")));
    EXPECT_EQ(Described(read), Described(record));
    EXPECT_EQ(read.NativeVersion, VGameConfig::NativeVersion);
    EXPECT_EQ(read.GetABInfo(VAssetBundleName("ui", "hd"))->LoadType, VLoadType::LoadFromCache);
    EXPECT_TRUE(read.AssetDependencyInfos().empty());

    ASSERT_TRUE(record.SaveJson("resource.json"));
    ASSERT_TRUE(fromJson.LoadJson(*Files::Read(dataFolder + "/resource.json"), false));
    EXPECT_EQ(Described(fromJson), Described(record));
    EXPECT_EQ(fromJson.GetAssetDependencyInfo("assets/resources/icon/room/bed")->Count(), 1);
}

TEST_F(ResourceRecords, FindAssetsByPathsInAnyCaseAndBundlesByTheirFullNames) {
    EXPECT_EQ(record.GetAssetInfo("Icon/Room/Bed.png")->AssetBundleName->FullName(), "ui.hd");
    EXPECT_TRUE(record.GetAssetInfo("Assets/Resources/Icon/Room/Bed"));
    EXPECT_FALSE(record.GetAssetInfo("Icon/Room/Lamp"));
    record.SetAsset("assets/resources/event/moon.2/lamp", VAssetBundleName("ui.hd"));
    EXPECT_TRUE(record.GetAssetInfo("Event/moon.2/lamp")) << "a folder has no ending";
    EXPECT_TRUE(record.GetABInfo(VAssetBundleName("ui.hd")));
    EXPECT_FALSE(record.GetABInfo(VAssetBundleName("ui")));
    EXPECT_THROW(VAssetBundleName(""), Error);
    record.RemoveAssetForResourceName(VAssetBundleName("ui.hd"));
    EXPECT_FALSE(record.GetAssetInfo("Icon/Room/Bed"));
    EXPECT_TRUE(record.AssetDependencyInfos().empty());
}

// A download may end anywhere, and hold anything.
TEST_F(ResourceRecords, DamagedOnesAreRefused) {
    const std::string bytes = record.Bytes();
    for (size_t length = 0; length < bytes.size(); ++length) EXPECT_FALSE(Reads(bytes.substr(0, length))) << length;
    for (size_t at = 0; at < bytes.size(); ++at)
        for (char spoilt : {'\0', '\x7f', '\xff'}) {
            std::string other = bytes;
            other[at] = spoilt;
            Reads(other);  // whatever it says, nothing is read beyond the end
        }
    EXPECT_TRUE(Logged("the data is too short"));
    EXPECT_TRUE(Logged("record path  data is null"));
    for (const char* name : {"/room", "../..", "..\\ab"}) {
        EXPECT_FALSE(Reads(Replace(bytes, "room4", name))) << name;
        EXPECT_TRUE(Logged("unfit bundle name"));
    }
    for (auto& line : Log::lines)  // whatever else is said of the damaged ones
        if (line[0] == 'E') Logged(line.substr(2));
}

TEST_F(ResourceRecords, AFullDiskLeavesTheOldFile) {
    ASSERT_TRUE(record.Save("resource"));
    const std::string before = *Files::Read(dataFolder + "/resource");
    std::signal(SIGXFSZ, SIG_IGN);
    const rlimit full{100, RLIM_INFINITY}, free{RLIM_INFINITY, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &full);
    record.Version = 500;
    const bool isSaved = record.Save("resource");
    setrlimit(RLIMIT_FSIZE, &free);
    EXPECT_FALSE(isSaved);
    EXPECT_TRUE(Logged("cannot write"));
    EXPECT_EQ(Files::Read(dataFolder + "/resource"), before);
    EXPECT_EQ(Files::List(dataFolder), std::vector<std::string>{"resource"});
}
