#include "game/activities/signin/VMonthlySignInLogic.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/signin/OneCalendarADay.h"
#include "game/activities/signin/VMainMonthlySignInDialog.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/Clocks.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VMonthlySignInLogic, 620);

using SignIn = VMonthlySignInLogic;

static constexpr const char* monthlySignIn = "monthly_sign_in";
static constexpr const char* CALENDAR = "Main_Monthly_Login_Dialog";

bool SignIn::IsUnlocked() { return VNewFeatureUtils::IsFeatureUnlocked(monthlySignIn); }

void SignIn::registerEvents() {
    OfferPopDialog(this, VPopEvent::monthly_login, []() -> Ref<VGameDialogBase> {
        const bool isDue = IsUnlocked() && !VMonthlySignInData::Current().IsDayClaimed(VMonthlySignInData::Today());
        if (!isDue) return nullptr;
        return OneCalendarADay::Ask("monthly", [] { return Ref<VGameDialogBase>(ShowDialog()); });
    });
    OfferNotice(this, Notice::SignIn, &PayOwedBonus);
}

Ref<VMainMonthlySignInDialog> SignIn::ShowDialog() {
    auto dialog = VUIManager::PushDialogIfNotExist<VMainMonthlySignInDialog>(CALENDAR);
    if (dialog) dialog->Init();
    return dialog;
}

static Ref<VMainMonthlySignInDialog> openCalendar() {
    return VUIManager::FindDialogByName(CALENDAR).as<VMainMonthlySignInDialog>();
}

void SignIn::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == monthlySignIn) ShowDialog();
}

bool SignIn::MonthlySignIn(int day) {
    VMonthlySignInData& record = VMonthlySignInData::Current();
    if (record.IsDayClaimed(day)) return false;
    auto month = VMonthlySignInData::Month();
    const int itemId = month->GetDayItemIdByIndex(day - 1), count = month->GetDayItemNumByIndex(day - 1);
    record.SetClaimedFlag(day);
    const auto reward = FlyingReward::Grant(itemId, count, "monthly");
    Send(GameEvents::MonthlySignInDataClaimed::Create(day, itemId, count));
    Send(BiEvents::VGB_SendMonthlyBi::Create(ServerTime::Now().Utc(), Format("{0}_{1}", itemId, count),
                                             record.ClaimedCount()));
    Send(GameEvents::PlaySound::Create("ui_monthly"));
    if (auto calendar = openCalendar()) calendar->ShowClaimed(day, reward);
    return true;
}

bool SignIn::ClaimMonthlySignInBonus() {
    VMonthlySignInData& record = VMonthlySignInData::Current();
    if (record.MonthlyBonusClaimed() || !record.MonthlyBonusClaimable()) return false;
    auto month = VMonthlySignInData::Month();
    record.ClaimMonthlyBonus();
    const auto bonus = FlyingReward::Grant(month->MonthlyItemId, month->MonthlyItemNum, "monthly");
    Send(GameEvents::MonthlySignInBonusClaimed::Create(month->MonthlyItemId));
    Send(BiEvents::VGB_SendMonthlyRewardBi::Create(Format("{0}_{1}", month->MonthlyItemId, month->MonthlyItemNum)));
    if (auto calendar = openCalendar()) calendar->ShowBonusClaimed(bonus);
    if (bonus.type == VItemType::FURNITURE)
        VUIManager::PushDialog<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog")->Init(bonus.itemId, {});
    return true;
}

// A month's reward that was earned, but not taken before the month was over. It only flies, so no notice has opened.
bool SignIn::PayOwedBonus() {
    if (auto month = VMonthlySignInData::Current().TakeOwedBonus())
        NotAsPlay([month] {
            ChestRewards::FlyOneByOne({FlyingReward::Grant(month->MonthlyItemId, month->MonthlyItemNum, "monthly")}, 0);
        });
    return false;
}

// ---- missed days ----

// Making up a day is a right of members. While no memberships are sold everybody has it.
static bool mayMakeUp() { return !VGameTableTools::MembershipEnabled() || VUserData::Current()->isMemberShip(); }

int SignIn::DayToMakeUp() {
    if (!mayMakeUp()) return 0;
    for (int day = 1; day < VMonthlySignInData::Today(); ++day)
        if (!VMonthlySignInData::Current().IsDayClaimed(day)) return day;
    return 0;
}

int SignIn::SupplementPrice() { return VTableManager::GetMembershipByID(1)->SupplementGem; }

void SignIn::On(GameEvents::MonthlySupplement& e) {
    const bool isMissed = e.day < VMonthlySignInData::Today() && !VMonthlySignInData::Current().IsDayClaimed(e.day);
    if (!isMissed) return Send<GameEvents::MonthlySupplementFailed>();
    auto answer = loose([day = e.day, button = e.buttonPos](bool isPaid) {
        if (!isPaid) return Send<GameEvents::MonthlySupplementFailed>();
        MonthlySignIn(day);
        const int gem = VGameTableTools::GetItemIdOfType(VItemType::GEM);
        Send(GameEvents::FlyUserResourceAnim::Create(gem, button, SupplementPrice(), {}, true));
        Send<GameEvents::MonthlySupplementSuccess>();
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, SupplementPrice(), answer, "supplement"));
}
