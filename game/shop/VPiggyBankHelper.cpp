#include "game/shop/VPiggyBankHelper.h"

#include "game/account/VPrivilegeManager.h"
#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

std::string VPiggyBankHelper::FirstShowKey() {
    const VPiggyBankData& savings = *PiggyBankData();
    return Format(Login_Frist_Show_Dialog, savings.EventId, savings.EventUniqueId, savings.BankId, savings.BuyCount);
}

bool VPiggyBankHelper::IsPiggyPrivilege() {
    return VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenLatestPiggyBank);
}

Row<VTableBank::Entry> VPiggyBankHelper::GetRunningBankEntry() {
    return VTableManager::GetBankByID(PiggyBankData()->BankId);
}

Row<VTableEvent::Entry> VPiggyBankHelper::GetRunningActivityEntry() {
    return VTableManager::GetEventByID(PiggyBankData()->EventId);
}

Row<VTableIapStore::Entry> VPiggyBankHelper::GetRunningIapEntry() {
    auto bank = GetRunningBankEntry();
    return bank ? VTableManager::GetIapStoreByID(bank->IapPckId) : nullptr;
}

Row<VTableEvent::Entry> VPiggyBankHelper::UnlimitedEventEntry() { return VTableManager::GetEventByID(_unlimitedEvent); }

void VPiggyBankHelper::NoteUnlimitedEvent() {
    for (auto event : VTableManager::GetEvent().entries) {
        auto bank = BankOf(event);
        if (!bank || bank->Type != UnlimitedTypeBank) continue;
        Log::Info("<PiggyBank> VPiggyBankLogic.registerEvents: Get Unlimited Event Entry {0}", event->Id);
        _unlimitedEvent = event->Id;
    }
}

std::optional<BankSavingState> VPiggyBankHelper::SaveOfLevel(int coins, int basicCoins, int savedOfIt) {
    _savedLast = PiggyBankData()->TryToSave(coins, basicCoins, savedOfIt);
    return _savedLast;
}

Row<VTableBank::Entry> VPiggyBankHelper::BankOf(Row<VTableEvent::Entry> event) {
    if (!event || event->EventParam[0] != ActivityTag) return nullptr;
    return VTableManager::GetBankByID(GameUtils::TryToConvertStringToInt(event->EventParam[1]));
}

Row<VTableEvent::Entry> VPiggyBankHelper::EventWithoutPeriod() {
    auto working = First(VGameTableTools::GetEventsOfType(ActivityTag), [](auto event) { return event->IsWork != 0; });
    if (working && IsPiggyPrivilege()) return working;
    auto unlimited = UnlimitedEventEntry();
    return unlimited && VUserData::Current()->GetLevel() >= unlimited->Level ? unlimited : nullptr;
}

int VPiggyBankHelper::GetPiggyBankUniqueId() {
    if (auto event = EventWithoutPeriod()) return event->Id;
    const EventNow now = EventNow::Of(ActivityTag);
    return now.IsOpenToPlayer() ? now.uniqueId : VPiggyBankData::None;
}

bool VPiggyBankHelper::IsEndless() {
    auto bank = GetRunningBankEntry();
    return bank && bank->Type == UnlimitedTypeBank;
}

int VPiggyBankHelper::PiggyBankEventCountDown() {
    constexpr int shownWithoutEnd = 10 * VTimeUtils::One_Day_Second;
    if (IsPiggyPrivilege() || IsEndless()) return shownWithoutEnd;
    return VActivityHelper::GetActivityEndCountdown(ActivityTag);
}

bool VPiggyBankHelper::IsBuyCountEnough() {
    if (IsPiggyPrivilege()) return true;
    auto bank = GetRunningBankEntry();
    return bank && (bank->BankPckLimiteTime <= 0 || PiggyBankData()->BuyCount < bank->BankPckLimiteTime);
}

bool VPiggyBankHelper::IsCanBuyIap() {
    auto bank = GetRunningBankEntry();
    return bank && PiggyBankData()->CurrencyNum >= bank->BankGoldMinNum && IsBuyCountEnough();
}
