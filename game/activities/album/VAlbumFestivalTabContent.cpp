/*
 * Strings the photos of the festival albums into one list and lays it out in spreads of four
 * places, two to a page. For each album photosToShow decides between all its photos and the
 * collected ones. Places left over on the last spread become foreshown ones, and the turning
 * methods use the same remainder to tell whether more is promised.
 */
#include "game/activities/album/VAlbumFestivalTabContent.h"

#include "game/activities/album/VAlbumData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VAlbumFestivalTabContent, "VAlbumFestivalTabContent");

using Festivals = VFestivalHelper;
using Album = Row<VTableAlbum::Entry>;

static List<std::string> collectedOf(const Album& album) {
    return Where(VGameTableTools::GetPhotosInAlbum(album),
                 [](auto& id) { return VAlbumData::Current().IsPhotoCollected(id); });
}

static bool runsOrIsAnnounced(const std::string& festivalId) {
    return Festivals::CurrentRunningFestival() == festivalId || Festivals::GetFestivalStartCountDown(festivalId) > 0;
}

// A festival that will come again is neither over nor announced: he keeps what he has of it.
static List<std::string> photosToShow(const Album& album) {
    const std::string& festivalId = album->FestivalId;
    // During overtime an expired festival does not count as over, but it must still run or be
    // announced for its locked photos to show.
    const bool isOver = Festivals::IsFestivalExpired(festivalId) && !Festivals::IsDuringFestivalOvertime();
    return !isOver && runsOrIsAnnounced(festivalId) ? VGameTableTools::GetPhotosInAlbum(album) : collectedOf(album);
}

void VAlbumFestivalTabContent::OnInit() {
    for (const Album& album : AlbumEntries) {
        if (album->FestivalId.empty()) {
            Log::Error("# VAlbumFestivalTabContent.Init: 'VTableAlbum.Entry.FestivalId' cannot be empty!");
            Log::Error("# Entry Id: {0}", album->Id);
            // An album without a festival adds no photos; the others are still laid out.
            continue;
        }
        for (const std::string& photoId : photosToShow(album)) PhotoEntries.push_back(photoId);
    }
    // Spreads are full: what is missing on the last one is still to come.
    const int spreads = (PhotoEntries.Count() + PhotosOnSpread - 1) / PhotosOnSpread;
    // Five photos give (5 + 3) / 4 = 2 spreads and so eight places: 0 to 4 hold photos, 5 to 7 are
    // foreshown. Without photos there is no page.
    for (int place = 0; place < spreads * PhotosOnSpread; ++place) {
        const int page = place / PhotosOnPage;
        // Places 0 and 1 fall on page 0, 2 and 3 on page 1. Places come in order, so a page is
        // added just when its first place is reached, and AddNode finds it there.
        if (page == Pages.Count()) AddPage("page_" + std::to_string(page));
        auto node = AddNode(ImageNode, page);
        if (!PhotoEntries.Has(place)) {
            node->InitForeshow(page);
            continue;
        }
        const std::string& photoId = PhotoEntries[place];
        node->Init(VGameTableTools::GetAlbumByPhoto(photoId), VTableManager::GetPhotoByID(photoId), page);
    }
}

bool VAlbumFestivalTabContent::HasSomethingToShow() const {
    return std::ranges::any_of(AlbumEntries, [](const Album& album) {
        auto festival = VGameTableTools::GetFestivalByFestivalId(album->FestivalId);
        // The level counts only for a festival that runs or is announced. A photo he has already
        // shows the tab at any level.
        const bool mayTakePart = festival && VUserData::Current()->GetLevel() >= festival->Level;
        return (mayTakePart && runsOrIsAnnounced(album->FestivalId)) || !collectedOf(album).empty();
    });
}

// ---- turning ----
bool VAlbumFestivalTabContent::CheckExistNextPage() const {
    // This and CanChangeNextPage differ when there is no further page: with eight photos, 8 % 4 =
    // 0, so this one is true and the other false. With five photos both are false there.
    return VAlbumBaseTabContent::CheckExistNextPage() || !HasForeshowPhoto();
}

bool VAlbumFestivalTabContent::CanChangeNextPage() const {
    return VAlbumBaseTabContent::CheckExistNextPage();  // the first place of a spread always has a photo
}

void VAlbumFestivalTabContent::ChangePage(int currentIndex) {
    VAlbumBaseTabContent::ChangePage(currentIndex);
    MarkPhotosSeen();
    Send(GameEvents::EventRefreshAlbumRewardBar::Create(false, -1));
    Send<GameEvents::ShowPhotoDetail>();
}

void VAlbumFestivalTabContent::SwitchToWithLocatedAlbum(Album album) {
    // The first new photo in the album's own order decides; without a new one no page is turned.
    for (const std::string& photoId : album->PhotoId)
        if (VAlbumData::Current().IsNewPhoto(photoId)) return SwitchToGivenPhoto(photoId);
}
