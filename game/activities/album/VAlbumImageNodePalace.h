// A photo of the palace's story.
#pragma once
#include "game/activities/album/VAlbumImageNode.h"

class VAlbumImageNodePalace : public VAlbumImageNode {
public:
    void Init(Row<VTableAlbum::Entry> album, Row<VTablePhoto::Entry> photo, int pageIndex, bool isExpired);

private:
    void TellWhyLocked() const override;

    NODE(SceneObject, RunningRoot, ExpiredRoot);  // of the lock: he may still get it; the season is over
};
