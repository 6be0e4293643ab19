// What has a place on a page of the album. It shows itself only while its spread lies open.
#pragma once
#include "game/runtime/VComponentBase.h"

class VAlbumImageNodeBase : public VComponentBase {
public:
    int PageIndex() const { return _pageIndex; }
    virtual Row<VTablePhoto::Entry> PhotoEntry() const { return nullptr; }
    virtual Row<VTableAlbum::Entry> AlbumEntry() const { return nullptr; }
    virtual void UpdateOpenStatus() {}  // the mark of a new photo
    virtual void UpdateUi() {}
    virtual void ReleaseImage() {}
    void PlayAppearAnimation();
    bool IsCollected() const;

protected:
    virtual const char* AnimationName() const { return "A_scale_appear_alpha"; }

    int _pageIndex = 0;
};
