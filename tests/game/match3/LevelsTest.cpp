/*
 * Loads the pages of the game and plays them without a screen, to see that their goals can be met,
 * that they end, and that new players mostly win. Levels::Files gathers the names and Load reads a
 * page. expectOnBoard compares a goal with the board, while playAtRandom and playToSuggestion each
 * play one page through. Both random generators are seeded before a map is built, so a failure can
 * be repeated from its file and seed.
 */
#include <filesystem>
#include <set>

#include "game/level/modes/LevelStart.h"
#include "game/match3/bots/VBotTask.h"
#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBreakLevelGroup.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
using Page = Shared<VEraseMapData>;

// The first twenty levels must mostly be won, and none of them may be marked as hard.
static constexpr int NEWCOMERS_LEVELS = 20, STRONGEST_BOT = 5;

struct Levels : Game {
    Levels() { LoadBoardTables(); }

    static List<std::string> Files() {  // of every page, in the order of the levels
        List<std::string> files;
        for (auto level : VTableManager::GetM3Level().entries) {
            // The tutorial pages of a level come before its own file; empty names are skipped.
            for (auto& first : level->TutorialLevelFile)
                if (!first.empty()) files.push_back(first);
            files.push_back(level->LevelFile);
        }
        for (auto level : VTableManager::GetPalaceLevel().entries)
            if (!files.Contains(level->LevelFile)) files.push_back(level->LevelFile);
        // One group names several files in a single string, parted by semicolons.
        for (auto group : VTableManager::GetBreakLevelGroup().entries)
            for (auto& file : Split(group->LevelName, ';')) files.push_back(file);
        // The set sorts the names, since a directory is listed in no fixed order.
        // EndWhateverIsPlayed picks a file by its index, so the order must stay the same for a
        // seed to mean the same game. The path is relative: the tests have to run from the folder
        // that holds content.
        std::set<std::string> others;  // of the elite tournament, and the easy ones
        for (auto& file : std::filesystem::directory_iterator("content/Levels")) others.insert(file.path().stem());
        for (auto& file : others)
            if (!files.Contains(file)) files.push_back(file);
        return files;
    }
    // Gives null both when there is no such file and when its text is refused.
    static Page Load(const std::string& file) {
        auto text = Resources::Text("Levels/" + file);
        return text ? VEraseMapData::Read(*text, file) : nullptr;
    }
};

// Whether the board goes on bringing what this goal asks for, so that it cannot be counted.
static bool isEndless(const VEraseMap& map, VLvTarget target) {
    if (VTargetHelper::IsUnlimitedTarget(target) || VTargetHelper::IsBoosterTarget(target)) return true;
    switch (target) {
        case VLvTarget::SPECIAL_SWAP:
        case VLvTarget::MOUSE:
        case VLvTarget::BUBBLE: return true;
        // Jelly counts as endless only on a board that began with icebergs, and paws only when the
        // creator drops them; otherwise both must add up exactly.
        case VLvTarget::JELLY: return map.HasElementGroupByInit(VElementGroup::ICEBERG);
        case VLvTarget::PAW: return map.creator.IsDropElement(VElementName::PAW);
        default: return false;
    }
}
// As many things as a goal still asks for stand on the board or will come to it.
static void expectOnBoard(const VEraseMap& map, VLvTarget target, int left) {
    if (isEndless(map, target)) return;
    auto& coming = map.creator.collectionCreator;
    // What is not yet visible as the thing itself. Collectables are those still to drop plus one
    // for each generator: with a total of 5, 2 dropped and one generator, 4 are to come, so a
    // single one on the board means that 5 must be left. Each gift box counts as one match bomb.
    int later = 0;
    if (target == VLvTarget::COLLECTION)
        later = coming.total - coming.droped +
                map.CountElementOfGroup(VElementGroup::COLLECTION_GEN, VElementLayer::OBJECT);
    if (target == VLvTarget::MATCH_BOMB)
        later = map.CountElementOfGroup(VElementGroup::GIFT_BOX, VElementLayer::OBJECT);
    EXPECT_EQ(VEraseGoal::CountIn(map, map.Area(), target) + later, left) << NameOf(target) << "\n" << Drawn(map);
}

