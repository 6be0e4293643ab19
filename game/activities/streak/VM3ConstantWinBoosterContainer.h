// Before a level: what the win streak gives its board, and for how long it runs. A tap explains it.
#pragma once
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VM3ConstantWinBaseContainer.h"
#include "game/level/dialogs/VBoosterUIItem.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VM3ConstantWinBoosterContainer : public VM3ConstantWinBaseContainer {
public:
    void Init() override;
    void InitUi(bool isRestart) override;  // after a loss a reducing streak shows what it has kept

protected:
    virtual void ShowLevel(int level);

    NODES(VBoosterUIItem, boosters);

private:
    NODE(Text, txtConstant);
    NODE(SceneObject, readyFlag);
    NODE(VCountdownLabel, txtCountdown);
};
