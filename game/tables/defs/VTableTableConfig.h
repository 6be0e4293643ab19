#pragma once
#include "game/tables/Table.h"

// One row per table: the folder to read it from in each test group that has no file of its own for it.
struct VTableTableConfig : Table {
    COLUMNS("table_config", ID_ID, ID_NAME, ID_GROUP_0, ID_GROUP_1, ID_GROUP_2, ID_GROUP_3, ID_GROUP_4, ID_GROUP_5,
            ID_GROUP_6, ID_GROUP_7, ID_GROUP_8, ID_GROUP_9, ID_GROUP_10, ID_GROUP_11, ID_GROUP_12, ID_GROUP_13,
            ID_GROUP_14, ID_GROUP_15, ID_GROUP_16, ID_GROUP_17, ID_GROUP_18, ID_GROUP_19, ID_GROUP_20, ID_GROUP_21,
            ID_GROUP_22, ID_GROUP_23, ID_GROUP_24, ID_GROUP_25, ID_GROUP_26, ID_GROUP_27, ID_GROUP_28, ID_GROUP_29,
            ID_GROUP_30, ID_GROUP_31, ID_GROUP_32, ID_GROUP_33, ID_GROUP_34, ID_GROUP_35, ID_GROUP_36, ID_GROUP_37,
            ID_GROUP_38, ID_GROUP_39, ID_GROUP_40, ID_GROUP_41, ID_GROUP_42, ID_GROUP_43, ID_GROUP_44, ID_GROUP_45,
            ID_GROUP_46, ID_GROUP_47, ID_GROUP_48, ID_GROUP_49, ID_GROUP_50, ID_GROUP_51, ID_GROUP_52, ID_GROUP_53,
            ID_GROUP_54, ID_GROUP_55, ID_GROUP_56, ID_GROUP_57, ID_GROUP_58, ID_GROUP_59, ID_GROUP_60, ID_GROUP_61,
            ID_GROUP_62, ID_GROUP_63, ID_GROUP_64, ID_GROUP_65, ID_GROUP_66, ID_GROUP_67, ID_GROUP_68, ID_GROUP_69,
            ID_GROUP_70, ID_GROUP_71, ID_GROUP_72, ID_GROUP_73, ID_GROUP_74, ID_GROUP_75, ID_GROUP_76, ID_GROUP_77,
            ID_GROUP_78, ID_GROUP_79, ID_GROUP_80, ID_GROUP_81, ID_GROUP_82, ID_GROUP_83, ID_GROUP_84, ID_GROUP_85,
            ID_GROUP_86, ID_GROUP_87, ID_GROUP_88, ID_GROUP_10001, ID_GROUP_10002, ID_GROUP_10003, ID_GROUP_10004,
            ID_GROUP_10005, ID_GROUP_10006, ID_GROUP_10007, ID_GROUP_10008, ID_GROUP_10009, ID_GROUP_10010);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);  // a table's file name
        std::string Name = cell(ID_NAME);
        COLUMN_GROUP(int, Group, 99, ID_GROUP_0, 1);  // the folder for test groups 0 to 88, then 10001 to 10010
    };
    ROWS(std::string);
};
TABLE(TableConfig);
