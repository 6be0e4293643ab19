// The palace's albums, a page each, with a chest for a full one. When the season is over they also lead to its
// collection.
#pragma once
#include "game/activities/album/VAlbumTabContent.h"

class VAlbumPalaceTabContent : public VAlbumBaseTabContent {
public:
    bool RewardTitleIsVisible() const override { return true; }

    // For testers: whether an album that is opened from then on takes the season to be over, whatever it is.
    static bool GetPalaceEventIsExpiredDebugValue() { return PalaceEventIsExpiredDebug.value_or(false); }
    static void SetPalaceEventIsexpiredDebugValue(bool isExpired) { PalaceEventIsExpiredDebug = isExpired; }

    static bool IsExpired();

private:
    static inline std::optional<bool> PalaceEventIsExpiredDebug;

    void OnInit() override;
    void ChangePage(int currentIndex) override;
    int PageIndexStep() const override { return 1; }
    bool TabIsVisibleCondition() const override;
    bool HasPhotosAt(int firstPage) const override { return Pages.Has(firstPage); }  // an empty album has no page

    void LoadNormalAlbum(Album album);
    void LoadPage(int albumId);
    void LoadCollectionEntranceNode(int palaceChapterId, bool isPure);

    List<int> _albumIds;  // by page; -1: none, only the way to the collection
};
