// What a won level has put into the piggy bank.
#pragma once

struct BankSavingState {
    int beforeCurrency = 0, afterCurrency = 0;
    bool beforeFull = false, afterFull = false;
};
