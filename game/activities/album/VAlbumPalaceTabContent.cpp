/*
 * Builds a tab of palace albums, leaving out those without a collected photo or without a known
 * chapter. When the season is over and he has pieces, each page also gets the entrance to the
 * collection; if no album gave a page, one is made for the entrance alone. LoadPage records an
 * album id for each page, and ChangePage uses it to point the reward bar at the right album.
 */
#include "game/activities/album/VAlbumPalaceTabContent.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VAlbumImageNodePalace.h"
#include "game/activities/album/VAlbumImageNodePalaceCollection.h"
#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/VPalaceHelper.h"

TYPE_NAME(VAlbumPalaceTabContent, "VAlbumPalaceTabContent");

using Album = Row<VTableAlbum::Entry>;
using PalaceTab = VAlbumPalaceTabContent;

bool PalaceTab::IsExpired() {
    // Once a debug value is set it wins, false as well as true; until then the palace itself
    // decides.
    return PalaceEventIsExpiredDebug.value_or(VPalaceHelper::IsPalaceExpired(VPalaceHelper::PalaceId));
}

static bool leadsToCollection() {
    return PalaceTab::IsExpired() && !VPalaceCollectionData::Current().CollectionIds().Empty();
}
static int countCollected(const Album& album) {
    return static_cast<int>(
        std::ranges::count_if(album->PhotoId, [](auto& id) { return VAlbumData::Current().IsPhotoCollected(id); }));
}
// The count serves as the condition: 0 is false, anything above it true.
static bool hasAnyPhoto(const List<Album>& albums) { return std::ranges::any_of(albums, countCollected); }

bool PalaceTab::TabIsVisibleCondition() const {
    // A season that neither runs nor is over hides the tab, whatever he has collected.
    if (!VPalaceHelper::IsPalaceRunning() && !IsExpired()) return false;
    return hasAnyPhoto(AlbumEntries) || leadsToCollection();
}

// ---- pages ----
void PalaceTab::OnInit() {
    for (const Album& album : AlbumEntries) LoadNormalAlbum(album);
    // Pages is tested rather than AlbumEntries, because LoadNormalAlbum may have skipped all of
    // them.
    if (!Pages.empty()) return;
    LoadPage(-1);
    LoadCollectionEntranceNode(-1, true);
}

// An album has four places, so one page. The way to the collection stands on each page and counts as one more photo: a
// full album has a second page for it alone.
void PalaceTab::LoadNormalAlbum(Album album) {
    constexpr int placesOnPage = 4;
    int chapterId = 0;
    TryParse(album->PalaceChapterId, chapterId);
    const int collected = countCollected(album);
    if (collected == 0 || !VTableManager::GetPalaceChapterByID(chapterId)) return;
    // Three collected photos and the entrance make 4 places and one page. Four make 5, so the loop
    // runs for first = 0 and first = 4.
    const int places = collected + (leadsToCollection() ? 1 : 0);
    for (int first = 0; first < places; first += placesOnPage) {
        const int page = Pages.Count();
        LoadPage(album->Id);
        // Goes by the album's own places, so photos still locked get a node too. For an album of
        // four the second page starts at 4 and adds no photo, only the entrance.
        for (int place = first; place < std::min(first + placesOnPage, album->PhotoIdCount); ++place) {
            const std::string photoId = album->GetPhotoIdByIndex(place);
            if (photoId.empty()) continue;
            AddNode<VAlbumImageNodePalace>("Dialogs/Main_Album_Image_Node_Palace", page)
                ->Init(album, VTableManager::GetPhotoByID(photoId), page, IsExpired());
        }
        if (leadsToCollection()) LoadCollectionEntranceNode(chapterId, false);
    }
}

void PalaceTab::LoadPage(int albumId) {
    auto layout = AddPage(Format("album:{0} page index:{1}", albumId, Pages.Count()))->Get<LayoutGroup>();
    layout->flow = LayoutFlow::Grid;
    layout->columns = 2;
    // Must grow together with Pages, as ChangePage looks up the album by the page's index.
    _albumIds.push_back(albumId);
}

void PalaceTab::LoadCollectionEntranceNode(int palaceChapterId, bool isPure) {
    // The entrance goes on the page added last, so LoadPage has to come first.
    const int page = Pages.Count() - 1;
    AddNode<VAlbumImageNodePalaceCollection>(isPure ? "Dialogs/Main_Album_Image_Node_Palace_Collection_Entrance_Big"
                                                    : "Dialogs/Main_Album_Image_Node_Palace_Collection_Entrance",
                                             page)
        ->Init(palaceChapterId, page, isPure);
}

// ---- turning ----
void PalaceTab::ChangePage(int currentIndex) {
    VAlbumBaseTabContent::ChangePage(currentIndex);
    MarkPhotosSeen();
    const int albumId = _albumIds[currentIndex];
    // The page with only the entrance has -1 here; the entrance sends the bar its title itself.
    if (albumId < 1) return;
    Send(GameEvents::EventRefreshAlbumRewardBar::Create(true, albumId));
    Send<GameEvents::ShowPhotoDetail>();
}
