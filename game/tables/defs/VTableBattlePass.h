#pragma once
#include "game/tables/Table.h"

// One row per season of the battle pass.
struct VTableBattlePass : Table {
    COLUMNS("battle_pass", ID_ID, ID_NAME, ID_PASS_NAME, ID_PASS_ICON, ID_PASS_FREE_NAME, ID_PASS_FREE_ICON,
            ID_PASS_NO_NAME, ID_PASS_NO_ICON, ID_IAP_ID, ID_CREDIT_MULT_HARD, ID_CREDIT_MULT_SUPERHARD,
            ID_ENERGY_ADD_NUM, ID_ENERGY_MISSILE_ADD_NUM, ID_GOLD_NAME, ID_GEM_SEND_NUM, ID_GEM_SEND_CHAT_PIC,
            ID_GEM_SEND_CHAT_ICON, ID_EXTRA_CHEST_PAID_ID, ID_BUY_RESOURCE, ID_BUY_HELP_RESOURCE, ID_HELP_RESOURCE,
            ID_START_RESOURCE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string PassName = cell(ID_PASS_NAME);  // text id with the pass
        std::string PassIcon = cell(ID_PASS_ICON);
        std::string PassFreeName = cell(ID_PASS_FREE_NAME);  // text id without the pass
        std::string PassFreeIcon = cell(ID_PASS_FREE_ICON);
        std::string PassNoName = cell(ID_PASS_NO_NAME);  // text id between seasons
        std::string PassNoIcon = cell(ID_PASS_NO_ICON);
        int IapId = cell(ID_IAP_ID);                                // iap_store
        int CreditMultHard = cell(ID_CREDIT_MULT_HARD);             // factor on points
        int CreditMultSuperhard = cell(ID_CREDIT_MULT_SUPERHARD);   // factor on points
        int EnergyAddNum = cell(ID_ENERGY_ADD_NUM);                 // on top of the maximum
        int EnergyMissileAddNum = cell(ID_ENERGY_MISSILE_ADD_NUM);  // above 0: one more energy plane
        int GoldName = cell(ID_GOLD_NAME);                          // 1: the player's name is golden
        int GemSendNum = cell(ID_GEM_SEND_NUM);  // for each member of the buyer's brand; below 1: none
        std::string GemSendChatPic = cell(ID_GEM_SEND_CHAT_PIC);
        std::string GemSendChatIcon = cell(ID_GEM_SEND_CHAT_ICON);
        int ExtraChestPaidId = cell(ID_EXTRA_CHEST_PAID_ID);       // below 1: none
        std::string BuyResource = cell(ID_BUY_RESOURCE);           // unused
        std::string BuyHelpResource = cell(ID_BUY_HELP_RESOURCE);  // unused
        std::string HelpResource = cell(ID_HELP_RESOURCE);         // unused
        std::string StartResource = cell(ID_START_RESOURCE);       // unused
    };
    ROWS(int);
};
TABLE(BattlePass);
