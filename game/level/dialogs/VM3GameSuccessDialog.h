// Celebrates a won level while its bonus is played. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VEraseMapController;

class VM3GameSuccessDialog : public VGameDialogBase {
public:
    void Init(Ref<VEraseMapController>, Callback<> bonusCallBack) { Delay(1, bonusCallBack); }
    void Finish(Callback<> callback) { VUIManager::PopDialog(this, callback); }
    void CloseWithSkip(Callback<> callback) { Finish(callback); }
};
}  // namespace VMatch3
