// Celebrates a won palace level. It cannot be skipped.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VGamePalaceSuccessDialog : public VGameDialogBase {
public:
    VGamePalaceSuccessDialog() { isIgnoreMask = true; }
    void Init(Callback<> bonusCallBack);
    void Finish(Callback<> callback);

private:
    OPTIONAL_NODE(SceneObject, tapNode);
};
}  // namespace VMatch3
