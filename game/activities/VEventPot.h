// A pot beside the board. Each step in a level fills it a little; once it is full, the level pays what it has for a
// timed event.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"

class VEventPot : public VMatch3::IEraseStepComponent {
protected:
    void StartEmpty(int stepsToFill, const std::string& sprite);
    bool AddStep();  // true: it has just become full

    PROP(std::string, hintClip) = "game_node_hint";
    PROP(std::string, fullClip) = "game_node_full";
    NODE(Image, progressBar, content);

private:
    int _steps = 0, _stepsToFill = 0;
};
