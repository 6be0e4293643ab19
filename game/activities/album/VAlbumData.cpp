/*
 * Keeps which photos the player has, which of them are new to him and which albums are claimed.
 * AddPhoto enters an id in both photo lists; opening a photo or an album takes it off the new ones
 * only. Whether an album is complete is not stored but worked out from the collected photos when
 * asked. Changes to the lists are followed by NotifyDataChange.
 */
#include "game/activities/album/VAlbumData.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

VAlbumData& VAlbumData::Current() { return *VUserData::Current()->albumData; }

using Album = VAlbumData::Album;

bool VAlbumData::IsAlbumEnabled() const {
    return !_collectedPhotos.empty() && _userData->GetLevel() >= VGameRuntime::GameConfig()->AlbumIconShowLevel;
}

// ---- photos ----
// Also one that the tables do not know: newer ones may.
bool VAlbumData::AddPhoto(const std::string& photoId) {
    auto photo = VTableManager::GetPhotoByID(photoId);
    // A photo with a row but no picture is refused. Refusing collected ids keeps each of them in
    // the list once, in the order of arrival, which NewestPhoto relies on when it takes the last.
    if ((photo && GameUtils::IsConfigStringNull(photo->Resource)) || IsPhotoCollected(photoId)) return false;
    _collectedPhotos.push_back(photoId);
    _newPhotos.push_back(photoId);
    NotifyDataChange();
    _userData->NotifyAddPhoto(photoId);
    return true;
}

void VAlbumData::OpenPhoto(const std::string& photoId) {
    // Nothing is notified when the photo was not new.
    if (std::erase(_newPhotos, photoId) > 0) NotifyDataChange();
}

Row<VTablePhoto::Entry> VAlbumData::NewestPhoto() const {
    // Also null when the last photo collected is one that the tables do not know.
    return _collectedPhotos.empty() ? nullptr : VTableManager::GetPhotoByID(_collectedPhotos.back());
}

// Goes from each passed story to its dialog steps and from a step's background back to the photo
// with that resource. AddPhoto turns away what is there already, so this can run again without
// harm to the lists.
void VAlbumData::CheckAlbumData() {
    for (const std::string& id : _userData->GetPassedStories()) {
        auto story = VTableManager::GetStoryByID(id);
        // An unknown story has no steps here: the condition tests it before reading its count.
        for (int i = 0; story && i < story->DialogCount; ++i) {
            auto step = VTableManager::GetStoryContentByID(story->GetDialogByIndex(i));
            auto photo = step ? VGameTableTools::GetPhotoByResource(step->UiBgRes) : nullptr;
            if (photo) AddPhoto(photo->Id);
        }
    }
    for (auto photo : VTableManager::GetPhoto().entries)
        if (photo->UnlockParam == 0) AddPhoto(photo->Id);
}

// ---- albums ----
bool VAlbumData::IsNewAlbum(int albumId) const {
    return std::ranges::any_of(VGameTableTools::GetPhotosInAlbum(albumId), [&](auto& id) { return IsNewPhoto(id); });
}

void VAlbumData::OpenAlbum(int albumId) {
    for (const std::string& id : VGameTableTools::GetPhotosInAlbum(albumId)) std::erase(_newPhotos, id);
    // Sent even if none of the album's photos was new, unlike in OpenPhoto.
    NotifyDataChange();
}

void VAlbumData::ClaimAlbum(int albumId) {
    if (_claimedAlbums.Contains(albumId)) return;
    _claimedAlbums.push_back(albumId);
    NotifyDataChange();
}

// Not const, since asking can claim. A stored claim is tested first, so it stands even if the
// album's photos are no longer all collected. The id must belong to a row, because its chest is
// read without a test.
VAlbumData::ClaimState VAlbumData::AlbumClaimState(int albumId) {
    if (_claimedAlbums.Contains(albumId)) return AlbumClaimed;
    const List<std::string> photos = VGameTableTools::GetPhotosInAlbum(albumId);
    if (!std::ranges::all_of(photos, [&](auto& id) { return IsPhotoCollected(id); })) return AlbumNotEnough;
    if (VTableManager::GetAlbumByID(albumId)->RewardChestId > 0) return AlbumClaimable;
    ClaimAlbum(albumId);
    return AlbumClaimed;
}

// With nothing found yet, any album wins. The comparison is strict, so of two with the same order
// the one met first stays: orders 3, 1, 1 end with the first 1.
static bool isEarlier(const Album& a, const Album& b) { return !b || a->Order < b->Order; }

// Asks each album of the type for its claim state, so full ones without a chest are claimed in
// passing.
Album VAlbumData::ClaimableAlbum(const std::string& type) {
    Album first;
    for (auto album : VTableManager::GetAlbum().entries) {
        const bool isAsked = type.empty() || album->Type == type;
        if (isAsked && AlbumClaimState(album->Id) == AlbumClaimable && isEarlier(album, first)) first = album;
    }
    return first;
}

Album VAlbumData::NewestAlbum() const {
    Album first;
    for (const std::string& photoId : _newPhotos)
        if (auto album = VGameTableTools::GetAlbumByPhoto(photoId); album && isEarlier(album, first)) first = album;
    return first;
}

// ---- for testers ----
void VAlbumData::ClearAlbum() {
    _claimedAlbums.clear();
    NotifyDataChange();
}

void VAlbumData::ClearPhoto() {
    _collectedPhotos.clear();
    _newPhotos.clear();
    NotifyDataChange();
}

void VAlbumData::RenewPhoto() {
    _newPhotos = _collectedPhotos;
    NotifyDataChange();
}

void VAlbumData::ClearPalaceAlbum() {
    for (auto album : VTableManager::GetAlbum().entries) {
        // Photos and claims of other album types stay.
        if (album->Type != VGameTableTools::AlbumTypePalace) continue;
        std::erase(_claimedAlbums, album->Id);
        for (const std::string& photoId : album->PhotoId) {
            std::erase(_collectedPhotos, photoId);
            std::erase(_newPhotos, photoId);
        }
    }
    NotifyDataChange();
}
