#pragma once
#include "game/tables/Table.h"

// One row per piggy bank.
struct VTableBank : Table {
    COLUMNS("bank", ID_ID, ID_NAME, ID_TYPE, ID_BANK_CURRENCY, ID_BANK_CURRENCY_PERCENTAGE, ID_BANK_GOLD_MIN_NUM,
            ID_BANK_GOLD_MAX_NUM, ID_IAP_PCK_ID, ID_BANK_PCK_CD_TIME, ID_BANK_PCK_LIMITE_TIME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);           // "unlimited", or ends with its event
        int BankCurrency = cell(ID_BANK_CURRENCY);  // item
        // saved per won level, times coins earned / basic coins
        float BankCurrencyPercentage = cell(ID_BANK_CURRENCY_PERCENTAGE);
        int BankGoldMinNum = cell(ID_BANK_GOLD_MIN_NUM);  // from here on it can be bought
        int BankGoldMaxNum = cell(ID_BANK_GOLD_MAX_NUM);
        int IapPckId = cell(ID_IAP_PCK_ID);                     // iap_store
        int BankPckCdTime = cell(ID_BANK_PCK_CD_TIME);          // seconds
        int BankPckLimiteTime = cell(ID_BANK_PCK_LIMITE_TIME);  // purchases allowed; below 1: any number
    };
    ROWS(int);
};
TABLE(Bank);
