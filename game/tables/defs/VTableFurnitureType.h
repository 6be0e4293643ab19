/*
 * Maps the furniture_type table to typed rows; each Entry fills its fields from its cells while it
 * is constructed.
 */
#pragma once
#include "game/tables/Table.h"

// One row per kind of furniture group.
struct VTableFurnitureType : Table {
    COLUMNS("furniture_type", ID_ID, ID_NAME, ID_TITLE, ID_UNSHOWED_ICON, ID_SPECIAL_SHOW_TICKET_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        // The inherited constructor builds the TableRow base before these initializers run, so
        // they can call cell().
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);  // unused
        std::string UnshowedIcon = cell(ID_UNSHOWED_ICON);
        int SpecialShowTicketId = cell(ID_SPECIAL_SHOW_TICKET_ID);  // unused
    };
    ROWS(int);
};
TABLE(FurnitureType);
