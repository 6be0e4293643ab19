// A place for a photo in the album: the photo, or a lock until it is collected.
#pragma once
#include "game/runtime/VComponentBase.h"

class VAlbumImageNode : public VComponentBase {
public:
    void Init(Row<VTableAlbum::Entry> album, Row<VTablePhoto::Entry> photo, int pageIndex);
    void UpdateOpenStatus();
    void UpdateUi();
    void Appear();
    void ReleaseImage();
    CLICK(OnClick);

    int PageIndex() const { return _pageIndex; }
    Row<VTableAlbum::Entry> AlbumEntry() const { return _albumEntry; }
    Row<VTablePhoto::Entry> PhotoEntry() const { return _photoEntry; }
    bool IsCollected() const;

private:
    void Removed() override { ReleaseImage(); }
    void ShowPhoto(const std::string& sprite);
    void ShowMainAlbumPictureDetailDialog();

    NODE(SceneObject, goNewIcon, goLock, goLoading, goTitle);
    NODE(Image, imgPhoto);
    NODE(Text, txtTitle);

    int _pageIndex = 0;
    Row<VTablePhoto::Entry> _photoEntry;  // none: the table lacks it
    Row<VTableAlbum::Entry> _albumEntry;
    bool _allowClick = false;  // not while its picture loads
};
