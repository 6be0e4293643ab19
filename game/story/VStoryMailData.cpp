/*
 * Keeps the ids of claimed letters and picks the next: the unclaimed table entry with the lowest
 * level, provided the player has reached it.
 */
#include "game/story/VStoryMailData.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/queries/Search.h"

VStoryMailData::VStoryMailData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VStoryMailData::AddClaimedId(const std::string& id) {
    // A repeated id is neither stored twice nor reported as a change.
    if (IsClaimed(id)) return;
    _claimedIds.push_back(id);
    NotifyDataChange();
}

Row<VTableStoryMail::Entry> VStoryMailData::GetSmallestUnclaimed() const {
    auto isDue = [this](auto mail) { return !IsClaimed(mail->Id) && mail->Level <= _userData->GetLevel(); };
    return First(SortedBy(&VTableStoryMail::Entry::Level, Where(VTableManager::GetStoryMail().entries, isDue)));
}
