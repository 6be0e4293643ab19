/*
 * Maps the "pet" table to typed rows keyed by int, each naming a pet's skeletons, tap sound and
 * template.
 */
#pragma once
#include "game/tables/Table.h"

// One row per pet.
struct VTablePet : Table {
    COLUMNS("pet", ID_ID, ID_NAME, ID_PET_TYPE, ID_IDLE_SKELETON, ID_TAP_SKELETON, ID_TAP_AUDIO, ID_PET_RES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string PetType = cell(ID_PET_TYPE);  // unused
        std::string IdleSkeleton = cell(ID_IDLE_SKELETON);
        std::string TapSkeleton = cell(ID_TAP_SKELETON);
        std::string TapAudio = cell(ID_TAP_AUDIO);
        // Compare with the text "_null" to find a missing template; testing for an empty string
        // would not catch it.
        std::string PetRes = cell(ID_PET_RES);  // template; "_null": none
    };
    ROWS(int);
};
TABLE(Pet);
