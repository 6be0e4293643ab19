#pragma once
#include "game/tables/Table.h"

// One row per toy. Index i belongs to tap i + 1 in a row; the last one repeats.
struct VTableToy : Table {
    COLUMNS("toy", ID_ID, ID_NAME, ID_FURNITURE_ID, ID_ANIMATION_RESOURCE, ID_ANIMATION_PARAM_1, ID_AUDIO_ID_1,
            ID_ANIMATION_PARAM_2, ID_AUDIO_ID_2, ID_ANIMATION_PARAM_3, ID_AUDIO_ID_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int FurnitureId = cell(ID_FURNITURE_ID);
        std::string AnimationResource = cell(ID_ANIMATION_RESOURCE);
        COLUMN_GROUP(std::string, AnimationParam, 3, ID_ANIMATION_PARAM_1, 2);
        COLUMN_GROUP(int, AudioId, 3, ID_AUDIO_ID_1, 2);  // audio
    };
    ROWS(int);
};
TABLE(Toy);
