// The questions at the end of a palace level, asked by somebody who lives in its chapter.
#pragma once
#include "game/level/dialogs/VM3EndGameDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"

class VGamePalaceFailDialog : public VM3GameContinueDialog {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) override;

private:
    NODE(SceneObject, roleRootTrans);
};

class VGamePalaceExitDialog : public VM3EndGameDialog {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime) override;

private:
    NODE(SceneObject, roleRootTrans);
};
