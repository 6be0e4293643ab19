// The pictures of the story that the player has collected, those of them that he has not looked at yet, and the albums
// whose chest he has had.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VAlbumData : public SaveRecord<VAlbumData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static VAlbumData& Current();  // the player's
    using Album = Row<VTableAlbum::Entry>;
    enum ClaimState { AlbumNotEnough = -1, AlbumClaimable, AlbumClaimed };

    bool IsAlbumEnabled() const;

    // ---- photos ----
    const List<std::string>& CollectedPhotos() const { return _collectedPhotos; }
    bool IsPhotoCollected(const std::string& photoId) const { return _collectedPhotos.Contains(photoId); }
    bool IsNewPhoto(const std::string& photoId) const { return _newPhotos.Contains(photoId); }
    bool AddPhoto(const std::string& photoId);  // false: he has it, or it has no picture
    void OpenPhoto(const std::string& photoId);
    Row<VTablePhoto::Entry> NewestPhoto() const;
    void CheckAlbumData();  // adds what the stories that he has seen should have brought, and what everybody has

    // ---- albums ----
    bool IsNewAlbum(int albumId) const;
    void OpenAlbum(int albumId);
    void ClaimAlbum(int albumId);
    ClaimState AlbumClaimState(int albumId);             // a full one without a chest counts as claimed from then on
    Album ClaimableAlbum(const std::string& type = {});  // the first by its order; of any type when none is named
    Album NewestAlbum() const;                           // the first by its order that has a new photo

    // ---- for testers ----
    void ClearAlbum();
    void ClearPhoto();
    void RenewPhoto();
    void ClearPalaceAlbum();

private:
    SAVED(List<std::string>, _collectedPhotos);
    SAVED(List<int>, _claimedAlbums);
    SAVED(List<std::string>, _newPhotos);
};
