#include "game/shop/bank/VPiggyBankLogic.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/bank/VMainBankPackageDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VPiggyBankLogic, 540);

using Bank = VPiggyBankHelper;

static VPiggyBankData& savings() { return *Bank::PiggyBankData(); }

static void reportBank(const char* reason, int saved, int times = 1) {
    Send(BiEvents::VGB_PiggyBank::Create(savings().BankId, savings().EventId, reason, saved, 0, 0, times));
}

void VPiggyBankLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::bank, [this](VPopCondition condition) { return Pop(condition); });
    Bank::NoteUnlimitedEvent();
    CheckUnlimitedBankEvent();
}

// ---- the state ----

void VPiggyBankLogic::CheckUnlimitedBankEvent() {
    if (VActivityHelper::IsInitialized() && Bank::BankState() == PiggyBankState::CLOSE && Bank::EventWithoutPeriod())
        UpdatePiggyBankData();
}

void VPiggyBankLogic::OnActivity(const std::string& tag) {
    if (tag == Bank::ActivityTag) UpdatePiggyBankData();
}

void VPiggyBankLogic::On(UserDataProps::Level&) {
    if (VActivityHelper::IsInitialized() && Bank::BankState() == PiggyBankState::CLOSE) UpdatePiggyBankData();
}

void VPiggyBankLogic::On(GameEvents::GroupTableReloaded&) {
    const bool wasUnlimited = savings().EventId > 0 && savings().EventId == Bank::UnlimitedEventEntryId();
    if (Bank::IsPiggyBankActive() && wasUnlimited && !Bank::UnlimitedEventEntry()) UpdatePiggyBankData();
}

// Before the login only the device's clock says that it runs: that opens no bank, but must not empty one either.
static bool isSurelyOver() {
    const EventNow now = EventNow::Of(Bank::ActivityTag);
    return now.isKnown && (!now.runs || now.isOnline) && VTimeUtils::CheckServerTimeValid();
}

void VPiggyBankLogic::UpdatePiggyBankData() {
    const int period = Bank::GetPiggyBankUniqueId();
    if (period == VPiggyBankData::None) {
        if (Bank::BankState() != PiggyBankState::CLOSE) reportBank("time", savings().CurrencyNum);
        SetPiggyBankState(PiggyBankState::CLOSE);
        if (savings().BankId > 0 && isSurelyOver()) savings().ClearBank(true);
    } else if (period == savings().EventUniqueId) {
        SetPiggyBankState(StateOfSavedPeriod());
    } else {
        OpenPeriod(period);
    }
    Send(GameEvents::PiggyBankCurrentState::Create(Bank::BankState()));
}

PiggyBankState VPiggyBankLogic::StateOfSavedPeriod() {
    if (!Bank::GetRunningActivityEntry() || !Bank::GetRunningBankEntry()) return PiggyBankState::CLOSE;
    if (*savings().StartRefreshTime != StableTime(VPiggyBankData::None)) return PiggyBankState::REFRESH;
    return Bank::IsBuyCountEnough() ? PiggyBankState::OPEN : PiggyBankState::CLOSE;
}

void VPiggyBankLogic::OpenPeriod(int uniqueId) {
    auto event = Bank::EventWithoutPeriod();
    if (!event) event = EventNow::Of(Bank::ActivityTag).RunningRow();
    auto bank = Bank::BankOf(event);
    if (!bank) return SetPiggyBankState(PiggyBankState::CLOSE);
    savings().ResetBank(event->Id, uniqueId, bank->Id, true, VTimeUtils::CheckServerTimeValid());
    SetPiggyBankState(PiggyBankState::OPEN);
    reportBank("start", 0);
}

static void fillForPrivileged() {
    auto bank = Bank::GetRunningBankEntry();
    const auto coins = static_cast<float>(bank->BankGoldMaxNum * VPiggyBankData::DefaultBasicCoin);
    savings().TryToSave(ToInt(std::ceil(coins / bank->BankCurrencyPercentage)), 0);
}

void VPiggyBankLogic::SetPiggyBankState(PiggyBankState state) {
    Log::Info("<PiggyBank> VPiggyBankLogic.SetPiggyBankState: Set {0}!", NameOf(state));
    Bank::SetBankState(state);
    if (state == PiggyBankState::OPEN && Bank::IsPiggyPrivilege()) fillForPrivileged();
    if (state == PiggyBankState::CLOSE && _refreshTimer) std::exchange(_refreshTimer, std::nullopt)->Stop();
    if (state != PiggyBankState::REFRESH) return;
    if (!_refreshTimer) _refreshTimer = Repeat(1, [this] { CountDownRefreshTime(); });
    CountDownRefreshTime();
}

void VPiggyBankLogic::CountDownRefreshTime() {
    auto bank = Bank::GetRunningBankEntry();
    const StableTime start = savings().StartRefreshTime;
    if (start == StableTime(VPiggyBankData::None) || !bank) return;
    const int left = std::max(0, start + bank->BankPckCdTime - StableTime::Now());
    if (left == 0) {
        savings().StartRefreshTime = StableTime(VPiggyBankData::None);
        UpdatePiggyBankData();
    }
    Send(GameEvents::PiggyBankRefreshTime::Create(left));
}

void VPiggyBankLogic::ApplyPiggyBankDataAfterIAP() {
    if (auto bank = Bank::GetRunningBankEntry(); bank && savings().BuyEvtUniqueId == savings().EventUniqueId) {
        savings().AddBuyCountAndResetData();
        // Analytics expect 2 for the first purchase of a period.
        reportBank("buy", savings().BuyCurrencyNum, savings().BuyCount + 1);
        // One that is sold without a limit opens again at once.
        const bool pauses = bank->BankPckLimiteTime > 1 && bank->BankPckCdTime > 0 && !Bank::IsPiggyPrivilege();
        if (pauses) savings().StartRefreshTime = StableTime::Now();
    }
    UpdatePiggyBankData();
}

// ---- its dialog ----

bool VPiggyBankLogic::CheckFirstShowPackageDialog() {
    if (Preferences.GetInt(Bank::FirstShowKey(), -1) != -1) return false;
    Preferences.SetInt(Bank::FirstShowKey(), 1);
    return true;
}

Ref<VGameDialogBase> VPiggyBankLogic::Pop(VPopCondition condition) {
    CheckUnlimitedBankEvent();
    const bool isAfterLevel = condition == VPopCondition::m3_pass || condition == VPopCondition::m3_fail;
    if (!Bank::IsPiggyBankActive() || (!isAfterLevel && condition != VPopCondition::logged_in)) return nullptr;
    const bool hasNews = isAfterLevel && (*savings().IsShowExceedMinLimitAnim || *savings().IsShowExceedMaxLimitAnim);
    return hasNews || CheckFirstShowPackageDialog() ? VMainBankPackageDialog::Show() : nullptr;
}

void VPiggyBankLogic::On(GameEvents::PiggyBankCurrentState& e) {
    if (e.bankState != PiggyBankState::CLOSE) return;
    for (const char* name : {VMainBankHelpDialog::Name, VMainBankPackageDialog::Name})
        if (auto dialog = VUIManager::FindDialogByName(name)) dialog->CloseDialog();
}

void VPiggyBankLogic::On(GameEvents::PiggyBankDebugRestBank&) {
    Preferences.SetInt(Bank::FirstShowKey(), -1);
    savings().ResetBank(savings().EventId, savings().EventUniqueId, savings().BankId, true, true);
    UpdatePiggyBankData();
}