// Moves at random until the page ends, with a bonus when it is won. Gives every move and the last board.
static std::string playAtRandom(const std::string& file, int seed) {
    constexpr float secondsPerMove = 3;
    SCOPED_TRACE(Format("{0}, seed {1}", file, seed));
    VEraseRandom::generator.SetSeed(seed);
    Random::Seed(seed);
    Page page = Levels::Load(file);
    Playing play(*page, Shared<VEraseMapExtraData>::Make());
    play.flow.Start(play.map, true);
    std::string story;
    // The sums are checked on a settled board before each move. A failure ends the game, so that
    // one fault is not reported again after every further move.
    for (play.Settle(); !play.ended && !testing::Test::HasFailure();) {
        // A jar that has moved onto a lawn hides it until it breaks.
        const bool hasJars = play.map.CountElementOfGroup(VElementGroup::SPREAD_SAND_JAR, VElementLayer::OBJECT) > 0;
        for (auto& t : play.runtime.goal.targets)
            if (t.target != VLvTarget::SPREAD_SAND || !hasJars) expectOnBoard(play.map, t.target, t.totalLeft());
        // A collectable that has reached an exit must be gone once the board is at rest.
        for (VCoordinate exit : play.map.collectPoints)
            EXPECT_NE(play.map.GetCell(exit)->GetOrEmpty(VElementLayer::OBJECT)->group, VElementGroup::COLLECTION);
        const auto moves = play.map.GetAllHintMoves();
        const HintMove& move = GameUtils::RandomElement(moves);
        play.Make(move);
        story += move.from.ToString() + move.to.ToString();
        // A page against the clock is charged three seconds a move, and settled again because that
        // may have ended it.
        if (play.runtime.mode() == VMapMode::TIME) {
            play.flow.DecreaseTime(secondsPerMove);
            play.Settle();
        }
    }
    // That ended is set says the page is over, its value says whether it was won; hence the
    // comparison with true.
    return story + "\n" + Drawn(play.map) + (play.ended == true ? "won" : "lost");
}

// Plays until this booster is suggested, and then uses it there. False when it never is.
static bool playToSuggestion(const Page& page, int seed, std::string_view booster) {
    VEraseRandom::generator.SetSeed(seed);
    Random::Seed(seed);
    HeadlessPlay play(page, Shared<VEraseMapExtraData>::Make());
    VBotAI bot;
    bot.SetAiLevel(STRONGEST_BOT);
    bot.Init(play.flow);
    play.flow.Start(play.map, true);
    VCoordinate there = VCoordinate::invalid;
    while (play.Settle() && !play.isEnded) {
        // Asked on each settled board before the bot moves, so the booster is used at the first
        // chance.
        there = play.map.GetOneBoosterPassPoint(booster, play.runtime.goal);
        if (there != VCoordinate::invalid) break;
        auto move = bot.GetMove();
        if (!move || !VBotTask::PlayMove(*move, play.flow)) return false;
    }
    // The loop is left either by a suggestion or by the end of the page; only the first goes on.
    if (play.isEnded) return false;
    const std::string before = Drawn(play.map);
    // Every booster but the hammer is used as a cross here, so a third kind would need its own
    // call.
    const bool isHammer = booster == VEraseDefine::BOOSTER_IN_ONE_ERASE;
    EXPECT_TRUE(isHammer ? play.flow.Spade(there) : play.flow.CrossErase(there));
    play.Settle();
    // This one use must win the page, with no further move.
    EXPECT_TRUE(play.isSuccess) << "at " << there.ToString() << " on\n" << before << "it leaves\n" << Drawn(play.map);
    return true;
}

TEST_F(Levels, AllLoadAndAskForWhatTheyHave) {
    EXPECT_EQ(VTableManager::GetM3Level().entries.Count(), LAST_LEVEL);
    for (auto& file : Files()) {
        SCOPED_TRACE(file);
        Page page = Load(file);
        ASSERT_TRUE(page);
        VEraseMap map(*page, nullptr, true);
        EXPECT_TRUE(map.HasPossibleMove());
        // Nothing has been collected before the first move, so the whole count must be found on
        // the board or still to come.
        for (auto& t : page->targets) expectOnBoard(map, *ParseEnum<VLvTarget>(t.name), t.count);
    }
}

TEST_F(Levels, StandStillUntilTheFirstMove) {
    for (auto& file : Files()) {
        SCOPED_TRACE(file);
        Page page = Load(file);
        Playing play(*page, Shared<VEraseMapExtraData>::Make());
        // Drawn before Start, so that a match or a fall left in the page shows as a difference.
        const std::string before = Drawn(play.map);
        play.flow.Start(play.map, true);
        play.Settle();
        EXPECT_EQ(Drawn(play.map), before);
    }
}

TEST_F(Levels, AnEasyOneFollowsEachHardOne) {
    constexpr float easy = 0.6f;
    for (auto hard : VTableManager::GetM3Level().entries) {
        auto next = VTableManager::GetM3LevelByID(hard->Id + 1);
        // The last level has no successor and is not checked.
        if (hard->HardLevel > 0 && next) EXPECT_GE(next->StandardPassRate, easy) << next->Id;
    }
}

