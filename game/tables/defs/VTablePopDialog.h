#pragma once
#include "game/shell/popup/VPopCondition.h"
#include "game/shell/popup/VPopEvent.h"
#include "game/tables/Table.h"

// One row per dialog that may open by itself at an occasion.
struct VTablePopDialog : Table {
    COLUMNS("pop_dialog", ID_ID, ID_NAME, ID_CONDITION, ID_EVENT, ID_EAT, ID_ORDER);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        VPopCondition Condition = cell(ID_CONDITION);
        std::string EventName = cell(ID_EVENT);
        VPopEvent Event = PopEventNamed(EventName);
        int Eat = cell(ID_EAT);  // a VPopDialogLogic::EatType
        int Order = cell(ID_ORDER);
    };
    ROWS(int);
};
TABLE(PopDialog);
