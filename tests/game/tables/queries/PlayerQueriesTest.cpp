/*
 * Checks the queries of VGameTableTools that concern the player as a person: bad words in names,
 * holidays and spending bands for minors, and the conditions of a tag. Two of them keep what they
 * have read, and the tests empty the table afterwards to show that the answers stay.
 */
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBadWords.h"
#include "game/tables/defs/VTableUnderAgeHoliday.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct PlayerQuery : Game {};

TEST_F(PlayerQuery, BadWordsInNames) {
    // A strict word has to stand alone, while the others are found inside a word too. Row 4 has no
    // value and must not match everything.
    Fill(Tables::GetBadWords(), {{{"ID_ID", "1"}, {"ID_VALUE", "abc"}, {"ID_STRICT", "1"}},
                                 {{"ID_ID", "2"}, {"ID_VALUE", "bo1"}},
                                 {{"ID_ID", "3"}, {"ID_VALUE", "坏蛋"}, {"ID_STRICT", "1"}},
                                 {{"ID_ID", "4"}}});
    for (const char* bad : {"ABC", "my abc", "my b0l name", "xBOIx", "坏蛋"})
        EXPECT_TRUE(Query::IsNickNameBadWord(bad)) << bad;
    // The strict words are merely parts of longer ones here, and a space inside bo1 breaks the
    // match.
    for (const char* good : {"", "   ", "xabc", "b o1", "坏坏蛋", "a  b"})
        EXPECT_FALSE(Query::IsNickNameBadWord(good)) << good;
    Fill(Tables::GetBadWords(), {});
    EXPECT_TRUE(Query::_ContainsBadWord("abc"));  // they are read once
}

TEST_F(PlayerQuery, RulesForMinors) {
    Fill(Tables::GetUnderAgeHoliday(), {{{"ID_ID", "20260105"}}, {{"ID_ID", "20260106"}, {"ID_DATE_TYPE", "2"}}});
    // A row without a date type is an ordinary day.
    EXPECT_FALSE(Query::IsTodayHoliday(20260105));
    EXPECT_TRUE(Query::IsTodayHoliday(20260106));
    EXPECT_TRUE(Query::IsTodayHoliday(20260107)) << "a day that the table lacks";
    Fill(Tables::GetUnderAgeShopping(), {{{"ID_ID", "1"}, {"ID_MIN_AGE", "8"}, {"ID_MAX_AGE", "16"}},
                                         {{"ID_ID", "2"}, {"ID_MIN_AGE", "16"}, {"ID_MAX_AGE", "18"}}});
    // The lower age belongs to a band and the upper does not: 16 is in the second band and 18 in
    // none.
    for (auto [age, id] : {std::pair(7, 0), {8, 1}, {15, 1}, {16, 2}, {18, 0}}) {
        auto band = Query::GetUnderageShoppingConfig(age);
        EXPECT_EQ(band ? band->Id : 0, id) << age;
    }
}

TEST_F(PlayerQuery, ConditionsOfATagStayAsTheyWere) {
    Fill(Tables::GetTagCondition(), {{{"ID_ID", "1"}, {"ID_TAG_ID", "a"}},
                                     {{"ID_ID", "2"}, {"ID_TAG_ID", "b"}},
                                     {{"ID_ID", "3"}, {"ID_TAG_ID", "a"}}});
    auto& conditions = Query::FindCondsForTag("a");
    EXPECT_EQ(conditions.Count(), 2);
    EXPECT_TRUE(Query::FindCondsForTag("c").empty());
    Fill(Tables::GetTagCondition(), {});
    Query::Reset();
    // The same list at the same address is expected after Reset, so a reference held by a caller
    // stays good. The lookup of c in between must not move it either.
    EXPECT_EQ(&Query::FindCondsForTag("a"), &conditions);
    EXPECT_EQ(conditions[1]->Id, 3);
}
