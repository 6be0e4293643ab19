// Photos of festivals: all of the one that runs or is announced, and what he has of the others.
#pragma once
#include "game/activities/album/VAlbumTabContent.h"

class VAlbumFestivalTabContent : public VAlbumBaseTabContent {
public:
    bool HasSomethingToShow() const;
    void SwitchToWithLocatedAlbum(Album album) override;
    bool CheckExistNextPage() const override;  // the last page also promises more, unless places on it do
    bool CanChangeNextPage() const override;   // also onto locked photos; the way back asks for a collected one

private:
    void OnInit() override;
    void ChangePage(int currentIndex) override;
    bool TabIsVisibleAlways() const override { return true; }
    const char* TipAtLastPage() const override { return "TID_CODE_MORE_FESTIVAL_PHOTO"; }
    bool HasForeshowPhoto() const { return PhotoEntries.Count() % PhotosOnSpread != 0; }

    static constexpr int PhotosOnPage = 2, PhotosOnSpread = 4;
    List<std::string> PhotoEntries;  // in the order in which they are shown
};
