#include "game/activities/signin/VMonthlySignInLogic.h"

#include "game/activities/signin/VMainMonthlySignInDialog.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMonthlySignInLogic, "VMonthlySignInLogic");

static constexpr const char* monthlySignIn = "monthly_sign_in";
static constexpr const char* shownOnDay = "MONTHLY_SIGNIN_POPPED_DAY";  // a preference: 20240309

static int today() { return VTimeUtils::TimeToDateInt(VTimeUtils::GetNormalRefreshTime()); }

void VMonthlySignInLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::monthly_login, []() -> Ref<VGameDialogBase> {
        const bool isDue =
            VNewFeatureUtils::IsFeatureUnlocked(monthlySignIn) && Preferences.GetInt(shownOnDay) != today();
        if (!isDue || VMonthlySignInData::Current().IsDayClaimed(today() % 100)) return nullptr;
        return ShowDialog();
    });
}

Ref<VMainMonthlySignInDialog> VMonthlySignInLogic::ShowDialog() {
    Preferences.SetInt(shownOnDay, today());
    auto dialog = VUIManager::PushDialogIfNotExist<VMainMonthlySignInDialog>("Main_Monthly_Login_Dialog");
    if (dialog) dialog->Init();
    return dialog;
}

void VMonthlySignInLogic::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == monthlySignIn) ShowDialog();
}

bool VMonthlySignInLogic::MonthlySignIn(int day) {
    VMonthlySignInData& record = VMonthlySignInData::Current();
    if (record.IsDayClaimed(day)) return false;
    auto month = VMonthlySignInData::Month();
    const int itemId = month->GetDayItemIdByIndex(day - 1), count = month->GetDayItemNumByIndex(day - 1);
    record.SetClaimedFlag(day);
    Send(GameEvents::UserAddItem::Create(itemId, count, "monthly"));
    Send(GameEvents::MonthlySignInDataClaimed::Create(day, itemId, count));
    Send(BiEvents::VGB_SendMonthlyBi::Create(VTimeUtils::GetServerUTCTime(), Format("{0}_{1}", itemId, count),
                                             record.ClaimedCount()));
    Send(GameEvents::PlaySound::Create("ui_monthly"));
    return true;
}

bool VMonthlySignInLogic::ClaimMonthlySignInBonus() {
    VMonthlySignInData& record = VMonthlySignInData::Current();
    if (record.MonthlyBonusClaimed() || !record.MonthlyBonusClaimable()) return false;
    auto month = VMonthlySignInData::Month();
    record.ClaimMonthlyBonus();
    Send(GameEvents::UserAddItemWithAnim::Create(month->MonthlyItemId, month->MonthlyItemNum, "monthly"));
    Send(GameEvents::MonthlySignInBonusClaimed::Create(month->MonthlyItemId));
    Send(BiEvents::VGB_SendMonthlyRewardBi::Create(Format("{0}_{1}", month->MonthlyItemId, month->MonthlyItemNum)));
    return true;
}
