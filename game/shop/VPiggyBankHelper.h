// What others ask about the piggy bank. NOT THERE YET: it is empty, unless a test says otherwise.
#pragma once
#include "game/playerdata/FeatureRecords.h"
#include "game/playerdata/VUserData.h"

class VPiggyBankHelper {
public:
    static Ptr<VPiggyBankData> PiggyBankData() { return VUserData::Current()->piggyBankData.get(); }
    static inline int OldCurrencyNum = 0;  // in the one that was bought last
    static bool IsPiggyBankActive() { return false; }
    static inline std::optional<BankSavingState> savingState;  // of the last level that was won
    static bool IsPiggyPrivilege() { return false; }
};
