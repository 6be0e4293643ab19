// The pages of one kind of album. Those that lie open together are a spread.
#pragma once
#include "game/activities/album/VAlbumImageNode.h"

class VAlbumBaseTabContent : public VComponentBase {
public:
    using Album = Row<VTableAlbum::Entry>;
    using Albums = List<Album>;

    void Init(Albums albums);  // by their order
    bool IsVisible() const { return _isVisible; }

    virtual bool RewardTitleIsVisible() const { return false; }  // the chest above the pages

    // These only choose the spread that the next Refresh opens.
    virtual void SwitchToWithLocatedAlbum(Album /*album*/) {}  // the album has a chest or a new photo
    void SwitchToGivenAlbum(int albumId);
    void SwitchToGivenPhoto(const std::string& photoId);
    void FlipToLast();  // as far as there are photos

    void ChangePrevPage();
    void ChangeNextPage();
    void Refresh() { ChangePage(CurrentIndex); }
    bool CheckExistPrevPage() const { return CurrentIndex > 0; }
    virtual bool CheckExistNextPage() const { return Pages.Has(CurrentIndex + PageIndexStep()); }
    virtual bool CanChangePrevPage() const { return HasPhotosAt(CurrentIndex - PageIndexStep()); }
    virtual bool CanChangeNextPage() const { return HasPhotosAt(CurrentIndex + PageIndexStep()); }

protected:
    using Nodes = List<Ref<VAlbumImageNodeBase>>;
    virtual void OnInit() {}
    virtual int PageIndexStep() const { return 2; }
    virtual bool TabIsVisibleAlways() const { return false; }
    virtual bool TabIsVisibleCondition() const { return true; }  // beside having albums
    virtual bool HasPhotosAt(int firstPage) const;               // collected ones
    virtual const char* TipAtLastPage() const { return TipForLocked; }
    virtual void ChangePage(int currentIndex);
    void MarkPhotosSeen() const;  // of the open spread

    Ref<SceneObject> AddPage(const std::string& name);
    template <class Node = VAlbumImageNode> Ref<Node> AddNode(const char* templateName, int pageIndex) {
        return MakeNode(templateName, pageIndex)->template Get<Node>();
    }
    Nodes NodesAt(int firstPage) const;
    Nodes GetImageNodesForCurrentPage() const { return NodesAt(CurrentIndex); }

    static constexpr const char* TipForLocked = "TID_CODE_LOCK_PICTURE_SET_TIPS";
    static constexpr const char* ImageNode = "Dialogs/Main_Album_Image_Node";

    NODE(SceneObject, goPageParent);
    Albums AlbumEntries;
    List<Ref<SceneObject>> Pages;  // one that is as large as a spread counts twice
    Nodes ImageNodes;
    int CurrentIndex = 0;  // of the spread's first page

private:
    Ref<SceneObject> MakeNode(const char* templateName, int pageIndex);
    void ShowPhotos();
    void SwitchTo(const Function<bool(VAlbumImageNodeBase&)>& isWanted);
    bool _isVisible = false;
};

// The story's albums: a spread each, with a chest for a full one.
class VAlbumMainTabContent : public VAlbumBaseTabContent {
public:
    bool RewardTitleIsVisible() const override { return true; }
    void SwitchToWithLocatedAlbum(Album album) override { SwitchToGivenAlbum(album->Id); }

private:
    void OnInit() override;
    void ChangePage(int currentIndex) override;

    NODE(SceneObject, goBigPageParent);
};

// Single photos of this and that. All of them can be looked at, also while they are locked.
class VAlbumExtraTabContent : public VAlbumBaseTabContent {
public:
    bool CanChangePrevPage() const override { return true; }
    bool CanChangeNextPage() const override { return true; }

private:
    void OnInit() override;
    void ChangePage(int currentIndex) override;
};
