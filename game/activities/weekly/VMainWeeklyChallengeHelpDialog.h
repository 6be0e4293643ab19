// Explains the weekly challenge.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeHelpDialog : public VGameDialogBase {
private:
    void Start() override;
    OPTIONAL_NODE(SceneObject, resetDesNode);
};
