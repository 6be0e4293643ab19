// Celebrates a won extra level. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VEraseMapController;

class VGameExtraSuccessDialog : public VGameDialogBase {
public:
    void Init(Ref<VEraseMapController>, Callback<> bonusCallBack) { Delay(1, bonusCallBack); }
    void Finish(Callback<> callback) { VUIManager::PopDialog(this, callback); }
};
}  // namespace VMatch3
