#include "engine/audio/AudioSource.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VResourceLoader.h"
#include "tests/game/palace/Season.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tests/game/resources/Bundles.h"

struct ResourceManager : Game {};

TEST_F(ResourceManager, GivesWhatIsAskedForOrNone) {
    auto parent = SceneObject::Make("parent");
    EXPECT_EQ(VResourceManager::CreateSync<AudioSource>("Audio/BaseAudio", parent)->object->Parent(), parent);
    EXPECT_EQ(VResourceManager::CreateSync<Sprite>("coin"), "coin");
    EXPECT_TRUE(VResourceManager::CreateSync<AudioClip>("Sound/ui_coin_en"));
    EXPECT_TRUE(VResourceManager::CreateSync<TextAsset>("Sounds/sounds"));
    for (std::string other : {"", "no/such", "Sounds/sounds", "https://host/avatar"}) {
        EXPECT_FALSE(VResourceManager::CreateSync<SceneObject>(other)) << other;
        EXPECT_FALSE(VResourceManager::CreateSync<AudioClip>(other)) << other;
        EXPECT_FALSE(VResourceManager::CreateSync<Texture>(other)) << other;
    }
    for (std::string other : {"", "no/such", "https://host/avatar"})
        EXPECT_EQ(VResourceManager::CreateSync<Sprite>(other), "") << other;
}

TEST_F(ResourceManager, AnswersLaterButForAnEmptyPath) {
    std::string heard;
    for (std::string path : {"Sound/ui_coin_en", "Audio/BaseAudio", ""}) {
        auto made = loose(
            [&heard, path](Shared<AudioClip> clip) { heard += path + (clip && clip->Length() > 0 ? "+ " : "- "); });
        VResourceManager::CreateAsync<AudioClip>(path, made);
    }
    EXPECT_EQ(heard, "- ");
    World::Run(0.1);
    EXPECT_EQ(heard, "- Sound/ui_coin_en+ Audio/BaseAudio- ");
    EXPECT_TRUE(Logged("LoadAsset success assetName:Sound/ui_coin_en"));
    EXPECT_TRUE(Logged("LoadAsset fail assetName:Audio/BaseAudio status:NotExist"));
}

TEST_F(ResourceManager, AnAssetThatCannotBeMadeIsReported) {
    std::string heard;
    VResourceManagerEx::ResourceLoader().LoadAsset(
        "Sounds/sounds", []() -> bool { throw Error("no such part"); },
        {{}, loose([&](VLoadResourceStatus status, const std::string&) { heard += NameOf(status); })});
    World::Run(0.1);
    EXPECT_EQ(heard, "NotExist");
    EXPECT_TRUE(Logged("no such part"));
}

TEST_F(ResourceManager, AnAssetOfTheAppIsWholeAtOnce) {
    float progress = 0;
    VResourceManagerEx::ResourceLoader().LoadAsset("Sounds/sounds", [] { return true; },
                                                   {{}, {}, loose([&](float part) { progress = part; })});
    World::Run(0.1);
    EXPECT_EQ(progress, 1);
}

TEST_F(ResourceManager, KnowsWhichBundlesAreReady) {
    using enum VResourceStatus;
    const std::tuple<VResourceStatus, bool, bool> cases[] = {{None, true, false},        {DownloadWait, false, true},
                                                             {Downloading, false, true}, {BundleUnuse, true, false},
                                                             {BundleReady, true, false}, {ResourceDiscard, true, true}};
    for (auto [status, downloaded, notReady] : cases) {
        const VAssetBundle bundle = Bundles::Pack(NameOf(status)).info;
        Bundles::Set(NameOf(status), status);
        EXPECT_EQ(VResourceManager::IsAssetDownloaded(bundle, true), downloaded) << NameOf(status);
        EXPECT_EQ(VResourceManager::IsAssetNotReady(bundle, true), notReady) << NameOf(status);
    }
    EXPECT_FALSE(VResourceManager::IsAssetDownloaded(nullptr, false));
    EXPECT_TRUE(VResourceManager::IsAssetNotReady(nullptr, false));
    EXPECT_TRUE(Logged("info is null------"));
}

struct ResourcesOfAPlayer : LivePlayer {};

TEST_F(ResourcesOfAPlayer, ARoomNeedsBundlesOfItsHouseItsKindAndItsSeason) {
    Fill(VTableManager::GetHouse(), {{{"ID_ID", "1"}, {"ID_ROOM_1", "1"}}, {{"ID_ID", "5"}, {"ID_ROOM_1", "2"}}});
    Fill(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_BG_RES", "a"}},
                                    {{"ID_ID", "2"}, {"ID_BG_RES", "b"}, {"ID_TYPE", "pet"}},
                                    {{"ID_ID", "3"}, {"ID_TYPE", "palace"}}});
    for (std::string name : {"house_1", "character_common", "pet", "palace", "collection"})
        Bundles::Set(name, VResourceStatus::DownloadWait);
    Bundles::Set("room1", VResourceStatus::BundleUnuse, {"a/RoomAnchor"});
    Bundles::Set("shabby", VResourceStatus::BundleUnuse, {"a/RoomDialog"});
    Bundles::Set("room2", VResourceStatus::BundleUnuse, {"b/RoomDialog"});
    auto bundlesOf = [](int room) {
        std::string names;
        for (auto info : VResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(room))
            names += info->AssetBundleName.FullName() + " ";
        return names;
    };
    EXPECT_EQ(bundlesOf(1), "room1 house_1 ");
    EXPECT_EQ(bundlesOf(2), "room2 character_common pet ");
    EXPECT_EQ(bundlesOf(3), "character_common ");
    EXPECT_EQ(bundlesOf(4), "");
    Fill(VTableManager::GetHouse(), {{{"ID_ID", "9"}, {"ID_ROOM_1", "3"}}});
    const Cells ofHouse{{"ID_HOUSE_ID", "9"}};
    Season season(VPalaceTimeState::Running, {{"ID_OTA_BUNDLE", ""}}, ofHouse);
    EXPECT_THROW(bundlesOf(3), Error) << "a season without a bundle";
    Season::FillTables({{"ID_OTA_BUNDLE", "palace"}, {"ID_COLLECTION_OTA_BUNDLE", "collection"}}, ofHouse);
    EXPECT_EQ(bundlesOf(3), "character_common palace collection ");
}
