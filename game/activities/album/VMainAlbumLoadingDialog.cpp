/*
 * Shows the chest that the album will probably open with and then counts places for photos. The
 * opened spread tells their number through LoadImageNumbers, each LoadImageCompleted adds one, and
 * the cover goes once the count has reached the number. The two may arrive in either order.
 */
#include "game/activities/album/VMainAlbumLoadingDialog.h"

#include "game/activities/album/VAlbumData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VMainAlbumLoadingDialog, "VMainAlbumLoadingDialog");

// Roughly what the album will open at. Only the chests of the story's albums are shown meanwhile.
static Row<VTableAlbum::Entry> likelyAlbum() {
    VAlbumData& record = VAlbumData::Current();
    // Asks for the main type alone, while the album itself takes a claimable album of any type.
    if (auto album = record.ClaimableAlbum(VGameTableTools::AlbumTypeMain)) return album;
    if (auto album = record.NewestAlbum()) return album;
    auto photo = record.NewestPhoto();
    return photo ? VGameTableTools::GetAlbumByPhoto(photo->Id) : nullptr;
}

void VMainAlbumLoadingDialog::Init(const Ref<VAlbumProgressRewardNode>& reward) {
    auto album = likelyAlbum();
    const bool hasChest = album && album->Type == VGameTableTools::AlbumTypeMain;
    reward->object->SetActive(hasChest);
    if (hasChest) reward->Init(album->Id, true);
    PlayAnimation("form_alpha_open", [] { Send<GameEvents::AlbumLoadingAnimated>(); });
}

void VMainAlbumLoadingDialog::On(GameEvents::LoadImageNumbers& e) {
    _loadAll = e.Num;
    EndWhenLoaded();
}

void VMainAlbumLoadingDialog::EndWhenLoaded() {
    // Before the number is known, completed places are merely counted. A spread with no places
    // ends the wait at once.
    if (_loadAll >= 0 && _loadCount >= _loadAll) LoadCompleted();
}

void VMainAlbumLoadingDialog::LoadCompleted() {
    // Later page changes announce new numbers, and closing the album ends up here too; the flag
    // lets AlbumLoadingComplete go out once.
    if (std::exchange(_isOver, true)) return;
    Send<GameEvents::AlbumLoadingComplete>();
    object->SetActive(false);
}
