#include "game/activities/signin/VLoginCycleRewardDialog.h"

#include "game/activities/TurnEvents.h"
#include "game/activities/signin/VLoginCycleRewardData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VLoginCycleRewardItem, "VLoginCycleRewardItem");
TYPE_NAME(VLoginCycleRewardDialog, "Main_8days_Dialog");

static bool hasEndedCycleToday() {
    return VLoginCycleRewardData::Current().rewardIndex() == 0 && !VLoginCycleRewardData::Current().HasNewReward();
}

// ---- a day ----
void VLoginCycleRewardItem::Init(Row<VTable8daysLogin::Entry> entry) {
    _entry = entry;
    const bool isLast = entry->Id == VLoginCycleRewardData::MAX_DAYS;
    if (isLast) VLocalizeLabel::SetText(dayLabel, "TID_CODE_7DAYS_DAY", entry->Id);
    if (!isLast) dayLabel->text = std::to_string(entry->Id);
    UpdateRewardItem();
    UpdateRewardState();
}

void VLoginCycleRewardItem::UpdateRewardItem() {
    const int cycle = VLoginCycleRewardData::Current().rewardRound() - (hasEndedCycleToday() ? 1 : 0);
    const auto reward = VLoginCycleRewardData::RewardOf(_entry, cycle);
    const bool isCurrency = reward.itemId <= 2;  // coins and gems
    iconImg->sprite = reward.icon;
    numLabel->text = (isCurrency ? "" : "x") + std::to_string(reward.count);
}

void VLoginCycleRewardItem::UpdateRewardState() {
    if (hasEndedCycleToday() || _entry->Id < VLoginCycleRewardData::Current().rewardId()) return SetForGotState();
    const bool isToday =
        _entry->Id == VLoginCycleRewardData::Current().rewardId() && VLoginCycleRewardData::Current().HasNewReward();
    SetIsSpecial(isToday);
    if (isToday) PlayAnimation("Ani_b_s3");
    claimedObj->SetActive(false);
    ShowWithoutColours(iconImg, false);
}

void VLoginCycleRewardItem::SetForGotState() {
    SetIsSpecial(false);
    claimedObj->SetActive(true);
    ShowWithoutColours(iconImg);
}

void VLoginCycleRewardItem::ShowClaim() {
    SetForGotState();
    PlayAnimation("complete");
}

void VLoginCycleRewardItem::SetIsSpecial(bool isToday) {
    specialObj->SetActive(isToday);
    normalObj->SetActive(!isToday);
}

// ---- the dialog ----
void VLoginCycleRewardDialog::Start() {
    Listen<GameEvents::ShowNewDay>([this](auto&) {
        if (!_isClaiming) Init(false);  // from midnight on it counts as a dialog that the player has opened
    });
}

void VLoginCycleRewardDialog::Init(bool isPopup) {
    _isPopup = isPopup;
    const auto& rows = VTableManager::Get8daysLogin().entries;
    for (int i = 0; i < std::min(rows.Count(), items.Count()); ++i) items[i]->Init(rows[i]);
    VLocalizeLabel::SetText(buttonText,
                            VLoginCycleRewardData::Current().HasNewReward() ? "TID_CODE_RECEIVE" : "TID_CODE_CONFIRM");
}

void VLoginCycleRewardDialog::OnComfirm() {
    if (_isClaiming) return;
    if (!VLoginCycleRewardData::Current().HasNewReward()) return CloseDialog();
    if (VGameRuntime::IsOffline()) {
        GameUtils::Prompt("TID_CODE_OFFLINE_WARNING_TEXT");
        return CloseDialog();
    }
    Claim();
}

void VLoginCycleRewardDialog::Claim() {
    const int day = VLoginCycleRewardData::Current().rewardIndex();
    if (!items.Has(day)) return Log::Error("reward index >= ui item length");
    _isClaiming = true;
    items[day]->ShowClaim();
    buttonObj->SetActive(false);
    ClosedEvent += loose([isPopup = _isPopup] { Send(GameEvents::CycleRewardReceiveCloseDialog::Create(isPopup)); });
    Send(GameEvents::CycleRewardClaimReward::Create(items[day]->object->WorldPosition()));
    Delay(0.5, [this] { CloseDialog(); });
}
