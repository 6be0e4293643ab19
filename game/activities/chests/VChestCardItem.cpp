#include "game/activities/chests/VChestCardItem.h"

#include "game/activities/chests/VChestLogic.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

void VChestCardItem::Init(Shared<VChestConfig> chestConfig, int cardIndex) {
    _chestConfig = std::move(chestConfig);
    _cardIndex = cardIndex;
    _claimedState = EClaimedState::NotClaimed;
    PlayAnimation("UI_chest_idle");
}

void VChestCardItem::SetNotClaimed() {
    goNotClaimed->SetActive(true);
    goClaimed->SetActive(false);
}

void VChestCardItem::Lock() { object->Get<Button>()->interactable = false; }

void VChestCardItem::SetStatus(const std::string& textId) { VLocalizeLabel::SetText(txtClaimStat, textId); }

void VChestCardItem::OnClaimClicked() {
    if (!object->Get<Button>()->interactable) return;  // the button that lets chance pick calls this too
    SetStatus("TID_CODE_SELECTED");
    const int rewardIdx = VChestLogic::PickOneRewardFromChest(*_chestConfig);
    ShowReward(EClaimedState::Claimed, rewardIdx);
    Send(GameEvents::ChestRewardPicked::Create(rewardIdx, _cardIndex));
}

void VChestCardItem::ShowReward(EClaimedState state, int rewardIdx) {
    SetClaimed(state, VTableManager::GetItemByID(_chestConfig->GetIdByIndex(rewardIdx)),
               _chestConfig->GetNumByIndex(rewardIdx));
}

void VChestCardItem::SetClaimed(EClaimedState state, Row<VTableItem::Entry> itemCfg, int rewardNum) {
    const bool wasShown = _claimedState == EClaimedState::WaitClaimed;
    const bool isWon = state != EClaimedState::WaitClaimed;
    _claimedState = isWon ? EClaimedState::Claimed : state;
    Lock();
    if (state == EClaimedState::OpenClaimed)
        PlayAnimation("UI_chest_noclick_change");
    else
        PlayAnimation(isWon ? "UI_chest_click" : "UI_chest_noclick");
    goNotClaimed->SetActive(false);
    goClaimed->SetActive(true);
    goChosen->SetActive(isWon);
    goMask->SetActive(!isWon);
    if (wasShown) return;
    imgReward->sprite = VResourceManager::CreateSync<Sprite>(itemCfg->Icon);
    VLocalizeLabel::SetText(txtRewardNum, GameUtils::AmountOf(itemCfg, rewardNum));
    VLocalizeLabel::SetText(txtRewardName, itemCfg->Title);
}
