#include "game/activities/album/VAlbumTabContent.h"

#include "game/activities/album/VAlbumData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VAlbumMainTabContent, "VAlbumMainTabContent");
TYPE_NAME(VAlbumExtraTabContent, "VAlbumExtraTabContent");

// ---- pages ----
void VAlbumBaseTabContent::Init(Albums albums) {
    _albums = std::move(albums);
    OnInit();
}

Ref<SceneObject> VAlbumBaseTabContent::AddPage(const std::string& name) {
    auto page = VResourceManager::CreateSync<SceneObject>("Dialogs/Main_Album_Tab_Content_Page", goPageParent);
    page->name = name;
    Pages.push_back(page);
    return page;
}

void VAlbumBaseTabContent::AddNode(const char* templateName, const Ref<SceneObject>& page,
                                   Row<VTableAlbum::Entry> album, const std::string& photoId, int pageIndex) {
    auto node = VResourceManager::CreateSync<VAlbumImageNode>(templateName, page);
    node->object->name = "img_" + photoId;
    node->Init(album, VTableManager::GetPhotoByID(photoId), pageIndex);
    ImageNodes.push_back(node);
}

VAlbumBaseTabContent::Nodes VAlbumBaseTabContent::NodesAt(int firstPage) const {
    return Where(ImageNodes, [=](auto& node) {
        return node->PageIndex() >= firstPage && node->PageIndex() < firstPage + PageIndexStep;
    });
}

bool VAlbumBaseTabContent::HasPhotosAt(int firstPage) const {
    return std::ranges::any_of(NodesAt(firstPage), [](auto& node) { return node->IsCollected(); });
}

void VAlbumBaseTabContent::ChangePage(int currentIndex, bool /*silent*/) {
    CurrentIndex = currentIndex;
    for (auto& page : Pages) page->SetActive(false);
    for (int i = currentIndex; i < currentIndex + PageIndexStep && i < Pages.Count(); ++i) Pages[i]->SetActive(true);
    ShowPhotos();
}

// Only those of the open spread hold their pictures. They appear one after the other.
void VAlbumBaseTabContent::ShowPhotos() {
    constexpr double between = 0.1;
    for (auto& node : ImageNodes) node->ReleaseImage();
    const Nodes nodes = NodesAt(CurrentIndex);
    if (object->Active()) Send(GameEvents::LoadImageNumbers::Create(nodes.Count()));
    for (int i = 0; i < nodes.Count(); ++i) {
        nodes[i]->UpdateUi();
        nodes[i]->object->SetActive(false);
        Delay(i * between, [node = nodes[i]] {
            if (node) node->Appear();
        });
    }
}

void VAlbumBaseTabContent::ChangePrevPage() {
    if (CurrentIndex > 0) Turn(-1);
}

void VAlbumBaseTabContent::FlipToLast(bool silent) {
    int last = CurrentIndex;
    while (HasPhotosAt(last + PageIndexStep)) last += PageIndexStep;
    if (last != CurrentIndex) ChangePage(last, silent);
}

// ---- the story's ----
void VAlbumMainTabContent::OnInit() {
    for (int i = 0; i < _albums.Count(); ++i) {
        auto album = _albums[i];
        const List<std::string> photos = Where(album->PhotoId, [](auto& id) { return !id.empty(); });
        const std::string name = "page" + std::to_string(i);
        const int left = i * PageIndexStep;
        if (photos.Count() == 1) {
            auto page =
                VResourceManager::CreateSync<SceneObject>("Dialogs/Main_Album_Tab_Content_Big_Page", goBigPageParent);
            page->name = name;
            Pages.insert(Pages.end(), 2, page);
            AddNode("Dialogs/Main_Album_Image_Big_Node", page, album, photos[0], left);
            continue;
        }
        const Ref<SceneObject> pages[] = {AddPage(name + "_left"), AddPage(name + "_right")};
        for (int place = 0; place < album->PhotoIdCount; ++place) {
            const int side = place < album->PhotoIdCount / 2 ? 0 : 1;
            const std::string photoId = album->GetPhotoIdByIndex(place);
            if (!photoId.empty()) AddNode("Dialogs/Main_Album_Image_Node", pages[side], album, photoId, left + side);
        }
    }
}

void VAlbumMainTabContent::ChangePage(int currentIndex, bool silent) {
    VAlbumBaseTabContent::ChangePage(currentIndex, silent);
    if (silent || _albums.empty()) return;
    const int albumId = _albums[currentIndex / PageIndexStep]->Id;
    Send(GameEvents::EventRefreshAlbumRewardBar::Create(true, albumId));
    VAlbumData::Current().OpenAlbum(albumId);
    Send<GameEvents::ShowPhotoDetail>();
}

void VAlbumMainTabContent::ChangeNextPage() {
    if (CanChangeNextPage())
        Turn(1);
    else
        GameUtils::Prompt("TID_CODE_LOCK_PICTURE_SET_TIPS");
}

void VAlbumMainTabContent::SwitchToGivenAlbum(int albumId) {
    for (int i = 0; i < _albums.Count(); ++i)
        if (_albums[i]->Id == albumId) return ChangePage(i * PageIndexStep);
}

// ---- single photos ----
void VAlbumExtraTabContent::OnInit() {
    for (int i = 0; i < _albums.Count(); ++i) {
        const int pageIndex = i / 2;
        if (pageIndex == Pages.Count()) AddPage("page" + std::to_string(pageIndex));
        const List<std::string> photos = VGameTableTools::GetPhotosInAlbum(_albums[i]->Id);
        if (photos.empty()) {
            Log::Error("> No Photo Id for AlbumEntry '{0}'(Id '{1}')!", _albums[i]->AlbumTitle, _albums[i]->Id);
            continue;
        }
        auto collected =
            std::ranges::find_if(photos, [](auto& id) { return VAlbumData::Current().IsPhotoCollected(id); });
        AddNode("Dialogs/Main_Album_Image_Node", Pages[pageIndex], _albums[i],
                collected == photos.end() ? photos[0] : *collected, pageIndex);
    }
}

void VAlbumExtraTabContent::ChangePage(int currentIndex, bool silent) {
    VAlbumBaseTabContent::ChangePage(currentIndex, silent);
    if (silent) return;
    for (auto& node : NodesAt(currentIndex)) VAlbumData::Current().OpenAlbum(node->AlbumEntry()->Id);
    Send(GameEvents::EventRefreshAlbumRewardBar::Create(false, -1));
    Send<GameEvents::ShowPhotoDetail>();
}
