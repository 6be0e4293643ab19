// Photos of a room: their one dialog, and the device's permission to keep them.
#pragma once

class VMainRoomPhotoDialog;

class VTakePhotoLogic : public VLogicBase {
public:
    static constexpr const char* KEY_FTUE_SHOWN = "vltp.ftue.shown";
    static constexpr const char* KEY_FIRST_REQUEST_GALLERY_PERMISSION = "first_request_gallery_permission";

private:
    ON(GameEvents::VGTP_ShowFtueWhenFirstEnterPhotoMode) { showFtueWhenFirstEnterPhotoMode(); }
    ON(GameEvents::VGTP_ClearFtueShowFlag) { Preferences.Delete(KEY_FTUE_SHOWN); }
    ON(GameEvents::VGTP_ShowMainRoomPhotoDialog, e) {
        showMainRoomPhotoDialog(e.isDecorate, e.callback, e.isOwnedPermission);
    }
    ON(GameEvents::VGTP_CloseRoomPhotoDialog);
    ON(GameEvents::VGTP_RequestGalleryPermission, e);
    ON(SDKManagerEvents::FailedToGrantPermissionToGallery);
    ON(SDKManagerEvents::SucceedInGrantingPermissionToGallery);
    ON(SDKManagerEvents::SaveImageToGalleryDone, e);

    static void showFtueWhenFirstEnterPhotoMode();
    void showMainRoomPhotoDialog(bool isDecorate, Callback<> callback, bool isOwnedPermission);

    Ref<VMainRoomPhotoDialog> m_photoDialog;
    Callback<bool> m_RequestGalleryPermissionCallBack;  // only the latest who asked gets an answer
};
