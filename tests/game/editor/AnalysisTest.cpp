// What the editor tells of a level from the plays of the bot.
#include "game/editor/VAIInfoMove.h"
#include "game/editor/VAIInfoNormal.h"
#include "tests/Looks.h"

namespace {
using namespace VMatch3Editor;

// Holds a level whose goal is 30 of NORMAL_A within 20 moves, and a list of bot runs that are
// filled in by hand, so the expected statistics can be worked out on paper.
struct BotAnalysis : Game {
    BotAnalysis() {
        LoadTexts();
        page = VEraseMapData::Read(Resources::Text("Levels/level_1").value(), "level_1");
        page->targets.clear();
        page->targets.emplace_back().name = "NORMAL_A";
        page->targets[0].count = 30;
        page->limit = 20;
    }
    // Nothing is played here: the run is marked as ended and gets its outcome, the moves it had
    // left and the progress towards the one target.
    void Played(bool isWon, int movesLeft, int reached = 0) {
        auto run = Shared<VBotTask>::Make(page, nullptr, List<ReplaceBooster>(), 5, false);
        run->isEnded = true;
        run->isSuccess = isWon;
        run->runtime.moveLeft = movesLeft;
        run->runtime.goal.targets[0].current = reached;
        runs.push_back(run);
    }
    Shared<VEraseMapData> page;
    BotTasks runs;
};
}  // namespace

TEST_F(BotAnalysis, TellsHowCloselyLevelsAreWonAndWhatIsMissingWhenTheyAreLost) {
    Played(true, 2);
    Played(false, 0, 10);
    Played(false, 0, 20);
    Played(true, 6);
    Played(false, 0, 30);
    VAIInfoNormal info(page);
    info.LoadInfo(runs);
    EXPECT_FLOAT_EQ(info.winRate, 40);
    EXPECT_FLOAT_EQ(info.leftMoveAvg, 4);
    // The wins had 2 and 6 moves left: mean 4, variance (4 + 4) / 2 = 4.
    EXPECT_FLOAT_EQ(info.leftMoveDxd, 4);
    EXPECT_FLOAT_EQ(info.consLoseDxd, 2 / 3.f) << "0, 2 and 1 were lost in a row";
    // The lost runs reached 10, 20 and 30, on average 20 of 30, so 10 are lacking.
    EXPECT_NE(info.leftTargetMsg.find(":10.00/30(33.33%)"), std::string::npos) << info.leftTargetMsg;
}

TEST_F(BotAnalysis, TellsHowManyMovesAreNeededByThoseThatWin) {
    Played(true, 8);
    Played(false, 0);
    Played(true, 12);
    VAIInfoMove info(page, 20);
    info.LoadInfo(runs);
    EXPECT_EQ(info.winCount, 2);
    EXPECT_FLOAT_EQ(info.moveMin, 8);
    EXPECT_FLOAT_EQ(info.moveMax, 12);
    EXPECT_FLOAT_EQ(info.moveAvg, 10);
    // Of 20 moves 12 and 8 were used, which gives a variance of 4.
    EXPECT_FLOAT_EQ(info.moveDxd, 4);
}
