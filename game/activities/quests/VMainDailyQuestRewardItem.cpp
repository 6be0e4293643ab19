#include "game/activities/quests/VMainDailyQuestRewardItem.h"

#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainDailyQuestRewardItem, "VMainDailyQuestRewardItem");

void VMainDailyQuestRewardItem::Init(Row<VTableItem::Entry> cfg, int num) {
    imgReward->sprite = VResourceManager::CreateSync<Sprite>(cfg->Icon);
    txtNum->text = GameUtils::AmountOf(cfg, num);
    if (txtName) VLocalizeLabel::SetText(txtName, cfg->Title);
}
