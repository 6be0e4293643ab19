// Offers more moves. NOT THERE YET: it can only be declined.
#pragma once
#include "game/ui/VUIManager.h"

class VM3GameContinueDialog : public VGameDialogBase {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData>, Callback<bool> callback) {
        ClosedEvent += loose([callback] { callback(false); });
    }
    void InitWithSecondaryConfirm(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> callback) {
        Init(runtime, callback);
    }
};
