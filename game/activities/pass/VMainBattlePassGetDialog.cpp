#include "game/activities/pass/VMainBattlePassGetDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBattlePassGetDialog, "VMainBattlePassGetDialog");

using Helper = VBattlePassHelper;

void VMainBattlePassGetDialog::Start() {
    auto pass = Helper::GetBattlePassEntry();
    const bool hasPlane = pass && Helper::IsHaveExtraEnergyPlane(pass);
    for (auto& card : m_AnimationObjs) {
        card->SetActive(false);
        if (hasPlane || card != energyPlaneAnimation) _cards.push_back(card);
    }
    _offset = _cards.Count() == 4 ? Offsets{-402, 402, -134, 134} : Offsets{-400, 400, 0};
    if (pass) {
        VLocalizeLabel::SetText(title, "TID_CODE_BATTLE_PASS_BUY_TIPS_2", GameUtils::Localization(pass->PassName));
        if (gemGetPlaneAnimation)
            VLocalizeLabel::SetText(gemGetPlaneAnimation->Find("title_1")->Get<Text>(),
                                    "TID_CODE_BATTLE_PASS_BUY_DONE_4", pass->GemSendNum);
    }
    RunAnimation();
}

void VMainBattlePassGetDialog::OnClick() {
    ++_shownCard;
    RunAnimation();
}

void VMainBattlePassGetDialog::RunAnimation() {
    if (_shownCard >= _cards.Count()) return OnClose();
    if (_shownCard == 0) return ShowCard(0);
    StartRoutine(DelayMove(_shownCard));
}

// The card before makes room in the middle.
Routine VMainBattlePassGetDialog::DelayMove(int animationIndex) {
    auto before = _cards[animationIndex - 1];
    for (const char* part : {"fx", "Img"})
        Tween::Move(before->Find(part), {_offset[animationIndex - 1], 0}, AnimationLength).Ease(Ease::Linear);
    co_await Seconds(AnimationLength);
    before->Find("title_1")->SetActive(false);
    ShowCard(animationIndex);
}

void VMainBattlePassGetDialog::ShowCard(int index) {
    auto card = _cards[index];
    card->SetActive(true);
    PlaySound("ui_beat_level_chest_open2");
    if (index != _cards.Count() - 1) return;
    card->position.x = _offset.back();
    card->Find("title_1")->position.x = -_offset.back();
}

void VMainBattlePassGetDialog::OnClose() {
    if (isClosing) return;
    VMainPurchaseSuccessDialog::OnClose();
    LeaveBuyDialog();
}

void VMainBattlePassGetDialog::LeaveBuyDialog() {
    auto buy = VUIManager::FindDialogByName("Main_Battle_Pass_Buy_Dialog");
    if (!buy) return;
    buy->object->SetActive(false);
    if (auto extra = Helper::HaveExtraPaidChest()) {
        const ChestRewards::Items items{*extra};
        auto dialog = VChestRewardDialog::Push();
        dialog->Init(items, {.isGranted = true});  // the purchase has granted it
        dialog->ClosedEvent += loose([items] { Send(GameEvents::CheckFlyExtraPaidChestReward::Create(items)); });
    }
    VUIManager::PopDialog(buy);
}
