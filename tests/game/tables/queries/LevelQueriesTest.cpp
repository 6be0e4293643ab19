/*
 * Checks which level file VGameTableTools picks and which tutorial belongs to a level. The level
 * tests write small JSON pages into a data folder, fill the level table and set flags in the
 * player's match-3 record; the loader then combines the three into a list of pages and the name of
 * the main one. A file can come from the level's row, an older version, a shuffle page, a
 * replacement group or the elite data. The tutorial tests use one table with a level column for
 * each test group, so the current group has to be set before asking.
 */
#include "engine/io/Files.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBreakLevelGroup.h"
#include "game/tables/defs/VTableConstantWin.h"
#include "game/tables/defs/VTableM3Msg.h"
#include "game/tables/defs/VTableM3Swap.h"
#include "game/tournament/VEliteTourData.h"
#include "tests/game/activities/streak/RunWinStreak.h"
#include "tests/game/playerdata/Player.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;
using VMatch3::VGameMode;

struct LevelPages : Player {
    // Points the resources at the content folder below dataFolder, which is where Write puts its
    // pages.
    LevelPages() { Resources::SetFolder(dataFolder + "/content"); }
    // Writes a board of one cell with one COIN in its creators. The width is passed as text, so a
    // test can spoil the page, for example with 0.
    void Write(const std::string& file, const std::string& width = "1") {
        Files::Write(dataFolder + "/content/Levels/" + file + ".json",
                     R"({"height": 1, "layers": [{"layer": "OBJECT", "elements": ["NORMAL_A"]}],
                         "creators": [{"elements": [{"k": "COIN", "v": 1}]}], "width": )" +
                         width + "}");
    }
    std::string Load(int level) {  // how many pages, and the main one
        std::string file;
        // LoadLevelMapDatas sets file while it runs, so the count is taken in a statement of its
        // own before the name is used.
        int pages = Query::LoadLevelMapDatas(level, file).Count();
        return std::to_string(pages) + " " + file;
    }
    VMatch3::VM3UserData& record = *user->m3UserData;
};

TEST_F(LevelPages, TutorialPagesComeFirstUntilTheyAreDone) {
    for (const char* file : {"intro", "main"}) Write(file);
    Fill(Tables::GetM3Level(), {{{"ID_ID", "1"},
                                 {"ID_LEVEL_FILE", "main"},
                                 {"ID_TUTORIAL_LEVEL_FILE_1", "intro"},
                                 {"ID_BREAK_LEVEL_GROUP", "-1"}},
                                {{"ID_ID", "2"},
                                 {"ID_LEVEL_FILE", "main"},
                                 {"ID_TUTORIAL_LEVEL_FILE_1", "intro"},
                                 {"ID_TUTORIAL_COMPLETE_IS_SHOW", "1"}}});
    record.StartLevel(1);
    // Two pages are expected, the intro and the main one, but the name is that of the main page.
    EXPECT_EQ(Load(1), "2 main");
    record.SetIntroFinished(1);
    EXPECT_EQ(Load(1), "1 main");
    // Level 2 sets ID_TUTORIAL_COMPLETE_IS_SHOW and gets both pages even now.
    EXPECT_EQ(Load(2), "2 main");
    EXPECT_TRUE(Query::CheckLevelMapOwnedTargetElement(1, "COIN"));
    // The element names of the page are compared with their case.
    EXPECT_FALSE(Query::CheckLevelMapOwnedTargetElement(1, "coin"));

    // For a level without a row there are no pages and no name, and the element check below says
    // false.
    EXPECT_EQ(Load(3), "0 ");
    EXPECT_TRUE(Logged("can't find m3 level: 3"));
    EXPECT_FALSE(Query::CheckLevelMapOwnedTargetElement(3, "COIN"));
}

TEST_F(LevelPages, WhoeverReadsAPageHasItForHimself) {
    Write("main");
    auto played = Query::LoadEraseMap("main");
    // Changes one copy. If the loader handed out a shared page, the next reader would find 999 as
    // well.
    played->limit = 999;
    EXPECT_NE(Query::LoadEraseMap("main")->limit, 999);
}

