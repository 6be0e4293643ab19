/*
 * Shows the album button while the album is enabled and chooses between its gift and new-photo
 * icons, redone at start, on enabling and after the events it listens to.
 */
#include "game/story/dialogs/VStoryAlbumButton.h"

#include "engine/scene/Template.h"
#include "game/activities/album/VAlbumData.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VStoryAlbumButton, "VStoryAlbumButton");

void VStoryAlbumButton::UpdateStatus() {
    VAlbumData& album = *VUserData::Current()->albumData;
    object->SetActive(album.IsAlbumEnabled());
    if (!album.IsAlbumEnabled()) return;
    bool hasGift = bool(album.ClaimableAlbum());
    // UpdateStatus runs repeatedly, so an earlier animation is ended first.
    StopObjectAnimation(goGiftIcon);
    goGiftIcon->SetActive(hasGift);
    goNewIcon->SetActive(!hasGift && album.NewestAlbum());
    if (hasGift) PlayObjectAnimation(goGiftIcon, ScaleAnimation);
}
