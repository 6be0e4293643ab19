#include "tools/tables/TableSource.h"

struct TableSource : Game {};

TEST_F(TableSource, RowsNameOnlyWhatTheyHold) {
    VTableBooster boosters;
    EXPECT_EQ(TableFromSource(boosters, R"(
# Those of the shop.
id: in_shuffle
buy_num: 3
title: TID: a|b

id: *
buy_num: 1

id | title | resource_sub_2
in_one_erase, in_line_erase | TID_X | icon
fill_energy | |
)"),
              "in_shuffle\t\t0\t0\t0\tTID: a|b\t\t\t\t\t\t\t\t0\t3\t0\t0\t0\t0\t0\n"
              "in_one_erase\t\t0\t0\t0\tTID_X\t\t\t\t\t\t\ticon\t0\t1\t0\t0\t0\t0\t0\n"
              "in_line_erase\t\t0\t0\t0\tTID_X\t\t\t\t\t\t\ticon\t0\t1\t0\t0\t0\t0\t0\n"
              "fill_energy\t\t0\t0\t0\t\t\t\t\t\t\t\t\t0\t1\t0\t0\t0\t0\t0\n");
}

TEST_F(TableSource, SaysWhatIsWrongAndWhere) {
    struct {
        const char *source, *error;
    } cases[] = {
        {"id: 1\ntpye: x", "line 2: item has no column \"tpye\""},
        {"id | title\n1 | a | b", "line 2: 3 cells under 2 names"},
        {"title: x", "line 1: a row begins with its id"},
        {"1 | a", "line 1: 2 cells under 0 names"},
    };
    for (auto& c : cases) {
        try {
            TableFromSource(VTableItem(), c.source);
            ADD_FAILURE() << c.error;
        } catch (const Error& e) {
            EXPECT_STREQ(e.what(), c.error);
        }
    }
}
