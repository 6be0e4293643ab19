// How far a player is in a chapter, and how its map shows that.
#include "game/palace/PalaceMapQueries.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "tests/game/palace/Season.h"
#include "tests/game/playerdata/LivePlayer.h"

using Palace::NodeIndexKey;

namespace {
constexpr int Chapter = Season::Chapter;
// The parts are section, main level, level of the side line, and chest, with -1 for a part that
// does not apply. So {1, -1, -1, 1} is the chest of section 1 itself, and {1, 2, -1, 1} the chest
// of the side line at its level 2.
constexpr NodeIndexKey SectionChest{1, -1, -1, 1}, LineChest{1, 2, -1, 1};

// Plays a chapter on the player's record, without a map on the screen. Win() writes progress,
// Map() turns the status of nine places into a short text, and LooksAt() tells where the map would
// be centred. Since no dialog plays the shows that bring out new places, the tests erase the flags
// for them by hand.
struct PalaceMap : LivePlayer {
    static char Letter(Palace::EPalaceNodeVisibleStatus status) {
        using enum Palace::EPalaceNodeVisibleStatus;
        switch (status) {
            case Hide: return '.';
            case Passed: return 'x';
            case Activated: return 'O';
            case Locked: return '-';
            case WaitOpen: return '?';
            case Done: return '!';
            // A status without a letter of its own becomes a blank, which no expected text has in
            // the place of a node, so the comparison fails visibly.
            default: return ' ';
        }
    }
    // A letter for each place: the levels and the chest of the first section, of the second, and of the side line.
    static std::string Map() {
        // "O--- .. ..." reads: the first level can be played, the other two and the chest are
        // locked, and the second section and the side line are hidden.
        auto show = [](std::initializer_list<NodeIndexKey> places) {
            std::string text;
            for (auto& place : places) text += Letter(PalaceMapQueries::NodeVisibleStatus(Chapter, place));
            return text;
        };
        return show({{1, 1, -1, -1}, {1, 2, -1, -1}, {1, 3, -1, -1}, SectionChest}) + " " +
               show({{2, 1, -1, -1}, {2, -1, -1, 1}}) + " " + show({{1, 2, 1, -1}, {1, 2, 2, -1}, LineChest});
    }
    // Records the win and leaves the flags of newly reached places standing, so the next place
    // still reads as locked until they are erased.
    void Win(const NodeIndexKey& place) { record.ProgressData.PassedPalaceLevel(Palace::NodeKey::Gen(Chapter, place)); }
    // A win after which the shows have been seen too. The list may name places that have no flag
    // at the moment.
    void WinAndSee(const NodeIndexKey& place) {
        Win(place);
        for (const NodeIndexKey& shown :
             {NodeIndexKey{1, 2, -1, -1}, {1, 3, -1, -1}, {2, 1, -1, -1}, {1, 2, 1, -1}, SectionChest, LineChest})
            record.ProgressData.EraseNewestFlags(Chapter, shown);
    }
    NodeIndexKey LooksAt() {
        NodeIndexKey place;
        record.ProgressData.GetMapLoactor(Chapter, place);
        return place;
    }
    // Must stay above record: members are built in the order of their declaration, and the season
    // has to be set up before its record is fetched.
    Season season;
    VPalaceData& record = Season::Record();
};
}  // namespace

