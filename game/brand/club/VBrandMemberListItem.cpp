#include "game/brand/club/VBrandMemberListItem.h"

#include "game/brand/BrandMessages.h"

TYPE_NAME(VBrandMemberListItem, "VBrandMemberListItem");

bool VBrandMemberListItem::StandsBefore(const VJson::VBrandMemberInfo& one, const VJson::VBrandMemberInfo& other) {
    const auto rank = [](const VJson::VBrandMemberInfo& member) {
        return std::tuple(-member.EliteScore(), -member.Level(), member.JoinTime());
    };
    return rank(one) < rank(other);
}

void VBrandMemberListItem::SetItemData(int index, const VJson::VBrandMemberInfo& data) {
    constexpr int highestNumber = 99;
    place->Show(index + 1, highestNumber);
    player->Show({.uid = data.UserID(),
                  .name = data.NickName(),
                  .picture = VJson::LookId(data.Avatar()),
                  .frame = VJson::LookId(data.AvatarFrame()),
                  .hasBattlePass = data.IsBoughtCredit()});
    TxtLevel->text = std::to_string(data.Level());
    TxtHelpCount->text = std::to_string(data.WeeklyHelpCount());
    TxtEliteScore->text = std::to_string(data.EliteScore());
    GoEliteRoot->SetActive(data.EliteScore() > 0);
    goOwner->SetActive(data.IsLeader());
}
