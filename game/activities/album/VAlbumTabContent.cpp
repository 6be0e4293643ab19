/*
 * Builds the pages of one kind of album and shows them a spread at a time. Init keeps the albums
 * and lets OnInit fill Pages and ImageNodes; NodesAt then finds a spread's photos by the page
 * index that each node reports. SwitchTo and FlipToLast just move CurrentIndex, so a Refresh must
 * follow before the choice is seen, while the turning methods go through ChangePage at once.
 * CurrentIndex has to stay a multiple of PageIndexStep, as the layouts count on it. The main kind
 * gives two pages to an album, the extra kind puts two albums on a page.
 */
#include "game/activities/album/VAlbumTabContent.h"

#include "game/activities/album/VAlbumData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"

TYPE_NAME(VAlbumMainTabContent, "VAlbumMainTabContent");
TYPE_NAME(VAlbumExtraTabContent, "VAlbumExtraTabContent");

// ---- pages ----
void VAlbumBaseTabContent::Init(Albums albums) {
    AlbumEntries = std::move(albums);
    // A tab that is always visible runs OnInit even with no albums, so its OnInit has to bear an
    // empty list. A hidden tab gets no pages at all.
    _isVisible = TabIsVisibleAlways() || (!AlbumEntries.empty() && TabIsVisibleCondition());
    if (_isVisible) OnInit();
}

Ref<SceneObject> VAlbumBaseTabContent::AddPage(const std::string& name) {
    auto page = VResourceManager::CreateSync<SceneObject>("Dialogs/Main_Album_Tab_Content_Page", goPageParent);
    page->name = name;
    Pages.push_back(page);
    return page;
}

// The page must have been added before, because the node is created beneath Pages[pageIndex]. The
// index picks the parent and nothing else; callers hand the same one to the node's Init, or
// NodesAt would count the photo to another spread than the one it hangs in.
Ref<SceneObject> VAlbumBaseTabContent::MakeNode(const char* templateName, int pageIndex) {
    auto node = VResourceManager::CreateSync<SceneObject>(templateName, Pages[pageIndex]);
    ImageNodes.push_back(node->Get<VAlbumImageNodeBase>());
    return node;
}

// With a step of 2, firstPage 4 takes the nodes of pages 4 and 5. A spread outside the book, such
// as -2, yields an empty list, so HasPhotosAt is false there and no caller needs a range check of
// its own.
VAlbumBaseTabContent::Nodes VAlbumBaseTabContent::NodesAt(int firstPage) const {
    return Where(ImageNodes, [=, this](auto& node) {
        return node->PageIndex() >= firstPage && node->PageIndex() < firstPage + PageIndexStep();
    });
}

bool VAlbumBaseTabContent::HasPhotosAt(int firstPage) const {
    return std::ranges::any_of(NodesAt(firstPage), [](auto& node) { return node->IsCollected(); });
}

void VAlbumBaseTabContent::ChangePage(int currentIndex) {
    CurrentIndex = currentIndex;
    for (auto& page : Pages) page->SetActive(false);
    // The second bound is for a last spread with a single page: five extra albums make three
    // pages, and the spread at 2 shows page 2 alone.
    for (int i = currentIndex; i < currentIndex + PageIndexStep() && i < Pages.Count(); ++i) Pages[i]->SetActive(true);
    ShowPhotos();
}

void VAlbumBaseTabContent::MarkPhotosSeen() const {
    for (auto& node : GetImageNodesForCurrentPage())
        if (node->PhotoEntry()) VAlbumData::Current().OpenPhoto(node->PhotoEntry()->Id);
}

// Only those of the open spread hold their pictures. They appear one after the other.
void VAlbumBaseTabContent::ShowPhotos() {
    constexpr double between = 0.1;
    // Nodes of the open spread let go of their pictures too; UpdateUi below sets them up again.
    for (auto& node : ImageNodes) node->ReleaseImage();
    const Nodes nodes = GetImageNodesForCurrentPage();
    // The loading page waits for this many places, and 0 ends the wait at once. A tab that is
    // switched off stays silent, so its object must be active before Refresh if the number is to
    // be sent.
    if (object->Active()) Send(GameEvents::LoadImageNumbers::Create(nodes.Count()));
    for (int i = 0; i < nodes.Count(); ++i) {
        nodes[i]->UpdateUi();
        nodes[i]->object->SetActive(false);
        // The first node starts with no delay, the fourth after 0.3. It is tested when its turn
        // comes, not when the delay is set.
        Delay(i * between, [node = nodes[i]] {
            if (node) node->PlayAppearAnimation();
        });
    }
}

// ---- turning ----
void VAlbumBaseTabContent::ChangePrevPage() {
    // At index 0 the base check looks at spread -2, finds nothing and prompts. Tabs that permit
    // every turn rely on the dialog hiding the button when CheckExistPrevPage is false.
    if (!CanChangePrevPage()) return GameUtils::Prompt(TipForLocked);
    ChangePage(CurrentIndex - PageIndexStep());
}

void VAlbumBaseTabContent::ChangeNextPage() {
    if (!CanChangeNextPage()) return GameUtils::Prompt(TipAtLastPage());
    ChangePage(CurrentIndex + PageIndexStep());
}