TEST_F(PalaceMap, AChapterFromItsFirstLevelToItsLastChest) {
    EXPECT_EQ(Map(), "O--- .. ...");
    Win({1, 1, -1, -1});
    EXPECT_EQ(Map(), "x--- .. ...") << "the map unlocks the next one with a show";
    // Takes the part of the map once its show is over; from then on level 2 reads O instead of
    // locked.
    record.ProgressData.EraseNewestFlags(Chapter, {1, 2, -1, -1});
    EXPECT_EQ(Map(), "xO-- .. ...");
    Win({1, 2, -1, -1});
    EXPECT_EQ(Map(), "xx-- .. ...") << "the side line comes out with a show too";
    record.ProgressData.EraseNewestFlags(Chapter, {1, 2, 1, -1});
    record.ProgressData.EraseNewestFlags(Chapter, {1, 3, -1, -1});
    // The side line appears once its flag is gone. Its first level waits to be opened with keys,
    // and the level and chest behind it are locked.
    EXPECT_EQ(Map(), "xxO- .. ?--");
    WinAndSee({1, 3, -1, -1});
    EXPECT_EQ(Map(), "xxx? .. ?--");
    EXPECT_EQ(LooksAt(), SectionChest);

    // The last argument decides whether keys are spent. With false the call answers whether the
    // line could be opened and leaves the 3 keys alone; with true it takes 2 of them, so 1 is
    // left. A second attempt on an open line is refused and costs nothing.
    EXPECT_FALSE(record.ProgressData.TryOpenSubLine(Chapter, 1, 2, true)) << "without keys";
    record.KeyData.IncreaseKeyNumber(3);
    EXPECT_TRUE(record.ProgressData.TryOpenSubLine(Chapter, 1, 2, false));
    EXPECT_EQ(record.KeyData.KeyNum(), 3);
    EXPECT_TRUE(record.ProgressData.TryOpenSubLine(Chapter, 1, 2, true));
    EXPECT_FALSE(record.ProgressData.TryOpenSubLine(Chapter, 1, 2, true));
    EXPECT_EQ(record.KeyData.KeyNum(), 1);
    EXPECT_EQ(Map(), "xxx? .. O--");
    record.ProgressData.EraseFlags(record.ProgressData.TryGetActivatedSubLevel(Chapter, 1, 2),
                                   Palace::EStatus::PlaySubUnlockAnim);
    WinAndSee({1, 2, 1, -1});
    EXPECT_EQ(Map(), "xxx? .. xO-");
    WinAndSee({1, 2, 2, -1});
    EXPECT_EQ(Map(), "xxx? .. xx?");
    // The last argument is the main level that the side line hangs on; -1 stands for the section's
    // own chest.
    EXPECT_TRUE(record.ProgressData.OpenChest(Chapter, 1, 2));
    EXPECT_EQ(Map(), "xxx? .. xx!") << "only the section's own chest opens the next one";
    EXPECT_TRUE(record.ProgressData.OpenChest(Chapter, 1, -1));
    EXPECT_FALSE(record.ProgressData.OpenChest(Chapter, 1, -1));
    EXPECT_EQ(Map(), "xxx! O- xx!");
    // The extra brackets keep the macro from splitting its arguments at the commas inside the
    // braces.
    EXPECT_EQ(LooksAt(), (NodeIndexKey{2, 1, -1, -1}));

    WinAndSee({2, 1, -1, -1});
    EXPECT_EQ(Map(), "xxx! x? xx!");
    // Six levels are won by now: three in section 1, one in section 2 and two on the side line.
    // With false the side line is left out, which makes 4.
    EXPECT_EQ(PalaceMapQueries::CalcPassedLevelCountAllChapter(99, true), 6);
    EXPECT_EQ(PalaceMapQueries::CalcPassedLevelCount(Chapter, {}, false), 4);
    const auto levels = PalaceMapQueries::GetLevelCountByPalaceChapterId(Chapter);
    EXPECT_EQ(std::pair(levels.passed, levels.total), std::pair(6, 6));

    // Loads the saved text into the same user, so the map printed afterwards comes from what was
    // written and read back.
    auto saved = ToJson(*user);
    user->Load(saved);
    EXPECT_EQ(Map(), "xxx! x? xx!");
}

TEST_F(PalaceMap, PlaysAreCountedUntilTheLevelIsWon) {
    // Asks for the active level each time instead of keeping it, because the win in between moves
    // the progress on.
    auto place = [&] { return record.ProgressData.GetActivatedMainLevel(Chapter); };
    place()->LevelData.PlayLevel();
    place()->LevelData.FailedLevel();
    Win({1, 1, -1, -1});
    EXPECT_EQ(place()->LevelData.PlayCount() + place()->LevelData.FailedCount(), 0);
}

TEST_F(PalaceMap, WhatComesBeforeAndAfterAPlace) {
    const NodeIndexKey none = NodeIndexKey::Error, last{2, 1, -1, -1};
    // Where a line ends, the answer is the place itself, as before {1, 1, -1, -1}. Where there is
    // no line to follow, as for a chest or for a side line that does not exist, it is Error.
    // Neighbours cross sections: after {1, 3, -1, -1} comes {2, 1, -1, -1}. A side line begins
    // with its own first level and does not lead back to the main one.
    struct {
        NodeIndexKey place, before, after;
    } cases[] = {{{1, 1, -1, -1}, {1, 1, -1, -1}, {1, 2, -1, -1}},
                 {{1, 3, -1, -1}, {1, 2, -1, -1}, last},
                 {last, {1, 3, -1, -1}, last},
                 {{3, 1, -1, -1}, last, none},
                 {{1, 2, 1, -1}, {1, 2, 1, -1}, {1, 2, 2, -1}},
                 {{1, 2, 2, -1}, {1, 2, 1, -1}, {1, 2, 2, -1}},
                 {{1, 3, 1, -1}, none, none},
                 {SectionChest, none, none}};
    for (auto& c : cases) {
        NodeIndexKey before, after;
        // The expected return value follows from the table: true if there is a neighbour that is
        // neither the place itself nor Error.
        EXPECT_EQ(PalaceMapQueries::TryGetPreviousLevelNodeIndexKey(Chapter, c.place, before),
                  !(c.before == c.place) && !c.before.IsError());
        EXPECT_EQ(PalaceMapQueries::TryGetNextLevelNodeIndexKey(Chapter, c.place, after),
                  !(c.after == c.place) && !c.after.IsError());
        EXPECT_EQ(before, c.before) << c.place.ToString();
        EXPECT_EQ(after, c.after) << c.place.ToString();
    }
}

