// Explains the palace's win streak on its map.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/streak/ConstantWinStep.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainConstantWinPalaceDialog : public VEventDialog {
public:
    CLICK(OnPlay);

private:
    std::string ActivityTag() const override;
    void Start() override;

    NODES(ConstantWinStep, Items);
    NODE(VCountdownLabel, TxtTime);
    NODE(SceneObject, NoConstantWinGo);  // after a lost streak: tells how a new one begins
    bool _hasClickPlay = false;
};
