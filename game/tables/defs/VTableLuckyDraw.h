#pragma once
#include "game/tables/Table.h"

// One row per lucky draw.
struct VTableLuckyDraw : Table {
    COLUMNS("lucky_draw", ID_ID, ID_NAME, ID_DRAW_CURRENCY, ID_DRAW_COST_NUM, ID_DRAW_CONTINUOUS_NUM,
            ID_DRAW_CONTINUOUS_COST_NUM, ID_DRAW_GUARANTEED, ID_DRAW_JACKPOT_RULE, ID_DRAW_JACKPOT_1, ID_DRAW_JACKPOT_2,
            ID_DRAW_JACKPOT_3, ID_DRAW_JACKPOT_4);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int DrawCurrency = cell(ID_DRAW_CURRENCY);                      // unused
        int DrawCostNum = cell(ID_DRAW_COST_NUM);                       // palace tickets
        int DrawContinuousNum = cell(ID_DRAW_CONTINUOUS_NUM);           // draws at once
        int DrawContinuousCostNum = cell(ID_DRAW_CONTINUOUS_COST_NUM);  // palace tickets
        int DrawGuaranteed = cell(ID_DRAW_GUARANTEED);                  // every n-th draw is special; 0: none
        // lucky_draw_jackpot's types are this, "_" and a number
        std::string DrawJackpotRule = cell(ID_DRAW_JACKPOT_RULE);
        COLUMN_GROUP(std::string, DrawJackpot, 4, ID_DRAW_JACKPOT_1, 1);  // unused
    };
    ROWS(int);
};
TABLE(LuckyDraw);
