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
        return OneCalendarADay::Ask("eight_days", [] {
            auto dialog = VUIManager::PushDialog<VLoginCycleRewardDialog>("Main_8days_Dialog");
            dialog->Init(true);
            return Ref<VGameDialogBase>(dialog);
        });
    });
}

void VLoginCycleRewardLogic::ShowDialog() {
    if (auto dialog = VUIManager::PushDialogIfNotExist<VLoginCycleRewardDialog>("Main_8days_Dialog"))
        dialog->Init(false);
}

void VLoginCycleRewardLogic::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == eightDays) ShowDialog();  // always: the announcement has left its mask for this dialog
}

void VLoginCycleRewardLogic::On(GameEvents::CycleRewardClaimReward& e) {
    auto row = VTableManager::Get8daysLoginByID(VLoginCycleRewardData::Current().rewardId());
    if (!row || !VLoginCycleRewardData::Current().HasNewReward()) return;
    const int cycle = VLoginCycleRewardData::Current().rewardRound(), set = std::min(cycle, row->ItemIdCount - 1);
    const int itemId = row->GetItemIdByIndex(set), count = row->GetItemNumByIndex(set);
    VLoginCycleRewardData::Current().ClaimReward();
    Send(GameEvents::UserAddItemWithAnim::Create(itemId, count, "login_8days", e.position));
    Send(BiEvents::VGB_Login8Days::Create(row->Id, cycle + 1, itemId, count));
    Send<GameEvents::CycleRewardClaimed>();
    if (VUserDataUtils::GetSubType(VTableManager::GetItemByID(itemId)) == VItemType::FURNITURE)
        VUIManager::PushDialog<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog")->Init(itemId, {});
}
