// What the player has shown to be, one record for each group of tags. A tag is earned with all conditions of one of its
// sets, in any order, and kept for good; the best of a group is its top tag.
#pragma once
#include "engine/data/Record.h"
#include "game/tables/defs/VTableTag.h"
#include "game/tables/defs/VTableTagCondition.h"

class VUserTagCondData : public SaveRecord<VUserTagCondData> {
public:
    void Init(int condId) { _condId = condId; }
    int CondId() const { return _condId; }
    const List<int>& MatchedConds() const { return _matchedConds; }
    Row<VTableTagCondition::Entry> CondEntry() const { return VTableManager::GetTagConditionByID(_condId); }
    bool TryTriggerTag(const std::string& cond, const std::string& param);  // whether the set is complete

private:
    SAVED(int, _condId) = 0;
    SAVED(List<int>, _matchedConds);  // by their places in the set
};

class VUserTagData : public SaveRecord<VUserTagData> {
public:
    VUserTagData();
    void Init(const std::string& group);
    void FromJson(const Json& from);
    const std::string& Group() const { return _group; }
    Row<VTableTag::Entry> TopTag() const;
    void RefreshConfig();  // watches for the tags that are better than the top one
    bool TryMatchTag(const std::string& condition, const std::string& param);  // whether one was earned

private:
    SAVED(std::string, _group);
    SAVED(Dict<std::string, Dict<int, VUserTagCondData>>, _matchingTags);
    SAVED(List<std::string>, _matchedTags);
};
