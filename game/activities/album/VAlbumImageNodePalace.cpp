/*
 * Adds the palace's season to a photo's place: which lock is shown and whether it takes clicks.
 */
#include "game/activities/album/VAlbumImageNodePalace.h"

#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VAlbumImageNodePalace, "VAlbumImageNodePalace");

void VAlbumImageNodePalace::Init(Row<VTableAlbum::Entry> album, Row<VTablePhoto::Entry> photo, int pageIndex,
                                 bool isExpired) {
    VAlbumImageNode::Init(album, photo, pageIndex);
    RunningRoot->SetActive(!isExpired);
    ExpiredRoot->SetActive(isExpired);
    // After the season a locked photo ignores clicks, while a collected one still opens.
    object->Get<Button>()->interactable = IsCollected() || !isExpired;
}

void VAlbumImageNodePalace::TellWhyLocked() const { GameUtils::Prompt("TID_UI_PALACE_STORY_UNLOCK"); }