TEST_F(LevelPages, AFileThatIsMissingOrDamagedGivesWayToTheLevelsOwn) {
    Write("main");
    Write("damaged", "0");
    // The older file is damaged for level 1, and for level 2 it is a path that leads out of the
    // folder. Both fall back to main. Level 3 has no file that exists.
    Fill(Tables::GetM3Level(), {{{"ID_ID", "1"}, {"ID_LEVEL_FILE", "main"}, {"ID_LAST_VERSION_LEVEL", "damaged"}},
                                {{"ID_ID", "2"}, {"ID_LEVEL_FILE", "main"}, {"ID_LAST_VERSION_LEVEL", "../../secret"}},
                                {{"ID_ID", "3"}, {"ID_LEVEL_FILE", "none"}, {"ID_LAST_VERSION_LEVEL", "_null"}}});
    // This switch makes the loader look at ID_LAST_VERSION_LEVEL at all.
    record.useLastVersionLevel = true;
    EXPECT_EQ(Load(1), "1 main");
    EXPECT_TRUE(Logged("Level file damaged: bad size"));
    EXPECT_EQ(Load(2), "1 main");
    // The name is reported even when its page could not be loaded, so a caller has to look at the
    // count.
    EXPECT_EQ(Load(3), "0 none");
    EXPECT_TRUE(Logged("[LoadLevelMapDatas] load level failed! -- mainLevelFileName"));
}

TEST_F(LevelPages, TheLevelThatTeachesTheShuffleHasAPageForIt) {
    for (const char* file : {"main", "main_b_shuffle"}) Write(file);
    Fill(Tables::GetM3Level(),
         {{{"ID_ID", "20"}, {"ID_LEVEL_FILE", "main"}}, {{"ID_ID", "21"}, {"ID_LEVEL_FILE", "main"}}});
    // Both levels have a tutorial, so the difference between them below comes from the booster's
    // unlock level alone.
    Fill(Tables::GetLevelIntro(), {{{"ID_ID", "a"}, {"ID_GROUP_0", "20"}}, {{"ID_ID", "b"}, {"ID_GROUP_0", "21"}}});
    EXPECT_EQ(Load(20), "1 main");  // without such a booster
    Fill(Tables::GetBooster(), {{{"ID_ID", "in_shuffle"}, {"ID_UNLOCK_LEVEL", "20"}}});
    EXPECT_EQ(Load(20), "1 main_b_shuffle");
    EXPECT_EQ(Load(21), "1 main");
}

TEST_F(LevelPages, AReplacementIsTakenOnceAndStaysUntilTheLevelIsWon) {
    Fill(Tables::GetM3Level(), {{{"ID_ID", "1"}, {"ID_LEVEL_FILE", "own"}, {"ID_BREAK_LEVEL_GROUP", "3"}},
                                {{"ID_ID", "2"}, {"ID_LEVEL_FILE", "own"}, {"ID_BREAK_LEVEL_GROUP", "-1"}}});
    // B is in both groups, and group 3 has an empty entry before C. The index counts that entry,
    // so A is 0, B is 1 and C is 3.
    Fill(Tables::GetBreakLevelGroup(),
         {{{"ID_ID", "3"}, {"ID_LEVEL_NAME", "A;B;;C"}}, {{"ID_ID", "4"}, {"ID_LEVEL_NAME", "B;D"}}});
    Fill(Tables::GetConstantWin(), {{{"ID_ID", "1"}, {"ID_TYPE", "common"}, {"ID_IS_BREAK", "1"}}});
    auto play = [&](int level = 1) { return Query::GetLevelFile(VGameMode::NORMAL, level); };

    record.canReplaceLevel = true;
    // A replacement needs several things at once: the streak, canReplaceLevel, the normal mode and
    // a level with a group. The lines up to level 2 take away one of them at a time.
    EXPECT_EQ(play(), "own");  // there is no streak
    RunWinStreak();
    record.canReplaceLevel = false;
    EXPECT_EQ(play(), "own");
    record.canReplaceLevel = true;
    EXPECT_EQ(Query::GetLevelFile(VGameMode::MASTER, 1), "own");
    EXPECT_EQ(play(2), "own");
    EXPECT_EQ(play(9), "");

    // Index 0 of group 4 is B. A file used through one group is skipped in the others too.
    record.replaceGroup[4] = 0;  // B is used up
    EXPECT_EQ(play(), "A");
    // The second call gives the same file, because the first choice is held in the record and the
    // index does not move on.
    EXPECT_EQ(play(), "A");
    EXPECT_EQ(play(2), "own");
    // Emptying the held name makes the next call choose again. B is used and the entry after it is
    // empty, so C follows.
    record.replaceLevel = std::string();
    EXPECT_EQ(play(), "C");
    EXPECT_EQ(record.GetReplaceGroupLevelIndex(3), 3);
    record.replaceLevel = std::string();
    // Nothing is left in group 3 after C, so the level goes back to its own file.
    EXPECT_EQ(play(), "own");
}

