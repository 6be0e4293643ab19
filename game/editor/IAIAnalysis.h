#pragma once
#include "game/match3/bots/VBotTask.h"

class Gui;

namespace VMatch3Editor {
using namespace VMatch3;
using BotTasks = List<Shared<VBotTask>>;

// What a series of plays by the bot tells of a level.
class IAIAnalysis {
public:
    virtual ~IAIAnalysis() = default;
    virtual void DrawResults(Gui& gui) const = 0;
    virtual void LoadInfo(const BotTasks& runs) = 0;  // in the order in which they were played
};

struct Spread {
    float mean = 0, variance = 0;  // of all there are, not of a sample
    static Spread Of(const List<float>& values);
};
}  // namespace VMatch3Editor
