/*
 * Counts events towards the tags of one group. TryMatchTag hands each event to the condition sets
 * of the tags still watched, and each set remembers the places it has met. A tag with a complete
 * set moves from the watched to the earned ones, where TopTag finds the one of lowest order.
 * RefreshConfig fills the watched tags from the tables after Init or a load.
 */
#include "game/playerdata/VUserTagData.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VGameTableTools.h"

// These records are made inside maps, and know no owner.
static void markPlayerChanged() {
    if (auto user = VUserData::Current()) user->NotifyDataChange();
}

bool VUserTagCondData::TryTriggerTag(const std::string& cond, const std::string& param) {
    auto row = CondEntry();
    if (!row) return false;
    bool complete = true;
    // The loop goes on past unmet conditions, since one event may meet several places. With places
    // 0 and 2 met before, an event that meets 1 completes a set of three.
    for (int i = 0; !GameUtils::IsConfigStringNull(row->GetConditionTypeByIndex(i)); ++i) {
        bool met = row->GetConditionTypeByIndex(i) == cond && row->GetConditionParamByIndex(i) == param;
        if (met && !_matchedConds.Contains(i)) {
            _matchedConds.push_back(i);
            markPlayerChanged();
        }
        complete &= _matchedConds.Contains(i);
    }
    return complete;
}

VUserTagData::VUserTagData() = default;
void VUserTagData::Init(const std::string& group) {
    _group = group;
    RefreshConfig();
}

void VUserTagData::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    RefreshConfig();
}

Row<VTableTag::Entry> VUserTagData::TopTag() const {
    constexpr int unranked = 99999;  // a tag of this order or a higher one never becomes the best
    Row<VTableTag::Entry> top;
    for (auto& id : _matchedTags)
        if (auto tag = VTableManager::GetTagByID(id); tag && tag->Order < (top ? top->Order : unranked)) top = tag;
    return top;
}

void VUserTagData::RefreshConfig() {
    auto top = TopTag();
    for (auto tag : VTableManager::GetTag().entries) {
        bool better = !top || tag->Order < top->Order;
        if (tag->Group != _group || !better || _matchedTags.Contains(tag->Id)) continue;
        // Only missing sets are started below, so that progress loaded from a save stays.
        auto& sets = _matchingTags[tag->Id];
        for (auto set : VGameTableTools::FindCondsForTag(tag->Id))
            if (!sets.Has(set->Id)) sets[set->Id].Init(set->Id);
    }
    markPlayerChanged();
}

bool VUserTagData::TryMatchTag(const std::string& condition, const std::string& param) {
    // Earned tags are gathered first, because removing one inside the loop would change the
    // dictionary being walked.
    List<std::string> earned;
    for (auto& [tag, sets] : _matchingTags) {
        bool complete = false;
        for (auto& [id, set] : sets) complete |= set.TryTriggerTag(condition, param);
        if (complete) earned.push_back(tag);
    }
    for (auto& tag : earned) {
        _matchingTags.Remove(tag);
        _matchedTags.push_back(tag);
    }
    markPlayerChanged();
    return !earned.empty();
}
