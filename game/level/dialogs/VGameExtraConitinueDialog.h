// Offers more moves in an extra level, and tells once what leaving costs.
#pragma once
#include "game/level/dialogs/VM3GameContinueDialog.h"

class VGameExtraConitinueDialog : public VM3GameContinueDialog {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) override;
    void OnClose() override;

private:
    NODE(SceneObject, CloseTip);
    bool closeClicked = false;
};
