// Asks before a level of the weekly challenge is left: its moves are spent, unless he buys them back.
#pragma once
#include "game/level/dialogs/VM3EndGameDialog.h"

class VM3WeeklyEndConfirmDialog : public VM3EndGameDialog {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void OnEnd() override { Leave(VMatch3::VEraseExitOption::CHALLENGE_REDUCE_MOVE); }
    CLICK(OnBuy);

private:
    void Leave(VMatch3::VEraseExitOption option);
    NODE(Text, moveUsed, gemCost);
    bool _isLeaving = false;
};
