// At home after a level: the streak has reached another level, or it was lost. It closes by itself, and then the play
// button shows the same.
#pragma once
#include "game/activities/streak/ConstantWinStep.h"
#include "game/ui/VGameDialogBase.h"

class VMainConstantWinBottomDialog : public VGameDialogBase {
public:
    void Init(bool success, int level);
    void OnClose() override {}  // it closes by itself

private:
    NODE(Text, title);
    NODE(ConstantWinStep, step);
    PROP(std::string, levelUpClip) = "streak_level_up";
    PROP(std::string, lostClip) = "streak_lost";
    PROP(std::string, levelUpSound) = "ui_constant_win_{0}";  // 1 to 3
    PROP(std::string, lostSound) = "ui_constant_win_fail";
};
