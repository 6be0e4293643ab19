// Tells whether the fruits suffice for all orders, and leads to where the player goes on.
#pragma once
#include "game/ui/VGameDialogBase.h"

class MainJuiceStationPointTipDialog : public VGameDialogBase {
public:
    void Init(bool isPointEnough);
    CLICK(OnClickOk);

private:
    NODE(SceneObject, codeEnoughRoot, codeNotEnoughRoot);

    bool _isPointEnough = false;
};
