#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/ui/VUIManager.h"
#include "standin/device/Device.h"
#include "tests/Looks.h"

namespace {
struct StorageHints : Game {
    StorageHints() {
        VEventManager::Instance()->Listen<GameEvents::PromptShowTip>([this](auto&) { ++tips; });
    }
    static void SetFree(int64_t kilobytes) { Device().On("com.velsdk.core.Utils", "getFileSystemFreeSize", kilobytes); }
    int tips = 0;
};
}  // namespace

TEST_F(StorageHints, DownloadsNeedFourTimesTheirSizeAndSomeRoomBesides) {
    constexpr int64_t mebibyte = 1 << 20;
    const auto updater = VResourceManagerEx::ResourceUpdater();
    constexpr int64_t preserved = VResourceManagerEx::PreserveSpace / 1000;
    SetFree(preserved);
    EXPECT_TRUE(VResourceManagerEx::CheckStorageEnoughSilently());
    SetFree(preserved - 1);
    EXPECT_FALSE(VResourceManagerEx::CheckStorageEnoughSilently());
    EXPECT_FALSE(updater->IsMemoryEnough);

    updater->AddResourceUpdate(VAssetBundleName("room4"), 150 * mebibyte, Hash128::Of("room4"));
    updater->CheckResourceComplete(false);
    updater->UpdateResources();
    EXPECT_EQ(VResourceManagerEx::GetUpdateNeedSpaceSize(), 900 * mebibyte);
    SetFree(900 * 1024);
    EXPECT_FALSE(VResourceManagerEx::CheckStorageEnoughSilently());
    EXPECT_EQ(VResourceManagerEx::DumpSizeInfo(),
              "\nDownloading Left Size: 0*3 MB.-- 0*3 MB.with/1000\n"
              "PrepareUpdate Name:room4, Asset Size: 150*3 MB.-- 157.2864*3 MB.with/1000\n"
              "GetUpdateNeedSpaceSize with preserveSpace-1Gb: 900 MB.\n"
              "FileSystemFreeSize: 900 MB.");
}

TEST_F(StorageHints, ThePlayerIsToldNowAndThen) {
    SetFree(1000);
    for (double pause : {0.0, 19.0, 2.0, 1.0}) {
        World::Run(pause);
        VResourceManagerEx::CheckStorageEnoughWeakly();
    }
    EXPECT_EQ(tips, 2);
}

TEST_F(StorageHints, TheDialogTellsHowMuchIsMissingAndSilencesTheTips) {
    LoadTexts();
    const auto updater = VResourceManagerEx::ResourceUpdater();
    updater->AddResourceUpdate(VAssetBundleName("room4"), 50'000'000, Hash128::Of("room4"));
    SetFree(1000);
    VResourceManagerEx::CheckStorageEnoughStrongly();
    World::Run(30);
    ExpectUsable(VUIManager::FindDialogByName("Common_Message_text_Dialog"));
    EXPECT_TRUE(IsShown("还需要150MB空间才能继续下载"));
    Shot("no_space");
    VResourceManagerEx::CheckStorageEnoughWeakly();
    EXPECT_EQ(tips, 0);
    TapOn("知道了");
    World::Run(1);
    VResourceManagerEx::CheckStorageEnoughWeakly();
    EXPECT_EQ(tips, 1);
}

TEST_F(StorageHints, ADialogThatIsClearedAwaySilencesNoTips) {
    SetFree(1000);
    VResourceManagerEx::CheckStorageEnoughStrongly();
    World::Run(30);
    VUIManager::ClearDialogs();
    World::Run(1);
    VResourceManagerEx::CheckStorageEnoughWeakly();
    EXPECT_EQ(tips, 1);
}
