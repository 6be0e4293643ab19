// Shows what a won extra level has paid.
#pragma once
#include "game/level/dialogs/VehicleDialog.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VGameExtraLevelCompleteDialog : public VehicleDialog {
public:
    void Init(int gemCount, Callback<> callback);
    CLICK(OnContinue);

private:
    ON(GameEvents::FinishM3) { OnContinue(); }
    NODE(SceneObject, gemTrans, gemLabelTrans, gemImageTrans);
    NODE(Text, gemLabelTxt);
    Callback<> _callback;
    bool canTapToContinue = false;
};
}  // namespace VMatch3
