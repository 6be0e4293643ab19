// Offers another try after a loss.
#pragma once
#include "game/level/dialogs/MainLevelStartDialog.h"

class VM3GameRestartDialog : public MainLevelStartDialog {
public:
    void Init(VMatch3::VGameMode mode, int id, int index, const std::string& selectBoosterId) override;
    CLICK(Play);
    CLICK(OnVideoPlay);
    void OnClose() override;

private:
    static bool IsEnergyEnough();
    NODE(SceneObject, videoRestart, energyBar, cost, costNote);
    NODE(Text, power);
};
