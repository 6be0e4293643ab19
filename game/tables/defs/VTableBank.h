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
        std::string Type = cell(ID_TYPE);
        int BankCurrency = cell(ID_BANK_CURRENCY);
        float BankCurrencyPercentage = cell(ID_BANK_CURRENCY_PERCENTAGE);
        int BankGoldMinNum = cell(ID_BANK_GOLD_MIN_NUM);
        int BankGoldMaxNum = cell(ID_BANK_GOLD_MAX_NUM);
        int IapPckId = cell(ID_IAP_PCK_ID);
        int BankPckCdTime = cell(ID_BANK_PCK_CD_TIME);
        int BankPckLimiteTime = cell(ID_BANK_PCK_LIMITE_TIME);
    };
    ROWS(int);
};
