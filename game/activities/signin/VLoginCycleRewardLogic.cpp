#include "game/activities/signin/VLoginCycleRewardLogic.h"

#include "game/activities/signin/OneCalendarADay.h"
#include "game/activities/signin/VLoginCycleRewardData.h"
#include "game/activities/signin/VLoginCycleRewardDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/ui/VUIManager.h"

LOGIC(VLoginCycleRewardLogic, 600);

static constexpr const char* eightDays = "eight_days_login";

bool VLoginCycleRewardLogic::IsUnlocked() { return VNewFeatureUtils::IsFeatureUnlocked(eightDays); }

void VLoginCycleRewardLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::eight_days, []() -> Ref<VGameDialogBase> {
        const bool canClaim = VLoginCycleRewardData::Current().HasNewReward() && !VGameRuntime::IsOffline();
        if (!IsUnlocked() || !canClaim) return nullptr;
        return OneCalendarADay::Ask("eight_days", [] { return Ref<VGameDialogBase>(ShowDialog(true)); });
    });
}

Ref<VLoginCycleRewardDialog> VLoginCycleRewardLogic::ShowDialog(bool isPopup) {
    auto dialog = VUIManager::PushDialogIfNotExist<VLoginCycleRewardDialog>("Main_8days_Dialog");
    if (dialog) dialog->Init(isPopup);
    return dialog;
}

void VLoginCycleRewardLogic::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == eightDays) ShowDialog(false);  // always: the announcement has left its mask for this dialog
}

void VLoginCycleRewardLogic::On(GameEvents::CycleRewardClaimReward& e) {
    auto row = VTableManager::Get8daysLoginByID(VLoginCycleRewardData::Current().rewardId());
    if (!row || !VLoginCycleRewardData::Current().HasNewReward()) return;
    const int cycle = VLoginCycleRewardData::Current().rewardRound();
    const auto [itemId, count, icon] = VLoginCycleRewardData::RewardOf(row, cycle);
    VLoginCycleRewardData::Current().ClaimReward();
    Send(GameEvents::UserAddItemWithAnim::Create(itemId, count, "login_8days", e.position));
    Send(BiEvents::VGB_Login8Days::Create(row->Id, cycle + 1, itemId, count));
    Send<GameEvents::CycleRewardClaimed>();
    if (VUserDataUtils::GetSubType(VTableManager::GetItemByID(itemId)) == VItemType::FURNITURE)
        VUIManager::PushDialog<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog")->Init(itemId, {});
}
