#include "game/tables/defs/VTableItem.h"

TEST_F(Game, TablesReadRowsUpToTheBadOne) {
    VTableItem t;
    t.LoadTable("7\tcoin\tcoin\t\ticon\tTID\r\n\n3\tgem\tgem\tp\ticon2\tTID2");
    EXPECT_EQ(t.entries.Count(), 2);
    EXPECT_EQ(t.entries[0]->Id, 7);
    EXPECT_EQ(t.GetEntryByID(3)->TypeParam, "p");
    EXPECT_EQ(t.GetEntryByID(7)->Title, "TID\r");
    EXPECT_FALSE(t.GetEntryByID(4));
    EXPECT_THROW(t.GetEntryByID(4)->Id, NullReference);
    EXPECT_EQ(t.ColumnIndex("ID_ICON"), 4);
    auto old = t.GetEntryByID(7);

    struct { const char *text, *error; } cases[] = {
        {"1\ta\tb\tc\td\te\n7\tx", "Load 7, item error as CodeSize:MAX_RECORD not Equal DataSize:2"},
        {"1\ta\tb\tc\td\te\n\tx", "Read File item as key is Empty Fail!!!"},
        {"1\ta\tb\tc\td\te\n1\ta\tb\tc\td\te", "item: the key \"1\" is there already"},
        {"1\ta\tb\tc\td\te\nx\ta\tb\tc\td\te", "no number: \"x\""},
    };
    for (auto& c : cases) {
        try {
            t.LoadTable(c.text);
            ADD_FAILURE() << c.error;
        } catch (const Error& e) {
            EXPECT_NE(std::string(e.what()).find(c.error), std::string::npos) << e.what();
        }
        EXPECT_EQ(t.entries.Count(), 1);
    }
    EXPECT_EQ(old->Name, "coin");  // a held row outlives the reload
}
