// The kinds of players that this one belongs to: they follow from the top tags, and from one another.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/VUserTagData.h"
#include "game/tables/defs/VTableUserType.h"
#include "game/tables/defs/VTableUserTypeRulesConfig.h"

class VUserTypeData : public SaveRecord<VUserTypeData, OfPlayer> {
public:
    static constexpr const char* RULE_TYPE_BEGINNER_PACK_LINE = "beginner_pack_line";

    explicit VUserTypeData(Ref<VUserData> userData = nullptr);
    void FromJson(const Json& from);
    void BuildUserType(bool force);  // without force only the first time
    bool MatchUserType(Row<VTableUserType::Entry> type) const;
    void TryTriggerPara(const std::string& condType, const std::string& condPara);  // something happened
    Row<VTableUserTypeRulesConfig::Entry> GetRule(const std::string& featureType) const;

    const List<std::string>& UserTypes() const { return _userTypes; }
    std::string UserTypeString() const;  // "a-b-"

private:
    SAVED(Dict<std::string, VUserTagData>, _tags);  // by group
    NOT_SAVED(List<std::string>, _userTypes);
    NOT_SAVED(std::optional<List<std::string>>, _topTags);  // none before the first time
};
