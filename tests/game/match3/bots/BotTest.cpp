/*
 * Checks which moves the bots see, which they choose, how often they win and whether a seed
 * repeats their game. Small drawn boards serve for seeing and choosing, with BotFor setting a bot
 * on a settled board. Whole levels go through Play, which seeds both generators and then runs a
 * VBotTask to its end. The last test runs the .unit files of the resources.
 */
#include "game/match3/bots/VAiDecision.h"
#include "game/match3/bots/VBotTask.h"
#include "game/match3/bots/VUnitTest.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/GameUtils/Random.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;

struct Bots : Game {
    Bots() { LoadBoardTables(); }

    // The board is settled first, so that the bot looks at one at rest. The bot works on the flow
    // of play, which must outlive it; tests may still change the goal and the moves left before
    // they ask for a move.
    static VBotAI BotFor(Playing& play, int strength = 5, bool isSuccessMode = false) {
        play.Settle();
        VBotAI bot(isSuccessMode);
        bot.SetAiLevel(strength);
        bot.Init(play.flow);
        return bot;
    }
    static std::string Text(const VBotAI::AIMove& move) {
        if (move.type == VBotAI::AIMoveType::TAP) return "tap " + move.coFrom.ToString();
        return move.coFrom.ToString() + move.coTo.ToString();
    }
    // A limit of 0 keeps the one that the page has.
    static Shared<VEraseMapData> Page(const std::string& file, int limit = 0) {
        auto page = VEraseMapData::Read(Resources::Text("Levels/" + file).value(), file);
        if (limit > 0) page->limit = limit;
        return page;
    }
    static void Seed(int seed) {
        VEraseRandom::generator.SetSeed(seed);
        Random::Seed(seed);
    }
    static Own<VBotTask> Play(const Shared<VEraseMapData>& page, int strength, int seed) {
        // Must come before the task is made, since building its map may already draw random
        // numbers.
        Seed(seed);
        auto task = Own<VBotTask>::Make(page, nullptr, List<ReplaceBooster>(), strength, false);
        task->Run();
        return task;
    }
};

TEST_F(Bots, SeeEveryMoveAndTouchNothing) {
    Playing play(R"(
        D D C D D
        C E D E C
        E F - | E
        A E F A F )");
    auto bot = BotFor(play);
    const std::string before = Drawn(play.map);
    // Compared at the end along with the drawing: elements made for a trial and removed again
    // would leave the board alike but not this counter.
    const auto lastId = play.map.counters.G_id;
    std::string moves;
    // Only the second list is compared, so anything the first search left behind would show in it.
    for (int time = 0; time < 2; ++time) {
        moves.clear();
        for (auto& move : bot.AllPossibleMoves()) moves += Text(*move) + " ";
    }
    // Which of two stripes is dragged makes a difference: both ways are moves.
    EXPECT_EQ(moves,
              "<0,1><1,1> <1,1><2,1> <1,3><2,3> <2,0><2,1> tap <2,1> <2,1><3,1> <3,1><2,1> <2,1><2,2> "
              "<2,2><2,3> <2,3><3,3> <3,0><3,1> tap <3,1> <3,1><4,1> <3,1><3,2> ");
    EXPECT_BOARD(play.map, before);
    EXPECT_EQ(play.map.counters.G_id, lastId);
    EXPECT_EQ(Unbalanced(play.map), "");
}

TEST_F(Bots, MovePiecesIntoGaps) {
    Playing play(R"(
        D E s E
        A A . A
        D E D E )");
    // Has to precede BotFor, which settles the board: the gap under the stone must stay open. The
    // one move draws the A at <3,1> into it and makes three in a row; it is named from the gap.
    play.flow.DisableDrop();
    auto moves = BotFor(play).AllPossibleMoves();
    ASSERT_EQ(moves.Count(), 1);
    EXPECT_EQ(Text(*moves[0]), "<2,1><3,1>");
    EXPECT_TRUE(VBotTask::PlayMove(*moves[0], play.flow));
}

TEST_F(Bots, ChooseWhatDoesMost) {
    constexpr int early = 25, late = 5;  // moves left
    // One board for two cases. <2,3><2,4> lifts an A into the top row and makes four in a line;
    // <2,1><2,2> lifts a D and makes three of the goal. With 25 moves left the four is better,
    // with 5 the goal.
    const char* fourOrGoal = R"(
        A A C A E
        D F A F E
        F D B D C
        E F D F E
        B C E C B )";
    struct {
        const char* why;
        const char* board;
        int movesLeft;
        // In the first case <2,3><2,4> would make five A in a line, yet swapping the two stripes
        // at <1,1><2,1> is preferred.
        std::string move;
    } cases[] = {
        {"two specials before five in a line",
         R"(
        D E A E D
        A A C A A
        F D B D E
        E - | F D
        F B D E F )",
         early, "<1,1><2,1>"},
        {"five in a line before four",
         R"(
        D E A E D
        A A C A A
        F D B D E
        E F B F D
        B B D B F )",
         early, "<2,3><2,4>"},
        {"a special first", fourOrGoal, early, "<2,3><2,4>"},
        {"the goal first when the moves run out", fourOrGoal, late, "<2,1><2,2>"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.why);
        Playing play(c.board);
        auto bot = BotFor(play);
        // Set after the board has settled, and before the bot is asked.
        play.runtime.moveLeft = c.movesLeft;
        play.runtime.goal.targets = {{VLvTarget::NORMAL_D, 0, 3, 3}};
        std::string all;
        for (auto& m : bot.AllPossibleMoves()) all += Text(*m) + " ";
        auto move = bot.GetMove();
        ASSERT_TRUE(move);
        EXPECT_EQ(Text(*move), c.move) << all;
    }
}