// Walks on from the present spread and stops before the first one without a collected photo, even
// if later ones have some: with photos at 0, 2 and 6 it ends at 2. The empty list beyond the last
// page ends the loop in a full book.
void VAlbumBaseTabContent::FlipToLast() {
    while (HasPhotosAt(CurrentIndex + PageIndexStep())) CurrentIndex += PageIndexStep();
}

void VAlbumBaseTabContent::SwitchTo(const Function<bool(VAlbumImageNodeBase&)>& isWanted) {
    auto node = std::ranges::find_if(ImageNodes, [&](auto& place) { return isWanted(*place); });
    // Rounds down to the first page of the spread: a photo on page 5 gives 5 - 1 = 4. If nothing
    // matches, the spread chosen before stays.
    if (node != ImageNodes.end()) CurrentIndex = (*node)->PageIndex() - (*node)->PageIndex() % PageIndexStep();
}

void VAlbumBaseTabContent::SwitchToGivenAlbum(int albumId) {
    SwitchTo([=](auto& node) { return node.AlbumEntry() && node.AlbumEntry()->Id == albumId; });
}

void VAlbumBaseTabContent::SwitchToGivenPhoto(const std::string& photoId) {
    SwitchTo([&](auto& node) { return node.PhotoEntry() && node.PhotoEntry()->Id == photoId; });
}

// ---- the story's ----
void VAlbumMainTabContent::OnInit() {
    // Album i owns the pages 2i and 2i + 1 whatever it holds. ChangePage depends on this to get
    // from a page back to its album.
    for (int i = 0; i < AlbumEntries.Count(); ++i) {
        auto album = AlbumEntries[i];
        const List<std::string> photos = Where(album->PhotoId, [](auto& id) { return !id.empty(); });
        const std::string name = "page" + std::to_string(i);
        const int left = i * PageIndexStep();
        // Counts the filled ids, not the places, so an album with several places but one photo
        // gets the big page as well.
        if (photos.Count() == 1) {
            auto page =
                VResourceManager::CreateSync<SceneObject>("Dialogs/Main_Album_Tab_Content_Big_Page", goBigPageParent);
            page->name = name;
            // Entered twice to use up both indices of the spread; a single entry would shift all
            // albums after it by one page. The photo itself is counted to the left index.
            Pages.insert(Pages.end(), 2, page);
            AddNode("Dialogs/Main_Album_Image_Big_Node", left)
                ->Init(album, VTableManager::GetPhotoByID(photos[0]), left);
            continue;
        }
        AddPage(name + "_left");
        AddPage(name + "_right");
        for (int place = 0; place < album->PhotoIdCount; ++place) {
            // An odd count puts the extra place on the right: of five places, 0 and 1 go left and
            // 2 to 4 right. A place without an id gets no node.
            const int page = left + (place < album->PhotoIdCount / 2 ? 0 : 1);
            const std::string photoId = album->GetPhotoIdByIndex(place);
            if (!photoId.empty()) AddNode(ImageNode, page)->Init(album, VTableManager::GetPhotoByID(photoId), page);
        }
    }
}

void VAlbumMainTabContent::ChangePage(int currentIndex) {
    VAlbumBaseTabContent::ChangePage(currentIndex);
    // Undoes the layout of OnInit: the spread at 6 belongs to album 3.
    const int albumId = AlbumEntries[currentIndex / PageIndexStep()]->Id;
    Send(GameEvents::EventRefreshAlbumRewardBar::Create(true, albumId));
    VAlbumData::Current().OpenAlbum(albumId);
    Send<GameEvents::ShowPhotoDetail>();
}

// ---- single photos ----
void VAlbumExtraTabContent::OnInit() {
    constexpr int albumsOnPage = 2;
    for (int i = 0; i < AlbumEntries.Count(); ++i) {
        const auto album = AlbumEntries[i];
        const int page = i / albumsOnPage;
        // True for the first album of each page. It has to stand before the check for photos: if
        // albums 2 and 3 were both skipped without adding page 1, album 4 would compare page 2
        // with a count of 1 and find no page to stand on.
        if (page == Pages.Count()) AddPage("page" + std::to_string(page));
        const List<std::string> photos = VGameTableTools::GetPhotosInAlbum(album->Id);
        if (photos.empty()) {
            Log::Error("> No Photo Id for AlbumEntry '{0}'(Id '{1}')!", album->AlbumTitle, album->Id);
            continue;
        }
        // The first collected photo stands for the album; while there is none, the first of the
        // list does.
        auto shown = std::ranges::find_if(photos, [](auto& id) { return VAlbumData::Current().IsPhotoCollected(id); });
        const std::string& photoId = shown == photos.end() ? photos[0] : *shown;
        AddNode(ImageNode, page)->Init(album, VTableManager::GetPhotoByID(photoId), page);
    }
}

void VAlbumExtraTabContent::ChangePage(int currentIndex) {
    VAlbumBaseTabContent::ChangePage(currentIndex);
    // Up to four albums lie open here, and each counts as opened. The chest belongs to none of
    // them, so the bar is hidden and the -1 is not read.
    for (auto& node : GetImageNodesForCurrentPage()) VAlbumData::Current().OpenAlbum(node->AlbumEntry()->Id);
    Send(GameEvents::EventRefreshAlbumRewardBar::Create(false, -1));
    Send<GameEvents::ShowPhotoDetail>();
}