TEST_F(PalaceMap, PlacesAreNamedByTexts) {
    // The text names a section by its id and the key by its position, so 30 becomes 1 and 40
    // becomes 2. Both "_" and "," separate the parts. An unknown section still yields the chapter,
    // while a text that cannot be read as four numbers gives -1 for it.
    struct {
        const char* text;
        int chapter;
        NodeIndexKey place;
        const char* error;
    } cases[] = {
        {"5_40_1_0", 5, {2, 1, 0, -1}, nullptr},         {"5,30,2,1", 5, {1, 2, 1, -1}, nullptr},
        {"5_99_1_0", 5, NodeIndexKey::Error, nullptr},   {"5_40_1", -1, NodeIndexKey::Error, nullptr},
        {"x5_40_1_0", -1, NodeIndexKey::Error, nullptr}, {"5_4-1_1_0", -1, NodeIndexKey::Error, "from:5_4-1_1_0"}};
    for (auto& c : cases) {
        // Starts at 0, which no case expects, so a call that did not write the chapter would be
        // noticed.
        int chapter = 0;
        EXPECT_EQ(NodeIndexKey::Gen(c.text, -1, chapter), c.place) << c.text;
        EXPECT_EQ(chapter, c.chapter) << c.text;
        if (c.error) EXPECT_TRUE(Logged(c.error));
    }
    const auto chest = Palace::NodeKey::Gen(Chapter, SectionChest), ofLine = Palace::NodeKey::Gen(Chapter, LineChest);
    // Going the other way, positions turn into ids, and a part that is -1 becomes 0: the section's
    // chest has no main level, and the side line's chest keeps level 302 but has no level of its
    // own.
    EXPECT_EQ(std::tuple(chest.sectionId, chest.mainLevelId, chest.chestId), std::tuple(30, 0, 831));
    EXPECT_EQ(std::tuple(ofLine.mainLevelId, ofLine.subLevelId, ofLine.chestId), std::tuple(302, 0, 871));
    EXPECT_EQ(Palace::NodeKey::Gen(77, SectionChest), Palace::NodeKey::Error);
    EXPECT_TRUE(Logged("no such chapter or section"));
}

TEST_F(PalaceMap, CollectedPiecesOpenChestsOnce) {
    auto& collection = record.CollectionData;
    Fill(VTableManager::GetPalaceCollection(), {{{"ID_ID", "1"}, {"ID_CHAPTER_ID", "5"}},
                                                {{"ID_ID", "2"}, {"ID_CHAPTER_ID", "5"}},
                                                {{"ID_ID", "3"}, {"ID_CHAPTER_ID", "5"}}});
    EXPECT_FALSE(collection.HasChapterCollectionUnclaimedAllPalace(Season::Id));
    for (int piece : {1, 2, 3}) collection.DebugAddCollection(piece);
    // Three pieces are enough for the chapter's chest at index 0 and too few for the one at index
    // 1.
    EXPECT_TRUE(collection.CanRewardChapterCollectionIdx(Chapter, 0));
    EXPECT_FALSE(collection.CanRewardChapterCollectionIdx(Chapter, 1));
    EXPECT_TRUE(collection.RewardChapterCollectionIdx(Chapter, 0));
    EXPECT_FALSE(collection.RewardChapterCollectionIdx(Chapter, 0));
    EXPECT_TRUE(Logged("duplicate index:0"));
    // Apart from the chapter's chest, each piece has a reward of its own. The question is asked
    // before each claim, so it has to stay true until the third piece is claimed.
    for (int piece : {1, 2, 3}) {
        EXPECT_TRUE(collection.HasChapterCollectionUnclaimedAllPalace(Season::Id));
        collection.RewardCollection(Chapter, piece);
    }
    EXPECT_FALSE(collection.HasChapterCollectionUnclaimedAllPalace(Season::Id));
}
