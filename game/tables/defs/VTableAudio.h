#pragma once
#include "game/tables/Table.h"

// One row per sound or piece of music.
struct VTableAudio : Table {
    COLUMNS("audio", ID_ID, ID_NAME, ID_TYPE, ID_PROCEDURE_NAME, ID_RESOURCE, ID_MAX_COUNT, ID_MIN_INTERVAL, ID_OVERRUN,
            ID_IS_LOCALIZATION, ID_SCENES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Type = cell(ID_TYPE);
        std::string ProcedureName = cell(ID_PROCEDURE_NAME);
        std::string Resource = cell(ID_RESOURCE);
        int MaxCount = cell(ID_MAX_COUNT);
        int MinInterval = cell(ID_MIN_INTERVAL);
        int Overrun = cell(ID_OVERRUN);
        int IsLocalization = cell(ID_IS_LOCALIZATION);
        int Scenes = cell(ID_SCENES);
    };
    ROWS(int);
};
