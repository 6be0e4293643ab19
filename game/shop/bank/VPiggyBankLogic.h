// Opens the piggy bank, lets it pause after a purchase, and closes it.
#pragma once
#include "game/runtime/VLogicBase.h"

class VPiggyBankLogic : public VLogicBase {
    void registerEvents() override;
    void CheckUnlimitedBankEvent();
    void UpdatePiggyBankData();  // the one place that decides the state
    static PiggyBankState StateOfSavedPeriod();
    void OpenPeriod(int uniqueId);
    void SetPiggyBankState(PiggyBankState state);
    void CountDownRefreshTime();
    void ApplyPiggyBankDataAfterIAP();
    Ref<VGameDialogBase> Pop(VPopCondition condition);
    static bool CheckFirstShowPackageDialog();  // true only once for each period and purchase: it notes that
    void OnActivity(const std::string& tag);

    ON(GameEvents::BankIAPBought) { ApplyPiggyBankDataAfterIAP(); }
    ON(GameEvents::ActivityStart, e) { OnActivity(e.activityTag); }
    ON(GameEvents::ActivityEnd, e) { OnActivity(e.activityTag); }
    ON(GameEvents::ActivityStateUpdated, e) { OnActivity(e.activityTag); }
    ON(GameEvents::LoginFinished) { UpdatePiggyBankData(); }
    ON(UserDataProps::Level, e);
    ON(GameEvents::PiggyBankDebugRestBank);
    ON(GameEvents::PiggyBankCurrentState, e);
    ON(GameEvents::GroupTableReloaded);

    std::optional<RoutineHandle> _refreshTimer;
};
