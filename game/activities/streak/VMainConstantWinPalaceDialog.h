// Explains the palace's win streak on its map.
#pragma once
#include "game/activities/streak/ConstantWinStep.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainConstantWinPalaceDialog : public VGameDialogBase {
public:
    CLICK(OnPlay);

private:
    void Start() override;

    NODES(ConstantWinStep, Items);
    NODE(VCountdownLabel, TxtTime);
    NODE(SceneObject, NoConstantWinGo);  // it was lost: how it begins anew
    bool _hasClickPlay = false;
};
