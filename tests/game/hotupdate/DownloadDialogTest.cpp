#include "engine/scene/Application.h"
#include "game/hotupdate/VMainOTAResDownloadDialog.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct DownloadDialog : LivePlayer {
    Ref<VMainOTAResDownloadDialog> Open(int topRoomId = -1) {
        auto dialog = VUIManager::PushDialog<VMainOTAResDownloadDialog>("Main_Ota_Res_Download_Dialog");
        dialog->Init(Shared<VDownloadingTaskInfo>::Make(topRoomId), loose([this] { return isThere; }),
                     loose([this] { ++calls; }));
        World::Run(1);
        return dialog;
    }
    bool isThere = false;
    int calls = 0;
};
}  // namespace

TEST_F(DownloadDialog, TellsOfTheComparisonAndThenOfTheDownload) {
    VResourceManagerEx::diffInited = false;
    const auto dialog = Open(2);
    EXPECT_TRUE(IsShown("检查资源") && IsShown("0%"));
    ExpectUsable(dialog);
    Shot("comparing");

    VResourceManagerEx::diffInited = true;
    World::Run(1.1);
    EXPECT_TRUE(IsShown("下载资源") && IsShown("0/0"));
    ExpectUsable(dialog);
    Shot("downloading");

    Application::hasNetwork = false;
    World::Run(1.1);
    EXPECT_TRUE(IsShown("网络未连接，下载已暂停"));
    ExpectUsable(dialog);
    Shot("without network");
}

TEST_F(DownloadDialog, ClosesItselfWhenTheContentIsThere) {
    const auto dialog = Open();
    World::Run(3);
    EXPECT_TRUE(dialog && calls == 0);
    isThere = true;
    World::Run(3);
    EXPECT_FALSE(dialog);
    EXPECT_EQ(calls, 1);
}

TEST_F(DownloadDialog, KnowsWhatABundleHolds) {
    using enum VDownloadingTaskInfo::ResType;
    Fill(VTableManager::GetEvent(), {{{"ID_ID", "1"}, {"ID_OTA_BUNDLE", "picnic"}}});
    for (auto [name, type] : {std::pair{"character_common", Data},
                              {"brand_room", Brand},
                              {"house_room", Story},
                              {"room_icon", Room},
                              {"picnic", Event},
                              {"--", Others}})
        EXPECT_EQ(VDownloadingTaskInfo::TypeOf(name), type) << name;
}
