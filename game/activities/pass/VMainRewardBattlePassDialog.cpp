#include "game/activities/pass/VMainRewardBattlePassDialog.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/PassDialogs.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/rewards/VCommonGetRewardFullDialog.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRewardBattlePassDialog, "Main_Reward_Battle_Pass_Dialog");

void VMainRewardBattlePassDialog::InitReward(const std::string& passName, const ChestRewards::Items& rewards,
                                             const std::string& titleTID, const List<int>& chestExtraList) {
    ChestRewards::Items missed;
    for (int chestId : chestExtraList)
        for (const VChestRewardItem& item : VChestUtils::AllThatMayCome(VTableManager::GetChestByID(chestId)))
            missed.push_back(item);
    const std::string name = GameUtils::Localization(passName);
    PassDialogs::ShowSeason(crown);
    VLocalizeLabel::SetText(title, titleTID);
    VLocalizeLabel::SetText(content, "TID_UI_GET_REWARD_BUY_DESC", name);
    VLocalizeLabel::SetText(buyLabel, "TID_UI_GET_REWARD_BUY", name);
    InitRewardItems(rewards, rewardItem, rewardGrid);
    InitRewardItems(VCommonGetRewardFullDialog::MergeList(missed), elementObj1, elementRoot1);
}

void VMainRewardBattlePassDialog::InitRewardItems(const ChestRewards::Items& rewards,
                                                  const Ref<VProfileRewardItem>& cell, const Ref<SceneObject>& parent) {
    for (auto& reward : rewards) {
        const bool isPlaceInARoom = VUserDataUtils::GetSubType(reward.ItemEntry) == VItemType::FURNITURE_GROUP;
        if (isPlaceInARoom) continue;
        auto shown = VSimpleRewardItemExtension::Create(cell, parent);
        shown->Init(reward.ItemEntry->Id, reward.Count);
        if (VBattlePassHelper::IsFreeSteps(reward)) VLocalizeLabel::SetText(shown->TextNumber, "TID_UI_FREE");
    }
    cell->object->SetActive(false);
}

void VMainRewardBattlePassDialog::OnBuyPassport() {
    OnClose();
    PassDialogs::Open("Main_Battle_Pass_Buy_Dialog");
}