TEST_F(Bots, OverlookSomeTargetsWhenTheyAreWeak) {
    Playing play(R"(
        sm sm sm sm
        Am Bm Am sm
        Cm Am Dm sm )");
    // The only move swaps the B with the A below it. It makes three A in the middle row, right
    // beside the stones.
    const auto moves = BotFor(play).AllPossibleMoves();
    ASSERT_EQ(moves.Count(), 1);
    play.runtime.moveLeft = 5;
    // Counts how many of the moves the TARGET step keeps for this goal at this level: 1 when it
    // sees the use of the move, 0 when it overlooks it.
    auto countFor = [&](VLvTarget target, AiLevel level) {
        play.runtime.goal.targets = {{target, 0, 3, 3}};
        const auto step = VAiDecision::GetDecision(VAiDecision::AiDecisionType::TARGET, level);
        return step->MakeDecision(moves, play.flow).Count();
    };
    EXPECT_EQ(countFor(VLvTarget::SPREAD_SAND, AiLevel::Level_2), 0) << "they know only the jars that it comes from";
    EXPECT_EQ(countFor(VLvTarget::SPREAD_SAND, AiLevel::Level_3), 1);
    // The same weak level does see stones, so the 0 above comes from the goal and not from the
    // move.
    EXPECT_EQ(countFor(VLvTarget::STONE, AiLevel::Level_2), 1);
}

TEST_F(Bots, WinEveryLevelWithPlentyOfMoves) {
    constexpr int plenty = 400;
    for (auto level : VTableManager::GetM3Level().entries)
        for (int strength : {2, 3, 4, 5}) {  // the weakest overlooks swaps of two specials, which a level asks for
            auto task = Play(Page(level->LevelFile, plenty), strength, 1);
            EXPECT_TRUE(task->isSuccess) << level->LevelFile << ", strength " << strength << "\n" << Drawn(task->map);
        }
}

TEST_F(Bots, PlayBetterThanChance) {
    constexpr int plays = 12, few = 20;
    const auto page = Page("level_10", few);
    // Plays the same page from the same seeds as the bot does, but uses the bot only to list the
    // moves and picks one blindly.
    auto winsByChance = [&](int seed) {
        Seed(seed);
        HeadlessPlay play(page);
        VBotAI bot;
        bot.Init(play.flow);
        play.flow.Start(play.map, true);
        while (play.Settle() && !play.isEnded)
            VBotTask::PlayMove(*GameUtils::RandomElement(bot.AllPossibleMoves()), play.flow);
        return play.isSuccess;
    };
    int byChance = 0, byBot = 0;
    for (int seed = 0; seed < plays; ++seed) {
        byChance += winsByChance(seed);
        byBot += Play(page, 5, seed)->isSuccess;
    }
    // Of 12 plays the bot must win at least 5 more than chance does. The limit of 20 moves keeps
    // the page hard enough to leave that room.
    EXPECT_GT(byBot, byChance + plays / 3) << byChance;
}

TEST_F(Bots, PlayTheSameWithTheSameSeed) {
    auto result = [](int seed) {
        auto task = Play(Page("level_15"), 3, seed);  // this strength also chooses by chance
        // Score, moves left and the last board together stand for the whole game.
        return std::tuple(task->score(), task->leftMoveOrTime(), Drawn(task->map));
    };
    EXPECT_EQ(result(3), result(3));
    EXPECT_NE(result(3), result(4));
}

TEST_F(Bots, RunAllTestsOfTheFolder) {
    int count = 0;
    for (auto& file : Resources::Below("M3UnitTest")) {
        // The folder also holds the pages that the tests name, which are read below.
        if (!file.ends_with(".unit")) continue;
        SCOPED_TRACE(file);
        ++count;
        auto test = VUnitTestData::Read(Resources::Text(file).value());
        auto page = VEraseMapData::Read(Resources::Text("M3UnitTest/" + test.levelName).value(), test.levelName);
        VUnitRunner runner(page, test);
        EXPECT_TRUE(runner.Run()) << Drawn(runner.map);
    }
    // Keeps the test from passing when no file is found; a new .unit file has to raise the number.
    EXPECT_EQ(count, 3);
}
