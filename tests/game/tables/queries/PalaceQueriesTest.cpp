/*
 * Checks three lookups of VGameTableTools that pass through several tables: the side line that
 * opens after a palace level, the quests of a jigsaw, and the prizes of the running lucky draw.
 * Each test fills the whole chain of tables, with some links broken on purpose, and compares both
 * the answer and the line in the log. Just the lucky draw needs a player, and that test makes its
 * own.
 */
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableJigsawPuzzle.h"
#include "game/tables/defs/VTableLuckyDraw.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct PalaceQuery : Game {};

TEST_F(PalaceQuery, SideLinesOpenAfterTheirMainLevel) {
    Cells chapter{{"ID_ID", "1"}, {"ID_SECTION_1", "30"}, {"ID_SECTION_2", "40"}};
    // Adds one side line to the chapter as three cells whose column names end in the same number.
    auto line = [&](const std::string& i, const char* id, const char* section, const char* level) {
        // A deque leaves its strings in place as it grows, so the pointers taken from earlier ones
        // stay good. Being static, it also outlives the call, and the cells are read later by
        // Fill.
        static std::deque<std::string> names;  // the cells only point to them
        auto add = [&](const char* column, const char* cell) {
            chapter.push_back({names.emplace_back(column + i).c_str(), cell});
        };
        add("ID_CHAPTER_EXTRA_LINE_", id);
        add("ID_PALACE_SECTION_ID_", section);
        add("ID_SECTION_LEVEL_INDEX_", level);
    };
    line("1", "7", "40", "3");
    line("2", "8", "99", "3");  // a section that the chapter lacks counts as the first
    line("3", "9", "40", "3");
    line("4", "6", "30", "5");
    line("5", "-1", "40", "4");
    Fill(Tables::GetPalaceChapter(), {chapter});
    Fill(
        Tables::GetPalaceExtraLine(),
        {{{"ID_ID", "7"}, {"ID_UNLOCK_KEY_NUM", "1"}}, {{"ID_ID", "8"}}, {{"ID_ID", "9"}, {"ID_UNLOCK_KEY_NUM", "1"}}});
    EXPECT_EQ(Query::GetPalaceSubLineCfg(1, 2, 3)->Id, 7);
    EXPECT_TRUE(Logged("(1, 2, 3) -> chapterId:1 ,sectionId:40 sectionLevelIndex:3 extraId:9"));
    EXPECT_EQ(Query::GetPalaceSubLineCfg(1, 1, 3)->Id, 8);
    EXPECT_TRUE(Logged("VTablePalaceExtraLine id:8.UnlockKeyNum is wrong:0"));
    EXPECT_FALSE(Query::GetPalaceSubLineCfg(1, 1, 5));
    // An Id of -1 means that the line is unused, even though its section and level fit.
    EXPECT_FALSE(Query::GetPalaceSubLineCfg(1, 2, 4));
}

TEST_F(PalaceQuery, QuestsOfAJigsaw) {
    Fill(Tables::GetJigsawPuzzle(), {{{"ID_ID", "1"}, {"ID_QUEST_GROUP", "easy"}}});
    Fill(Tables::GetPalaceQuest(), {{{"ID_ID", "5"}, {"ID_QUEST_GROUP_TYPE", "hard"}},
                                    {{"ID_ID", "6"},
                                     {"ID_QUEST_GROUP_TYPE", "easy"},
                                     {"ID_QUEST_TYPE", "element_remove"},
                                     {"ID_QUEST_PARAM1", "red"}},
                                    {{"ID_ID", "7"}, {"ID_QUEST_GROUP_TYPE", "easy"}, {"ID_QUEST_TYPE", "?"}}});
    EXPECT_EQ(Query::GetJigsawQuestCfgs(1).Count(), 2);
    EXPECT_EQ(Query::GetJigsawQuestCfg(1, 6).T1, Jigsaw::QuestType1::element_remove);
    EXPECT_EQ(Query::GetJigsawQuestCfg(1, 6).T2, Jigsaw::QuestType2::red);
    // A quest type that cannot be read becomes none, and the quest stays in the list.
    EXPECT_EQ(Query::GetJigsawQuestCfg(1, 7).T1, Jigsaw::QuestType1::none);
    // The result is a value and not a pointer, so a miss shows in its empty Cfg.
    EXPECT_FALSE(Query::GetJigsawQuestCfg(2, 6).Cfg);
    EXPECT_TRUE(Logged("can not found jigsaw quest by JigsawId:2 QuestId:6"));
}

TEST_F(PalaceQuery, PrizesOfTheLuckyDraw) {
    // The game config is filled before the player is made.
    Fill(Tables::GetGameConfig(), {{{"ID_ID", "1"}}});
    auto user = Own<VUserData>::Make();
    user->BecomeCurrent();
    Fill(Tables::GetEvent(), {{{"ID_ID", "9"}, {"ID_EVENT_PARAM", "lucky_draw"}, {"ID_EVENT_PARAM2", "1"}}});
    Fill(Tables::GetLuckyDraw(), {{{"ID_ID", "1"}, {"ID_DRAW_JACKPOT_RULE", "spring"}}});
    // The type is the rule of the draw with the number asked for, so spring and 2 give spring_2,
    // and row 2 stays out.
    Fill(Tables::GetLuckyDrawJackpot(), {{{"ID_ID", "1"}, {"ID_JACKPOT_TYPE", "spring_2"}, {"ID_REWARD_ORDER", "9"}},
                                         {{"ID_ID", "2"}, {"ID_JACKPOT_TYPE", "spring_1"}},
                                         {{"ID_ID", "3"}, {"ID_JACKPOT_TYPE", "spring_2"}, {"ID_REWARD_ORDER", "4"}}});
    // No event is open yet, so there is no rule to build the type from, and the list is empty.
    EXPECT_TRUE(Query::GetSortedJackpotByJackpotId(2).empty());
    // Opening event 9 completes the chain: its second parameter is 1, draw 1 has the rule spring,
    // and that leads to the jackpots.
    user->LuckyDrawData->Open(EventState::Open, true, {.UniqueId = 3, .EventId = 9});
    EXPECT_EQ(Query::GetJackpotByJackpotId(2)[0]->Id, 1);
    // Sorted by reward order, row 3 with 4 comes before row 1 with 9. The unsorted list above
    // keeps the order of the table.
    EXPECT_EQ(Query::GetSortedJackpotByJackpotId(2)[0]->Id, 3);
}
