#include "game/home/photo/VTakePhotoLogic.h"
#include "game/ui/VUIManager.h"
#include "standin/device/Device.h"
#include "tests/game/home/AtHome.h"

using namespace GameEvents;

namespace {
struct TakingPhotos : AtHome {
    TakingPhotos() {
        Device().On("com.velsdk.core.Utils", "requestGalleryPermission", false);  // it asks the player
        AddLogic<VTakePhotoLogic>();
    }
    void AskForGallery(const char* who) {
        Send(VGTP_RequestGalleryPermission::Create(
            loose([this, who](bool may) { heard += Format("{0} {1}", who, may); })));
    }
};
}  // namespace

TEST_F(TakingPhotos, TheFirstRefusalIsExplainedAndTheSecondIsAnAnswer) {
    Hear<PromptShowTip>("tip");
    AskForGallery("first");
    Send<SDKManagerEvents::FailedToGrantPermissionToGallery>();
    EXPECT_EQ(Heard(), "tip");
    AskForGallery("second");
    Send<SDKManagerEvents::FailedToGrantPermissionToGallery>();
    EXPECT_EQ(Heard(), "second False");
}

TEST_F(TakingPhotos, OnlyTheLastWhoAskedIsAnsweredAndOnlyOnce) {
    AskForGallery("first");
    AskForGallery("second");
    Send<SDKManagerEvents::SucceedInGrantingPermissionToGallery>();
    Send<SDKManagerEvents::SucceedInGrantingPermissionToGallery>();
    EXPECT_EQ(Heard(), "second True");
}

TEST_F(TakingPhotos, TheTipAndTheDialogComeOnce) {
    for (int twice = 0; twice < 2; ++twice) {
        Send<VGTP_ShowFtueWhenFirstEnterPhotoMode>();
        Send(VGTP_ShowMainRoomPhotoDialog::Create(false, {}, false));
    }
    EXPECT_EQ(VUIManager::GetDialogDepth(), 2);
}
