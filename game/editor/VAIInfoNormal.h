#pragma once
#include "game/editor/IAIAnalysis.h"

namespace VMatch3Editor {
// How often the bot wins, how closely, and what it leaves undone when it loses.
class VAIInfoNormal : public IAIAnalysis {
public:
    explicit VAIInfoNormal(Shared<VEraseMapData> mapData) : _mapData(std::move(mapData)) {}
    void LoadInfo(const BotTasks& runs) override;
    void DrawResults(Gui& gui) const override;

    int runCount = 0, winCount = 0;
    float winRate = 0;  // in percent
    float shuffleAvg = 0;
    float leftMoveAvg = 0, leftMoveDxd = 0;  // mean and variance of the moves or seconds left after a win
    float consLoseDxd = 0;                   // variance of how many plays are lost in a row before a win
    std::string leftTargetMsg;

private:
    void LoadLostRuns(const BotTasks& runs);
    Shared<VEraseMapData> _mapData;
};
}  // namespace VMatch3Editor
