#include "game/home/photo/VTakePhotoLogic.h"

#include "game/platform/VPlatformUtils.h"
#include "game/room/dialogs/VMainRoomPhotoDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VMainThreadRunner.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

LOGIC(VTakePhotoLogic, 370);

void VTakePhotoLogic::showFtueWhenFirstEnterPhotoMode() {
    if (Preferences.Has(KEY_FTUE_SHOWN)) return;
    Preferences.SetInt(KEY_FTUE_SHOWN, 1);
    auto tip = VCommonMessageDialog::Show(false, false, {});
    VLocalizeLabel::SetText(tip->titleLabel, "TID_UI_TIPS");
    VLocalizeLabel::SetText(tip->messageLabel, "TID_UI_PHOTO_MODE_SHOW_UI_DESC");
    VLocalizeLabel::SetText(tip->buttonOneLabel, "TID_UI_OK");
}

void VTakePhotoLogic::showMainRoomPhotoDialog(bool isDecorate, Callback<> callback, bool isOwnedPermission) {
    if (m_photoDialog) return;
    m_photoDialog = VUIManager::PushDialog<VMainRoomPhotoDialog>("Main_Room_Photo_Dialog");
    m_photoDialog->Init(isDecorate, std::move(callback), isOwnedPermission);
}

void VTakePhotoLogic::On(GameEvents::VGTP_CloseRoomPhotoDialog&) {
    Send<GameEvents::VGTP_ExitPhotoMode>();
    m_photoDialog = nullptr;
}

// ---- the gallery ----

void VTakePhotoLogic::On(GameEvents::VGTP_RequestGalleryPermission& e) {
    m_RequestGalleryPermissionCallBack = e.callBack;
    VPlatformUtils::Instance().RequestGalleryPermission();
}

void VTakePhotoLogic::On(SDKManagerEvents::SucceedInGrantingPermissionToGallery&) {
    auto answer = std::exchange(m_RequestGalleryPermissionCallBack, nullptr);
    if (!answer) return;
    Log::Info("TakePhoto SucceedInGrantingPermissionToGallery callBack true");
    answer(true);
}

// Who refuses for the first time is told where he can allow it. Nobody gets an answer then, so that he may try again.
void VTakePhotoLogic::On(SDKManagerEvents::FailedToGrantPermissionToGallery&) {
    Log::Info("TakePhoto FailedToGrantPermissionToGallery");
    auto answer = std::exchange(m_RequestGalleryPermissionCallBack, nullptr);
    if (!answer) return;
    if (Preferences.Has(KEY_FIRST_REQUEST_GALLERY_PERMISSION)) {
        Log::Info("TakePhoto FailedToGrantPermissionToGallery callBack false");
        return answer(false);
    }
    Log::Info("TakePhoto FailedToGrantPermissionToGallery showTips");
    GameUtils::Prompt("TID_UI_PHOTO_REQUST_TIPS");
    Preferences.SetInt(KEY_FIRST_REQUEST_GALLERY_PERMISSION, 0);
}

void VTakePhotoLogic::On(SDKManagerEvents::SaveImageToGalleryDone& e) {
    VMainThreadRunner::CallInMainThread(own([this, isSaved = e.successful] {
        GameUtils::Prompt(isSaved ? "TID_CODE_SUCCESSFUL_SAVED" : "TID_CODE_FAILED_TO_SAVE");
        if (isSaved) m_photoDialog = nullptr;  // the next photo need not wait until this one is closed
    }));
}
