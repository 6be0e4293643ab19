/*
 * Tells how many moves or seconds the won plays used, as the limit minus what was left. LoadInfo
 * fills the figures and DrawResults just shows them, so it has to run first.
 */
#include "game/editor/VAIInfoMove.h"

#include "engine/ui/Gui.h"

namespace VMatch3Editor {
void VAIInfoMove::LoadInfo(const BotTasks& runs) {
    runCount = runs.Count();
    moveMax = 0;
    // It starts at the limit so that a win which used less can lower it. Without a win it stays
    // there, and DrawResults stops before showing it.
    moveMin = _runMoveLimit;
    List<float> used;
    // With a limit of 30 and 12 left, 18 were used.
    for (const Shared<VBotTask>& run : runs)
        if (run->isSuccess) used.push_back(_runMoveLimit - run->leftMoveOrTime());
    winCount = used.Count();
    for (float moves : used) {
        moveMax = std::max(moveMax, moves);
        moveMin = std::min(moveMin, moves);
    }
    const Spread spread = Spread::Of(used);
    moveAvg = spread.mean;
    moveDxd = spread.variance;
}

void VAIInfoMove::DrawResults(Gui& gui) const {
    const bool isTimed = _mapData->mode == VMapMode::TIME;
    auto line = [&](const char* ofTime, const char* ofMoves, float value) {
        gui.Label((isTimed ? ofTime : ofMoves) + ToText(value), {.width = 330});
    };
    gui.Label(Format("运行次数：{0}/{1}", winCount, runCount), {.width = 330});
    if (winCount == 0) return;
    line("最长时间：", "最大步数：", moveMax);
    line("最短时间：", "最小步数：", moveMin);
    line("平均时间：", "平均步数：", moveAvg);
    line("时间方差：", "步数方差：", moveDxd);
}
}  // namespace VMatch3Editor
