// The pictures of the story that the player has collected. NOT THERE YET: it only keeps what the save holds, and
// answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VAlbumData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    Set<std::string> photos;
    Row<VTableAlbum::Entry> claimable, newest;
    bool AddPhoto(const std::string& photoId) { return photos.Add(photoId); }  // whether it is new
    void CheckAlbumData() {}
    bool IsNewPhoto(const std::string& /*photoId*/) const { return false; }
    void OpenPhoto(const std::string& /*photoId*/) {}
    bool IsAlbumEnabled() const { return !photos.Empty(); }
    Row<VTableAlbum::Entry> ClaimableAlbum() const { return claimable; }
    Row<VTableAlbum::Entry> NewestAlbum() const { return newest; }
};
