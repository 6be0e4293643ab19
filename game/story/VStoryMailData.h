// Which letters of the story the player has had.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/defs/VTableStoryMail.h"

class VStoryMailData : public SaveRecord<VStoryMailData, OfPlayer> {
public:
    explicit VStoryMailData(Ref<VUserData> userData = nullptr);

    void AddClaimedId(const std::string& id);
    bool IsClaimed(const std::string& id) const { return _claimedIds.Contains(id); }
    Row<VTableStoryMail::Entry> GetSmallestUnclaimed() const;  // the next one that the player's level allows

private:
    SAVED(List<std::string>, _claimedIds);
};
