#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableM3Element.h"
#include "game/tables/defs/VTableMonthlySignIn.h"
#include "game/tables/defs/VTableStoryReview.h"

struct TableText : Game {};

TEST_F(TableText, ReadsRowsUpToTheBadOne) {
    VTableItem t;
    t.LoadTable("7\tcoin\tcoin\t\ticon\tTID\r\n\n3\tgem\tgem\tp\ticon2\tTID2");
    EXPECT_EQ(t.entries.Count(), 2);
    EXPECT_EQ(t.entries[0]->Id, 7);
    EXPECT_EQ(t.GetEntryByID(3)->TypeParam, "p");
    EXPECT_EQ(t.GetEntryByID(7)->Title, "TID\r");
    EXPECT_FALSE(t.GetEntryByID(4));
    EXPECT_THROW(std::ignore = t.GetEntryByID(4)->Id, NullReference);
    EXPECT_EQ(t.ColumnIndex("ID_ICON"), 4);
    EXPECT_EQ(t.ColumnIndex("4"), -1);
    auto old = t.GetEntryByID(7);

    struct {
        const char *text, *error;
    } cases[] = {
        {"1\ta\tb\tc\td\te\n7\tx", "Load 7, item error as CodeSize:MAX_RECORD not Equal DataSize:2"},
        {"1\ta\tb\tc\td\te\n\tx", "Read File item as key is Empty Fail!!!"},
        {"1\ta\tb\tc\td\te\n ", "Load  , item error as CodeSize:MAX_RECORD not Equal DataSize:1"},
        {"1\ta\tb\tc\td\te\n1\ta\tb\tc\td\te", "item: the key \"1\" is there already"},
        {"1\ta\tb\tc\td\te\nx\ta\tb\tc\td\te", "item, row x, ID_ID: no number: \"x\""},
    };
    for (auto& c : cases) {
        try {
            t.LoadTable(c.text);
            ADD_FAILURE() << c.error;
        } catch (const Error& e) {
            EXPECT_NE(std::string(e.what()).find(c.error), std::string::npos) << e.what();
        }
        EXPECT_EQ(t.entries.Count(), 1);
        EXPECT_TRUE(t.GetEntryByID(1));
    }
    EXPECT_EQ(old->Name, "coin");  // a held row outlives the reload
}

TEST_F(TableText, ATestThatMisspellsAColumnIsTold) {
    VTableItem items;
    try {
        Fill(items, {{{"ID_ID", "7"}, {"ID_ICN", "gem"}}});
        ADD_FAILURE() << "there is no such column";
    } catch (const Error& e) {
        EXPECT_EQ(std::string(e.what()).find("item has no column ID_ICN, only ID_ID, "), 0) << e.what();
    }
}

TEST_F(TableText, GroupsOfColumnsAnswerByIndex) {
    VTableMonthlySignIn t;
    Fill(t, {{{"ID_ID", "1"}, {"ID_DAY_ITEM_ID_31", "68"}, {"ID_DAY_ITEM_NUM_31", " +69 "}}});
    auto row = t.GetEntryByID(1);
    EXPECT_EQ(row->GetDayItemIdByIndex(30), 68);
    EXPECT_EQ(row->GetDayItemNumByIndex(30), 69);
    EXPECT_EQ(row->GetDayItemIdByIndex(31), -1);
    EXPECT_EQ(row->GetDayItemIdByIndex(-1), -1);
    EXPECT_EQ(row->DayItemId[30], 68);
    try {
        std::ignore = row->DayItemId[31];  // as a template may ask
        ADD_FAILURE() << "there are 31";
    } catch (const Error& e) {
        EXPECT_EQ(e.what(), std::string("the table has 31 such columns, and none with the index 31"));
    }
    EXPECT_EQ(VTableMonthlySignIn::ID_DAY_ITEM_ID_31, 68);
    VTableStoryReview texts;
    Fill(texts, {{{"ID_ID", "1"}, {"ID_REVIEW_STORY_16", "last"}}});
    EXPECT_EQ(texts.GetEntryByID(1)->GetReviewStoryByIndex(15), "last");
    EXPECT_EQ(texts.GetEntryByID(1)->GetReviewStoryByIndex(16), "");
}

TEST_F(TableText, RowsKeyedByNamesAreIndexedByTheirExactName) {
    using VMatch3::VElementName, VMatch3::VElementLayer;
    VTableM3Element t;
    Fill(t, {{{"ID_ID", "LINE_H"}, {"ID_LAYER", " object "}},
             {{"ID_ID", "line_v"}},
             {{"ID_ID", "LINE_H"}},
             {{"ID_ID", "BOMB"}, {"ID_LAYER", "CELLAR"}}});
    EXPECT_EQ(t.entries.Count(), 4);
    EXPECT_EQ(t.GetEntryByID(VElementName::LINE_H)->Layer, VElementLayer::OBJECT);
    EXPECT_EQ(t.entries[1]->Id, VElementName::LINE_V);
    EXPECT_FALSE(t.GetEntryByID(VElementName::LINE_V));
    EXPECT_EQ(t.GetEntryByID(VElementName::BOMB)->Layer, VElementLayer::NULL_);
    EXPECT_TRUE(Logged("m3_element: the key \"line_v\" is there already or names nothing"));
    EXPECT_TRUE(Logged("m3_element: the key \"LINE_H\" is there already or names nothing"));
    EXPECT_TRUE(Logged("m3_element, row BOMB, ID_LAYER: no such name: \"CELLAR\""));
}
