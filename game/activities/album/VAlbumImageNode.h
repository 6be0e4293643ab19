// A place for a photo in the album: the photo, or a lock until it is collected. Without a photo it promises one of a
// festival to come.
#pragma once
#include "game/activities/album/VAlbumImageNodeBase.h"

class VAlbumImageNode : public VAlbumImageNodeBase {
public:
    void Init(Row<VTableAlbum::Entry> album, Row<VTablePhoto::Entry> photo, int pageIndex);
    void InitForeshow(int pageIndex) { Init(nullptr, nullptr, pageIndex); }
    void UpdateOpenStatus() override;
    void UpdateUi() override;
    void ReleaseImage() override;
    CLICK(OnClick);

    Row<VTableAlbum::Entry> AlbumEntry() const override { return _albumEntry; }
    Row<VTablePhoto::Entry> PhotoEntry() const override { return _photoEntry; }

protected:
    virtual void TellWhyLocked() const;

private:
    void Removed() override { ReleaseImage(); }
    void UpdateFestivalStatus();
    void ShowPhoto(const std::string& sprite);
    void ShowMainAlbumPictureDetailDialog();

    NODE(SceneObject, goNewIcon, goLock, goLoading, goTitle, goFestivalRoot);
    NODE(Image, imgPhoto, imgForeshow, imgFestivalIcon);
    NODE(Text, txtTitle, txtFestivalTitle);

    Row<VTablePhoto::Entry> _photoEntry;  // none: the table lacks it, or one is still to come
    Row<VTableAlbum::Entry> _albumEntry;
    bool _allowClick = false;  // not while its picture loads
};
