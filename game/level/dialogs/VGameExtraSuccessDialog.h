// Celebrates a won extra level.
#pragma once
#include "game/level/dialogs/VehicleDialog.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VGameExtraSuccessDialog : public VehicleDialog {
public:
    VGameExtraSuccessDialog() { isIgnoreMask = true; }
    void Init(Callback<> bonusCallBack);
    void Finish(Callback<> callback);
    CLICK(OnTapContinue) { std::exchange(_bonusCallBack, nullptr)(); }

private:
    NODE(SceneObject, tapNode);
    Callback<> _bonusCallBack;
};
}  // namespace VMatch3
