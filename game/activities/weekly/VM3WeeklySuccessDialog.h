// Celebrates a won level of the weekly challenge. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VEraseMapController;
}

class VM3WeeklySuccessDialog : public VGameDialogBase {
public:
    void Init(Ref<VMatch3::VEraseMapController>, Callback<> bonusCallBack) { Delay(1, bonusCallBack); }
    void Finish(Callback<> callback) { VUIManager::PopDialog(this, callback); }
};
