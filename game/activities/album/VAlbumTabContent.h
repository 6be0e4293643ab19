// The pages of one kind of album. Two of them lie open at a time: a spread.
#pragma once
#include "game/activities/album/VAlbumImageNode.h"

class VAlbumBaseTabContent : public VComponentBase {
public:
    using Albums = List<Row<VTableAlbum::Entry>>;
    static constexpr int PageIndexStep = 2;

    void Init(Albums albums);  // by their order
    const Albums& AlbumEntries() const { return _albums; }

    virtual bool RewardTitleIsVisible() const { return false; }  // the chest above the pages
    virtual void SwitchToGivenAlbum(int /*albumId*/) {}
    virtual void ChangePage(int currentIndex, bool silent = false);
    virtual void ChangeNextPage() { Turn(1); }
    void ChangePrevPage();
    void Refresh() { ChangePage(CurrentIndex); }
    void FlipToLast(bool silent);  // as far as there are photos
    bool CheckExistPrevPage() const { return CurrentIndex > 0; }
    bool CheckExistNextPage() const { return CurrentIndex + PageIndexStep < Pages.Count(); }
    bool CanChangeNextPage() const { return HasPhotosAt(CurrentIndex + PageIndexStep); }

protected:
    using Nodes = List<Ref<VAlbumImageNode>>;
    virtual void OnInit() {}
    Ref<SceneObject> AddPage(const std::string& name);
    void AddNode(const char* templateName, const Ref<SceneObject>& page, Row<VTableAlbum::Entry> album,
                 const std::string& photoId, int pageIndex);
    void Turn(int spreads) { ChangePage(CurrentIndex + spreads * PageIndexStep); }
    bool HasPhotosAt(int firstPage) const;
    Nodes NodesAt(int firstPage) const;

    NODE(SceneObject, goPageParent);
    Albums _albums;
    List<Ref<SceneObject>> Pages;  // one that is as large as a spread counts twice
    Nodes ImageNodes;
    int CurrentIndex = 0;  // of its left page

private:
    void ShowPhotos();
};

// The story's albums: a spread each, with a chest for a full one.
class VAlbumMainTabContent : public VAlbumBaseTabContent {
public:
    bool RewardTitleIsVisible() const override { return true; }
    void SwitchToGivenAlbum(int albumId) override;
    void ChangePage(int currentIndex, bool silent = false) override;
    void ChangeNextPage() override;

private:
    void OnInit() override;

    NODE(SceneObject, goBigPageParent);
};

// Single photos of this and that.
class VAlbumExtraTabContent : public VAlbumBaseTabContent {
public:
    void ChangePage(int currentIndex, bool silent = false) override;

private:
    void OnInit() override;
};
