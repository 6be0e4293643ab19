#pragma once
#include "game/editor/IAIAnalysis.h"

namespace VMatch3Editor {
// A series of plays of one level by the bot, and what it tells once it is complete.
class VBotTaskCollections {
public:
    MEMBER_ENUM(State, INIT, RUNNING, FINISHED)

    void Begin(int count, const Shared<VEraseMapData>& mapData);         // how often does it win?
    void BeginRunMove(int count, const Shared<VEraseMapData>& mapData);  // how many moves does it need?
    void AddTask(const Shared<VBotTask>& task);
    void Finish();
    void Clear() { _state = State::INIT; }
    void DrawProgress(Gui& gui) const;

    State state() const { return _state; }
    int winCount() const { return _winCount; }
    const BotTasks& allBotTasks() const { return _allBotTasks; }

private:
    void Begin(int count, std::unique_ptr<IAIAnalysis> analysis);

    BotTasks _allBotTasks;
    int _runCount = 0, _winCount = 0;
    std::unique_ptr<IAIAnalysis> _analysis;
    State _state = State::INIT;
};
}  // namespace VMatch3Editor
