/*
 * Shows one place of the album as a photo, a lock or a promise, and answers clicks on it. Init
 * only stores the rows; UpdateUi chooses the look and starts loading the picture, which ShowPhoto
 * puts in place later. _allowClick ties them together, as it holds clicks on a collected photo
 * back until ShowPhoto has run. A click then ends in a prompt or in the detail dialog, which also
 * takes the new mark off the photo.
 */
#include "game/activities/album/VAlbumImageNode.h"

#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VMainAlbumPictureDetailDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/story/VStoryHelper.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VAlbumImageNode, "VAlbumImageNode");

void VAlbumImageNode::Init(Row<VTableAlbum::Entry> album, Row<VTablePhoto::Entry> photo, int pageIndex) {
    _albumEntry = album;
    _photoEntry = photo;
    _pageIndex = pageIndex;
}

void VAlbumImageNode::UpdateOpenStatus() {
    goNewIcon->SetActive(_photoEntry && VAlbumData::Current().IsNewPhoto(_photoEntry->Id));
}

void VAlbumImageNode::UpdateUi() {
    const bool isCollected = IsCollected();
    UpdateOpenStatus();
    UpdateFestivalStatus();
    imgForeshow->object->SetActive(!_photoEntry);
    goLock->SetActive(_photoEntry && !isCollected);
    goTitle->SetActive(isCollected);
    goLoading->SetActive(isCollected);
    imgPhoto->object->SetActive(false);
    // A locked or foreshown place has nothing to load and only prompts, so it can be clicked at
    // once.
    _allowClick = !isCollected;
    if (!isCollected) return;
    VLocalizeLabel::SetText(txtTitle, _photoEntry->Title);
    auto show = [this](std::string sprite) {
        // Loading may end after the node has gone, so that is asked before its nodes are touched.
        if (!gone() && !sprite.empty()) ShowPhoto(sprite);
    };
    VStoryHelper::LoadStoryImageAsync(_photoEntry->Resource, own(show), false);
}

void VAlbumImageNode::UpdateFestivalStatus() {
    const bool isOfFestival = _albumEntry && _albumEntry->Type == VGameTableTools::AlbumTypeEvent;
    goFestivalRoot->SetActive(isOfFestival);
    if (!isOfFestival) return;
    imgFestivalIcon->sprite = VResourceManager::CreateSync<Sprite>(_albumEntry->IconResource);
    VLocalizeLabel::SetText(txtFestivalTitle, _albumEntry->AlbumTitle);
}

void VAlbumImageNode::ShowPhoto(const std::string& sprite) {
    // The old picture is released before its name is overwritten, since ReleaseImage works on what
    // imgPhoto holds. The same picture arriving again is kept.
    if (imgPhoto->sprite != sprite) ReleaseImage();  // it may have been asked for twice
    imgPhoto->sprite = sprite;
    imgPhoto->object->SetActive(true);
    goLoading->SetActive(false);
    _allowClick = true;
}

void VAlbumImageNode::ReleaseImage() { VResourceManagerEx::DestroyRawImageTexture(imgPhoto); }

void VAlbumImageNode::OnClick() {
    if (!_allowClick) return;
    // This has to come before IsCollected, which is false without a photo too: TellWhyLocked reads
    // the photo's row.
    if (!_photoEntry) return GameUtils::Prompt("TID_CODE_MORE_FESTIVAL_PHOTO");
    if (!IsCollected()) return TellWhyLocked();
    ShowMainAlbumPictureDetailDialog();
}

void VAlbumImageNode::TellWhyLocked() const {
    auto ofRecharge = VTotalRechargeHelper::GetFinalPhotoEntry();
    // Tested before the album's type, so the photo of the recharge gets its own text whichever
    // album it is in.
    if (ofRecharge && ofRecharge->Id == _photoEntry->Id) return GameUtils::Prompt("TID_CODE_LOCK_SPECIAL_PICTURE_TIPS");
    const bool isOfStory = _albumEntry->Type == VGameTableTools::AlbumTypeMain;
    GameUtils::Prompt(isOfStory ? "TID_CODE_DONT_HAVE_PICTURE" : "TID_CODE_UNKNOW_PICTURE");
}

void VAlbumImageNode::ShowMainAlbumPictureDetailDialog() {
    // The row is copied, so the dialog describes the photo that was clicked even if Init gives
    // this node another one while it loads.
    auto show = own([this, photo = _photoEntry](std::string sprite) {
        auto detail =
            VUIManager::PushDialogIfNotExist<VMainAlbumPictureDetailDialog>("Main_Album_Picture_Detail_Dialog");
        // Without a dialog the photo stays new, as he has not seen it large.
        if (!detail) return;
        detail->Init(sprite, photo->Desc, photo->Id);
        VAlbumData::Current().OpenPhoto(photo->Id);
        Send<GameEvents::ShowPhotoDetail>();
        // Only the icon needs this node. It is updated after OpenPhoto, so it reads the list
        // without this photo.
        if (!gone()) UpdateOpenStatus();
    });
    VStoryHelper::LoadStoryImageAsync(_photoEntry->Resource, show, false);
}
