#include "game/activities/signin/VMainMonthlyRewardDialog.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableFurnitureType.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMonthlyRewardDialog, "Main_Monthly_Reward_Dialog");

void VMainMonthlyRewardDialog::Init(int itemId, const std::string& itemIcon, bool isMail) {
    imgItem->sprite = itemIcon;
    auto item = VTableManager::GetItemByID(itemId);
    const VItemType kind = VUserDataUtils::GetSubType(item);
    const int id = GameUtils::TryToConvertStringToInt(item->TypeParam);
    const bool hasIcon = !itemIcon.empty();
    if (kind == VItemType::FURNITURE_GROUP) ShowGroup(VTableManager::GetFurnitureGroupByID(id), hasIcon);
    if (kind == VItemType::FURNITURE) ShowFurniture(VTableManager::GetFurnitureByID(id), hasIcon, isMail);
}

void VMainMonthlyRewardDialog::ShowGroup(Row<VTableFurnitureGroup::Entry> group, bool hasIcon) {
    if (!hasIcon) imgItem->sprite = VTableManager::GetFurnitureTypeByID(group->Type)->UnshowedIcon;
    Describe("TID_CODE_MAIL_REWARD_FURNITURE_GROUP_DESC", group->Title, group->Id);
}

void VMainMonthlyRewardDialog::ShowFurniture(Row<VTableFurniture::Entry> furniture, bool hasIcon, bool isMail) {
    if (!hasIcon) imgItem->sprite = furniture->Icon;
    Describe(isMail ? "TID_CODE_MAIL_REWARD_FURNITURE_DESC" : "TID_CODE_MONTHLY_REWARD_FURNITURE_DESC",
             furniture->Title, VGameTableTools::FindGroupForFurniture(furniture->Id)->Id);
}

void VMainMonthlyRewardDialog::Describe(const char* textId, const std::string& title, int groupId) {
    auto room = VGameTableTools::FindRoomForFurnitureGroup(groupId);
    auto house = VGameTableTools::FindHouseForRoom(room->Id);
    VLocalizeLabel::SetText(txtDesc, textId, GameUtils::Localization(title), GameUtils::Localization(house->Title),
                            GameUtils::Localization(room->Title));
}
