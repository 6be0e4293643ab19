#pragma once
#include "game/tables/Table.h"

// One row per activity that the continue dialog can remind of.
struct VTableGameContinueConfirm : Table {
    COLUMNS("game_continue_confirm", ID_ID, ID_NAME, ID_TYPE, ID_TYPE_PARAM, ID_ORDER, ID_TEMPLATE_NAME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);             // "festival", "event" or "beginner_event"
        std::string TypeParam = cell(ID_TYPE_PARAM);  // id of the event
        int Order = cell(ID_ORDER);                   // the first that applies is shown
        std::string TemplateName = cell(ID_TEMPLATE_NAME);
    };
    ROWS(int);
};
TABLE(GameContinueConfirm);
