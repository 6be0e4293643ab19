#pragma once
#include "game/editor/IAIAnalysis.h"

namespace VMatch3Editor {
// How many moves or seconds the bot needs when there are plenty.
class VAIInfoMove : public IAIAnalysis {
public:
    VAIInfoMove(Shared<VEraseMapData> mapData, int moveLimit)
        : _mapData(std::move(mapData)), _runMoveLimit(static_cast<float>(moveLimit)) {}
    void LoadInfo(const BotTasks& runs) override;
    void DrawResults(Gui& gui) const override;

    int runCount = 0, winCount = 0;
    float moveMin = 0, moveMax = 0, moveAvg = 0;  // of the plays that were won
    float moveDxd = 0;                            // the variance of the moves that were needed

private:
    Shared<VEraseMapData> _mapData;
    float _runMoveLimit;
};
}  // namespace VMatch3Editor
