// What a level brings for the snack bar, in a pot beside the board.
#pragma once
#include "game/activities/VEventPot.h"

class VSnackBarGameNode : public VEventPot {
public:
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void OnMoveMade() override;

    NODE(Text, TxtMaterialNum);
};
