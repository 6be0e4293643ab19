/*
 * Gathers the plays of a series and has them analysed at the end. The order is a Begin, AddTask
 * for each play, then Finish; the two public ways to begin differ in the analysis they choose.
 * DrawProgress shows bars while the series runs, the results once it is finished, and nothing
 * before it starts.
 */
#include "game/editor/VBotTaskCollections.h"

#include "engine/ui/Gui.h"
#include "game/editor/VAIInfoMove.h"
#include "game/editor/VAIInfoNormal.h"

namespace VMatch3Editor {
void VBotTaskCollections::Begin(int count, std::unique_ptr<IAIAnalysis> analysis) {
    _allBotTasks.clear();
    _runCount = count;
    _winCount = 0;
    _analysis = std::move(analysis);
    _state = State::RUNNING;
}

void VBotTaskCollections::Begin(int count, const Shared<VEraseMapData>& mapData) {
    Begin(count, std::make_unique<VAIInfoNormal>(mapData));
}

void VBotTaskCollections::BeginRunMove(int count, const Shared<VEraseMapData>& mapData) {
    Begin(count, std::make_unique<VAIInfoMove>(mapData, mapData->limit));
}

void VBotTaskCollections::AddTask(const Shared<VBotTask>& task) {
    _allBotTasks.push_back(task);
    if (task->isSuccess) ++_winCount;
}

void VBotTaskCollections::Finish() {
    _analysis->LoadInfo(_allBotTasks);
    _state = State::FINISHED;
}

void VBotTaskCollections::DrawProgress(Gui& gui) const {
    if (_state == State::FINISHED) return _analysis->DrawResults(gui);
    if (_state != State::RUNNING) return;
    auto draw = [&](const char* text, int part) {
        // Both shares are of the planned count: 3 wins in 5 plays of 10 planned show 30% and 50%.
        const float share = static_cast<float>(part) / static_cast<float>(_runCount);
        gui.Label(Format(text, share * 100), {.width = 330});
        gui.Bar(share);
    };
    draw("胜率: {0:F2}%", _winCount);
    draw("进度: {0:F2}%", _allBotTasks.Count());
}
}  // namespace VMatch3Editor
