#pragma once
#include "game/tables/Table.h"

// One row per set of currency packs graded by what a player has paid.
struct VTableFestivalRankPack : Table {
    COLUMNS("festival_rank_pack", ID_ID, ID_RANK_PAYMENT_1, ID_RANK_PACK_1, ID_RANK_PAYMENT_2, ID_RANK_PACK_2,
            ID_RANK_PAYMENT_3, ID_RANK_PACK_3, ID_RANK_PAYMENT_4, ID_RANK_PACK_4, ID_RANK_PAYMENT_5, ID_RANK_PACK_5,
            ID_RANK_PAYMENT_6, ID_RANK_PACK_6, ID_RANK_PAYMENT_7, ID_RANK_PACK_7, ID_RANK_PAYMENT_8, ID_RANK_PACK_8,
            ID_RANK_PAYMENT_9, ID_RANK_PACK_9);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        // highest payment, "least;limit"; limit -1: none
        COLUMN_GROUP(std::string, RankPayment, 9, ID_RANK_PAYMENT_1, 2);
        COLUMN_GROUP(std::string, RankPack, 9, ID_RANK_PACK_1, 2);  // two of iap_store: "7;8"
    };
    ROWS(int);
};
TABLE(FestivalRankPack);
