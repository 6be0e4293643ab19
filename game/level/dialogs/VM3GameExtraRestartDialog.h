// Offers another try of an extra level.
#pragma once
#include "game/level/dialogs/VGameExtraStartDialog.h"

class VM3GameExtraRestartDialog : public VMatch3::VGameExtraStartDialog {
public:
    void Init(VMatch3::VGameMode mode, int id, int index, const std::string& selectBoosterId) override;
    void Play() override { StartLevel(true); }
    void OnClose() override;

private:
    NODE(Text, power);
    OPTIONAL_NODE(SceneObject, videoRestart);
};
