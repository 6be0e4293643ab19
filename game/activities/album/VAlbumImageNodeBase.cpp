/*
 * Asks the subclass for its photo and its animation; a node without a photo counts as not
 * collected.
 */
#include "game/activities/album/VAlbumImageNodeBase.h"

#include "game/activities/album/VAlbumData.h"

bool VAlbumImageNodeBase::IsCollected() const {
    return PhotoEntry() && VAlbumData::Current().IsPhotoCollected(PhotoEntry()->Id);
}

void VAlbumImageNodeBase::PlayAppearAnimation() {
    object->SetActive(true);
    PlayAnimation(AnimationName());
    Send<GameEvents::LoadImageCompleted>();
}
