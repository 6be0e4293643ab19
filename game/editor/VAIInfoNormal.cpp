/*
 * Sums up a series of plays: the win rate, the shuffles, what was left after wins, and what was
 * missing after losses. LoadInfo works out the general figures and calls LoadLostRuns if at least
 * one play was lost. DrawResults tests the same counts, so figures that were not worked out for
 * this series stay hidden.
 */
#include "game/editor/VAIInfoNormal.h"

#include "engine/ui/Gui.h"
#include "game/tables/defs/VTableM3Goal.h"

namespace VMatch3Editor {
static constexpr GuiLook WIDE{.width = 330};

void VAIInfoNormal::LoadInfo(const BotTasks& runs) {
    runCount = runs.Count();
    int shuffles = 0;
    List<float> left;
    for (const Shared<VBotTask>& run : runs) {
        shuffles += run->shuffCount();
        if (run->isSuccess) left.push_back(run->leftMoveOrTime());
    }
    winCount = left.Count();
    // Shuffles and win rate are taken over all plays, won or lost, so the series needs at least
    // one.
    shuffleAvg = static_cast<float>(shuffles) / static_cast<float>(runCount);
    winRate = static_cast<float>(winCount) * 100 / static_cast<float>(runCount);
    const Spread spread = Spread::Of(left);
    leftMoveAvg = spread.mean;
    leftMoveDxd = spread.variance;
    if (winCount < runCount) LoadLostRuns(runs);
}

void VAIInfoNormal::LoadLostRuns(const BotTasks& runs) {
    List<float> streaks;
    float streak = 0;
    Dict<VLvTarget, int> reached;
    for (const Shared<VBotTask>& run : runs) {
        if (run->isSuccess) {
            // Each win closes a streak, even one of 0: lost, lost, won, won, lost gives 2, 0 and,
            // after the loop, 1. The order of the plays therefore matters.
            streaks.push_back(std::exchange(streak, 0.f));
            continue;
        }
        ++streak;
        // Capped at the need, so that a surplus in one play does not hide what another one missed.
        for (const VLevelTargetData& target : run->eraseGoal().targets)
            reached[target.target] += std::min(target.current, target.totalNeed);
    }
    if (streak > 0) streaks.push_back(streak);
    consLoseDxd = Spread::Of(streaks).variance;

    leftTargetMsg.clear();
    for (const auto& [target, sum] : reached) {
        const std::string name(NameOf(target));
        const auto wanted = std::ranges::find(_mapData->targets, name, &VEraseMapData::Target::name);
        if (wanted == _mapData->targets.end() || wanted->count <= 0) continue;
        const auto count = static_cast<float>(wanted->count);
        // If 20 are wanted and two lost plays reached 10 and 14, then 20 - 24 / 2 = 8 are left, or
        // 40%. The divisor is at least 1 because LoadInfo comes here only after a loss.
        const float left = count - static_cast<float>(sum) / static_cast<float>(runCount - winCount);
        leftTargetMsg += Format("  {0}:{1:F2}/{2}({3:F2}%)\n", VTableManager::GetM3GoalByID(target)->Name, left,
                                wanted->count, left * 100 / count);
    }
}

void VAIInfoNormal::DrawResults(Gui& gui) const {
    const bool isTimed = _mapData->mode == VMapMode::TIME;
    gui.Label(Format("胜率:{0:F2}%", winRate));
    if (winCount > 0) {
        gui.Label(Format("{0}{1:F2}", isTimed ? "平均剩余时间：" : "平均剩余步数：", leftMoveAvg), WIDE);
        gui.Label(Format("{0}{1:F2}", isTimed ? "剩余时间方差：" : "剩余步数方差：", leftMoveDxd), WIDE);
    }
    if (winCount < runCount) {
        gui.Label(Format("连败方差: {0:F2}", consLoseDxd), WIDE);
        gui.Label("失败局平均剩余目标", WIDE);
        gui.Label(leftTargetMsg);
    }
    gui.Label(Format("平均shuffle次数: {0}", shuffleAvg));
}
}  // namespace VMatch3Editor
