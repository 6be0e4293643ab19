// An offer to go on that reminds of the win streak. No level opens it yet.
#pragma once
#include "game/level/dialogs/VBoosterUIItem.h"
#include "game/level/dialogs/VM3ContinueBaseDialog.h"

class VGameConstantWinFailDialog : public VM3ContinueBaseDialog {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) override;

private:
    NODES(VBoosterUIItem, stepBooster);  // that come with the moves
    NODE(Text, power, costGem);
};
