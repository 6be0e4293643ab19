#pragma once
#include "game/match3/model/BoardEnums.h"
#include "game/tables/Table.h"

// One row per kind of element. Flags count only when they are 1.
struct VTableM3Element : Table {
    COLUMNS("m3_element", ID_ID, ID_NAME, ID_GROUP, ID_LAYER, ID_TARGET, ID_WIDTH, ID_HEIGHT, ID_LEVEL, ID_ERASE_COLOR,
            ID_ROCKET_ORDER, ID_ROCKET_WEIGHT, ID_TEMPLATE, ID_RESOURCE, ID_GROUND_LAYER, ID_TAP_ANIM, ID_TAP_FX,
            ID_TAP_UNDER_LAYER, ID_ERASE_ANIM, ID_ERASE_FX, ID_ERASE_SOUND, ID_CAN_SWAP, ID_CAN_DROP, ID_CAN_SHUFFLE,
            ID_CAN_ERASE, ID_FROZEN, ID_EXPLORE_BLOCK, ID_SPREAD_JAM, ID_SPREAD_BLOCK, ID_HIDE_OBJECT,
            ID_HIDE_LOWER_LAYER_APPEAR, ID_PASS_SAME_LEVEL_MSG, ID_PASS_NEIGHBOR_MSG, ID_CAN_MATCH);
    struct Entry : TableRow {
        using TableRow::TableRow;
        VMatch3::VElementName Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        VMatch3::VElementGroup Group = cell(ID_GROUP);  // lower case: the row of m3_msg and m3_swap
        VMatch3::VElementLayer Layer = cell(ID_LAYER);
        VMatch3::VLvTarget Target = cell(ID_TARGET);  // unused
        int Width = cell(ID_WIDTH);                   // cells
        int Height = cell(ID_HEIGHT);                 // cells
        int Level = cell(ID_LEVEL);
        int EraseColor = cell(ID_ERASE_COLOR);  // 1 to 6; 0: no color
        int RocketOrder = cell(ID_ROCKET_ORDER);
        int RocketWeight = cell(ID_ROCKET_WEIGHT);
        std::string Template = cell(ID_TEMPLATE);
        std::string Resource = cell(ID_RESOURCE);
        std::string GroundLayer = cell(ID_GROUND_LAYER);
        std::string TapAnim = cell(ID_TAP_ANIM);        // unused
        std::string TapFx = cell(ID_TAP_FX);            // unused
        int TapUnderLayer = cell(ID_TAP_UNDER_LAYER);   // unused
        std::string EraseAnim = cell(ID_ERASE_ANIM);    // unused
        std::string EraseFx = cell(ID_ERASE_FX);        // unused
        std::string EraseSound = cell(ID_ERASE_SOUND);  // unused
        int CanSwap = cell(ID_CAN_SWAP);
        int CanDrop = cell(ID_CAN_DROP);
        int CanShuffle = cell(ID_CAN_SHUFFLE);
        int CanErase = cell(ID_CAN_ERASE);
        int Frozen = cell(ID_FROZEN);
        // a blast, from the top layer down: 2 stops, 0 goes through, 1 asks the layer below
        int ExploreBlock = cell(ID_EXPLORE_BLOCK);
        int SpreadJam = cell(ID_SPREAD_JAM);      // jam may cover it
        int SpreadBlock = cell(ID_SPREAD_BLOCK);  // nothing spreads over it
        int HideObject = cell(ID_HIDE_OBJECT);
        int HideLowerLayerAppear = cell(ID_HIDE_LOWER_LAYER_APPEAR);
        int PassSameLevelMsg = cell(ID_PASS_SAME_LEVEL_MSG);  // passes messages on within its layer
        int PassNeighborMsg = cell(ID_PASS_NEIGHBOR_MSG);     // passes messages of neighbours on
        int CanMatch = cell(ID_CAN_MATCH);
    };
    ROWS(VMatch3::VElementName);
};
TABLE(M3Element);
