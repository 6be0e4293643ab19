// Stands beside the board and fills with each step of a timed event, until that has what the level brings.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"

class VEventPot : public VMatch3::IEraseStepComponent {
protected:
    void Empty(int stepsToFill, const std::string& sprite);
    bool AddStep();  // true: it has just become full

    PROP(std::string, hintClip) = "game_node_hint";
    PROP(std::string, fullClip) = "game_node_full";
    NODE(Image, progressBar, content);

private:
    int _steps = 0, _stepsToFill = 0;
};
