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
        int Type = cell(ID_TYPE);                             // 0: loops (music); else a kind of sound
        std::string ProcedureName = cell(ID_PROCEDURE_NAME);  // by which toy animations ask for it
        std::string Resource = cell(ID_RESOURCE);             // clip; requests by name look here
        int MaxCount = cell(ID_MAX_COUNT);                    // players held ready
        int MinInterval = cell(ID_MIN_INTERVAL);              // milliseconds between two starts; below 1: any
        int Overrun = cell(ID_OVERRUN);                 // 1: dropped when all players are busy; else takes one over
        int IsLocalization = cell(ID_IS_LOCALIZATION);  // above 0: one clip a language
        int Scenes = cell(ID_SCENES);                   // group in which it is loaded ahead; 0: all
    };
    ROWS(int);
};
TABLE(Audio);
