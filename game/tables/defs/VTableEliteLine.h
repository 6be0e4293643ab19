#pragma once
#include "game/tables/Table.h"

// One row per line of elite levels.
struct VTableEliteLine : Table {
    COLUMNS("elite_line", ID_ID, ID_NAME, ID_REWARD_BASIC_GEM, ID_LOOP_TYPE, ID_LEVEL_1, ID_LEVEL_2, ID_LEVEL_3,
            ID_LEVEL_4, ID_LEVEL_5, ID_LEVEL_6, ID_LEVEL_7, ID_LEVEL_8, ID_LEVEL_9, ID_LEVEL_10, ID_LEVEL_11,
            ID_LEVEL_12, ID_LEVEL_13, ID_LEVEL_14, ID_LEVEL_15, ID_LEVEL_16, ID_LEVEL_17, ID_LEVEL_18, ID_LEVEL_19,
            ID_LEVEL_20, ID_LEVEL_21, ID_LEVEL_22, ID_LEVEL_23, ID_LEVEL_24, ID_LEVEL_25, ID_LEVEL_26, ID_LEVEL_27,
            ID_LEVEL_28, ID_LEVEL_29, ID_LEVEL_30, ID_LEVEL_31, ID_LEVEL_32, ID_LEVEL_33, ID_LEVEL_34, ID_LEVEL_35,
            ID_LEVEL_36, ID_LEVEL_37, ID_LEVEL_38, ID_LEVEL_39, ID_LEVEL_40, ID_LEVEL_41, ID_LEVEL_42, ID_LEVEL_43,
            ID_LEVEL_44, ID_LEVEL_45, ID_LEVEL_46, ID_LEVEL_47, ID_LEVEL_48, ID_LEVEL_49, ID_LEVEL_50, ID_LEVEL_51,
            ID_LEVEL_52, ID_LEVEL_53, ID_LEVEL_54, ID_LEVEL_55, ID_LEVEL_56, ID_LEVEL_57, ID_LEVEL_58, ID_LEVEL_59,
            ID_LEVEL_60, ID_LEVEL_61, ID_LEVEL_62, ID_LEVEL_63, ID_LEVEL_64, ID_LEVEL_65, ID_LEVEL_66, ID_LEVEL_67,
            ID_LEVEL_68, ID_LEVEL_69, ID_LEVEL_70, ID_LEVEL_71, ID_LEVEL_72, ID_LEVEL_73, ID_LEVEL_74, ID_LEVEL_75,
            ID_LEVEL_76, ID_LEVEL_77, ID_LEVEL_78, ID_LEVEL_79, ID_LEVEL_80, ID_LEVEL_81, ID_LEVEL_82, ID_LEVEL_83,
            ID_LEVEL_84, ID_LEVEL_85, ID_LEVEL_86, ID_LEVEL_87, ID_LEVEL_88, ID_LEVEL_89, ID_LEVEL_90, ID_LEVEL_91,
            ID_LEVEL_92, ID_LEVEL_93, ID_LEVEL_94, ID_LEVEL_95, ID_LEVEL_96, ID_LEVEL_97, ID_LEVEL_98, ID_LEVEL_99);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int RewardBasicGem = cell(ID_REWARD_BASIC_GEM);  // per level
        int LoopType = cell(ID_LOOP_TYPE);               // group in elite_m3_level_loop after the last level
        COLUMN_GROUP(int, Level, 99, ID_LEVEL_1, 1);     // elite_m3_level
    };
    ROWS(int);
};
TABLE(EliteLine);
