/*
 * Works out the player's types from the top tag of each group and from types already found.
 * TryTriggerPara passes an event to the groups, and when a tag is earned, BuildUserType starts the
 * top tags and types over. Only the tags are saved, so a load ends with a forced build. GetRule
 * picks a rule by the types found.
 */
#include "game/playerdata/VUserTypeData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"

VUserTypeData::VUserTypeData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VUserTypeData::FromJson(const Json& from) {
    if (!from.is_object()) return;
    SaveRecord::FromJson(from);
    BuildUserType(true);
}

void VUserTypeData::BuildUserType(bool force) {
    if (!force && _topTags) return;
    for (auto tag : VTableManager::GetTag().entries)
        if (!_tags.Has(tag->Group)) _tags[tag->Group].Init(tag->Group);

    _topTags.emplace();
    for (auto& [group, tags] : _tags)
        if (auto top = tags.TopTag()) _topTags->push_back(top->Id);

    _userTypes.clear();
    // Passes repeat until one adds nothing. If A needs B and B stands below it, the first pass
    // adds B, the second A, and the third ends the loop.
    for (bool found = true; found;) {  // a type may follow from one further down
        found = false;
        for (auto type : VTableManager::GetUserType().entries) {
            if (_userTypes.Contains(type->Id) || !MatchUserType(type)) continue;
            _userTypes.push_back(type->Id);
            found = true;
        }
    }
}

bool VUserTypeData::MatchUserType(Row<VTableUserType::Entry> type) const {
    constexpr int all = 1, any = 2;
    if (type->ConditionRelation != all && type->ConditionRelation != any) return false;
    int i = 0;
    for (; !GameUtils::IsConfigStringNull(type->GetConditionTypeByIndex(i)); ++i) {
        const std::string kind = type->GetConditionTypeByIndex(i), param = type->GetConditionParamByIndex(i);
        if (kind != "user_type" && kind != "tag") continue;
        bool met = kind == "tag" ? _topTags && _topTags->Contains(param) : _userTypes.Contains(param);
        if (met == (type->ConditionRelation == any)) return met;  // one met settles any, one unmet settles all
    }
    // No condition has settled it by now: all is met, while any holds only for an empty list.
    // Conditions of another kind are skipped but still count in i.
    return type->ConditionRelation == all || i == 0;
}

std::string VUserTypeData::UserTypeString() const {
    std::string text;
    for (auto& type : _userTypes) text += type + "-";
    return text;
}

void VUserTypeData::TryTriggerPara(const std::string& condType, const std::string& condPara) {
    bool earned = false;
    // The |= lets every group see the event even after one has earned a tag; a short-circuiting ||
    // would not.
    for (auto& [group, tags] : _tags) earned |= tags.TryMatchTag(condType, condPara);
    if (earned) {
        std::string before = UserTypeString();
        BuildUserType(true);
        if (UserTypeString() != before) Send(BiEvents::VGB_UserType::Create(UserTypeString()));
    }
    NotifyDataChange();
}

Row<VTableUserTypeRulesConfig::Entry> VUserTypeData::GetRule(const std::string& featureType) const {
    Row<VTableUserTypeRulesConfig::Entry> best;
    if (featureType != RULE_TYPE_BEGINNER_PACK_LINE) return best;
    auto order = [](auto& rule) { return VTableManager::GetUserTypeByID(rule->UserType)->Order; };
    // The lowest order wins, and on a tie the earlier row. Contains stands before order, which
    // needs the type's row to exist.
    for (auto rule : VTableManager::GetUserTypeRulesConfig().entries)
        if (rule->BeginnerPackLine != 0 && _userTypes.Contains(rule->UserType) && (!best || order(rule) < order(best)))
            best = rule;
    return best;
}