TEST_F(LevelPages, EliteLevelsHaveTheirOwn) {
    // The level table plays no part in this mode. The name is taken from the player's elite data
    // and is empty until one is set there.
    EXPECT_EQ(Query::GetLevelFile(VGameMode::ELITE, 1), "");
    user->EliteTourData->CurrentLevelData.LevelFile = "elite";
    EXPECT_EQ(Query::GetLevelFile(VGameMode::ELITE, 1), "elite");
}

struct LevelTutorials : Player {
    LevelTutorials() {
        // Each row stands at level 12 for group 5 and at level 40 for group 10003, and differs
        // from the others in one column. Without that column it writes an empty name, which makes
        // it a plain tutorial.
        auto row = [](const char* id, const char* column = "ID_NAME", const char* cell = "") {
            return Cells{{"ID_ID", id}, {"ID_GROUP_5", "12"}, {"ID_GROUP_10003", "40"}, {column, cell}};
        };
        // The order matters: odd and other stand before the rows that should be found, so a looser
        // comparison would return them first.
        Fill(Tables::GetLevelIntro(), {row("before", "ID_IS_PRE_INTRO", "1"), row("odd", "ID_IS_PRE_INTRO", "2"),
                                       row("extra", "ID_IS_EXTRA", "1"), row("other", "ID_IS_PALACE", "03;2"),
                                       row("palace", "ID_IS_PALACE", "3;2"), row("inside"), row("later")});
    }
    static void ExpectAt(int level) {
        // The first plain row wins over later. The row odd comes earlier, but its mark 2 keeps it
        // out.
        EXPECT_EQ(Query::GetLevelIntro(level, true)->Id, "inside");
        EXPECT_EQ(Query::GetLevelIntro(level, false)->Id, "before");
        EXPECT_EQ(Query::GetExtraLevelIntro(level)->Id, "extra");
        // Chapter and section are matched as the text 3;2, so the row with 03;2 is not the one.
        EXPECT_EQ(Query::GetPalaceLevelIntro(3, 2, level)->Id, "palace");
        EXPECT_TRUE(Query::HasInM3LevelIntro(level));
        EXPECT_FALSE(Query::HasInM3LevelIntro(level + 1));
    }
};

TEST_F(LevelTutorials, StandAtTheLevelsOfTheTestGroup) {
    VGameRuntime::SetCurrentABTestGroup(5);
    ExpectAt(12);
}
TEST_F(LevelTutorials, StandAtTheLevelsOfAGroupFrom10001OnToo) {
    VGameRuntime::SetCurrentABTestGroup(10003);
    ExpectAt(40);
}
TEST_F(LevelTutorials, ThereAreNoneForAnUnknownGroup) {
    // No column belongs to this group, so even level 12 finds nothing, and no other group's column
    // is used instead.
    VGameRuntime::SetCurrentABTestGroup(4711);
    EXPECT_FALSE(Query::GetLevelIntro(12, true));
}

TEST_F(LevelPages, ColumnsOfTheBoardsRules) {
    // Lower-case names from the boards are turned into column numbers of the table. An unknown
    // name gives -1.
    EXPECT_EQ(Query::GetMsgEnumByString("three"), VTableM3Msg::ID_THREE);
    EXPECT_EQ(Query::GetMsgEnumByString("line_erase"), VTableM3Msg::ID_LINE_ERASE);
    EXPECT_EQ(Query::GetSwapEnumByString("statue"), VTableM3Swap::ID_STATUE);
    EXPECT_EQ(Query::GetSwapEnumByString("nothing"), -1);
}