// tools/levels tells how often each is won.
TEST_F(Levels, WhoIsNewWinsMostOfThem) {
    constexpr int plays = 10;
    int lost = 0;
    for (int level = 1; level <= NEWCOMERS_LEVELS; ++level) {
        int lostHere = 0;
        const Page page = Load(VTableManager::GetM3LevelByID(level)->LevelFile);
        for (int seed = 1; seed <= plays; ++seed) {
            VEraseRandom::generator.SetSeed(seed);
            Random::Seed(seed);
            VBotTask play(page, LevelStart::NewSettings(page), {}, STRONGEST_BOT, false);
            play.Run();
            lostHere += !play.isSuccess;
        }
        // At most 4 of 10 plays may be lost on one level, but only 30 of all 200 together: a
        // single level may be harder if the others make up for it. The products come before the
        // division, as 4 / 10 alone would be 0 in whole numbers.
        EXPECT_LE(lostHere, plays * 4 / 10) << "level " << level;
        lost += lostHere;
    }
    EXPECT_LE(lost, NEWCOMERS_LEVELS * plays * 15 / 100);
}

TEST_F(Levels, HardOnesAreSeenFromAfarAndGetEasierWithEachLoss) {
    constexpr int helpedLosses = 5;
    for (auto level : VTableManager::GetM3Level().entries) {
        SCOPED_TRACE(level->Id);
        const Page page = Load(level->LevelFile);
        const char* backgrounds[] = {"", "Match3/Background/hardLevel", "Match3/Background/superHardLevel"};
        // HardLevel is the index here, so it has to be 0, 1 or 2.
        EXPECT_EQ(page->backgroundPath, backgrounds[level->HardLevel]);
        if (level->HardLevel == 0) continue;
        EXPECT_GT(level->Id, NEWCOMERS_LEVELS);
        int before = page->creators[0].elements.back().v;
        for (int losses = 1; losses <= helpedLosses; ++losses) {
            VEraseMapExtraData settings(page);
            // The count includes the play to come: after one loss it is 2. Each weight is compared
            // with the one before, so every one of the five losses has to lower it, and the first
            // must already lie below that of the page.
            settings.SetPlayCount(1 + losses);
            ASSERT_TRUE(settings.difficultyCfg);
            const int now = settings.difficultyCfg->creators[0].elements.back().v;
            EXPECT_LT(now, before) << "the last colour comes ever more rarely";
            before = now;
        }
    }
}

// PLAYS=500 ./test Levels plays that many.
TEST_F(Levels, EndWhateverIsPlayed) {
    const char* wanted = std::getenv("PLAYS");
    auto files = Files();
    int plays = wanted ? std::atoi(wanted) : 2 * files.Count();
    // The seed runs on while the files repeat, so the second round plays each page with another
    // seed than the first.
    for (int seed = 0; seed < plays && !HasFailure(); ++seed)
        playAtRandom(files[static_cast<size_t>(seed % files.Count())], seed);
}

TEST_F(Levels, PlayTheSameWithTheSameSeed) {
    for (const char* file : {"level_8", "level_15", "level_16"})
        EXPECT_EQ(playAtRandom(file, 7), playAtRandom(file, 7)) << file;
    // Without this, a game that ignores its seed would pass as well.
    EXPECT_NE(playAtRandom("level_1", 1), playAtRandom("level_1", 2));
}

// The game lights up a booster that would finish the page, and shows where. PLAYS=100 ./test Levels plays that many.
TEST_F(Levels, AreWonByTheBoosterThatIsSuggested) {
    const char* wanted = std::getenv("PLAYS");
    const int plays = wanted ? std::atoi(wanted) : 1;
    Dict<std::string, int> suggestions;
    for (auto& file : Files()) {
        const Page page = Load(file);
        for (int seed = 1; seed <= plays; ++seed)
            for (const char* booster : {VEraseDefine::BOOSTER_IN_ONE_ERASE, VEraseDefine::BOOSTER_IN_LINE_ERASE}) {
                SCOPED_TRACE(Format("{0}, seed {1}, {2}", file, seed, booster));
                // Adds 0 when nothing was suggested, which still makes the entry. So a booster
                // that never comes up is counted and fails below, instead of being left out.
                suggestions[booster] += playToSuggestion(page, seed, booster);
            }
    }
    // More than a quarter of the plays must lead to a suggestion, or the test would say little
    // about them.
    for (auto& [booster, count] : suggestions) EXPECT_GT(count, plays * Files().Count() / 4) << booster;
}
