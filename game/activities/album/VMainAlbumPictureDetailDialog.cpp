/*
 * Shows one photo large, lets its description fade after a while, and hands the photo to the share
 * dialog after asking for access to the gallery.
 */
#include "game/activities/album/VMainAlbumPictureDetailDialog.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/room/dialogs/VMainRoomPhotoDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainAlbumPictureDetailDialog, "Main_Album_Picture_Detail_Dialog");

void VMainAlbumPictureDetailDialog::Init(const std::string& picture, const std::string& descId,
                                         const std::string& photoId) {
    constexpr double timeToRead = 3;
    imgPhoto->sprite = picture;
    VLocalizeLabel::SetText(txtDescription, descId);
    // Kept for OnTakePhoto, which passes it on with the picture.
    _photoId = photoId;
    Delay(timeToRead, [this] { PlayObjectAnimation(goDescription, "tips_disappear"); });
}

void VMainAlbumPictureDetailDialog::ShowNewPhotoTip() {
    auto tip = VResourceManager::CreateSync<SceneObject>("Dialogs/Main_Album_Get_Tips_Dialog", newPhotoRoot);
    if (tip) PlayObjectAnimation(tip, "album_appear");
}

void VMainAlbumPictureDetailDialog::OnTakePhoto() {
    // Holds copies of picture and id instead of this dialog, so the answer can come after it has
    // closed. The share dialog opens on a refusal too and is told of it by isPermitted.
    auto share = [picture = imgPhoto->sprite, id = _photoId](bool isPermitted) {
        auto dialog = VUIManager::PushDialog<VMainRoomPhotoDialog>("Main_Room_Photo_Dialog");
        if (dialog) dialog->InitForStoryPhotoShare(isPermitted, picture, id);
    };
    Send(GameEvents::VGTP_RequestGalleryPermission::Create(loose(share)));
}

// The photo's texture is given up here, when the dialog goes.
void VMainAlbumPictureDetailDialog::Removed() { VResourceManagerEx::DestroyRawImageTexture(imgPhoto); }
