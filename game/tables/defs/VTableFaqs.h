#pragma once
#include "game/tables/Table.h"

// One row per line of the help dialog.
struct VTableFaqs : Table {
    COLUMNS("faqs", ID_ID, ID_NAME, ID_FAQ_GROUP, ID_TYPE, ID_TEXT, ID_FESTIVAL_FAQ);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int FaqGroup = cell(ID_FAQ_GROUP);        // a title with a question and its answer
        std::string Type = cell(ID_TYPE);         // "T" title, "Q" question, "A" answer
        std::string Text = cell(ID_TEXT);         // text id
        int FestivalFaq = cell(ID_FESTIVAL_FAQ);  // shown while this festival runs; below 1: always
    };
    ROWS(int);
};
TABLE(Faqs);
