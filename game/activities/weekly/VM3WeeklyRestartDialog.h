// Plays a level of the weekly challenge once more, with the moves that were bought back.
#pragma once
#include "game/activities/weekly/VChallengeStepLabel.h"
#include "game/level/dialogs/VM3StartBaseDialog.h"

class VM3WeeklyRestartDialog : public VM3StartBaseDialog {
public:
    void Init(VMatch3::VGameMode mode, int id, int index, const std::string& hintBoosterId) override;
    CLICK(Play);
    void OnClose() override;

private:
    static constexpr double DELAY = 1.5, CD_TIME = 3;  // seconds until the first tap counts, and between two
    NODE(VChallengeStepLabel, move);
    NODE(SceneObject, startPos);
    LevelDialogs::ClickGuard _taps{CD_TIME};
    bool _canPlay = false;
};
