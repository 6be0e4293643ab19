// Offers more seconds. NOT THERE YET: it can only be declined.
#pragma once
#include "game/ui/VUIManager.h"

class VGameGoldLevelAddTimeDialog : public VGameDialogBase {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData>, Callback<bool> callback) {
        ClosedEvent += loose([callback] { callback(false); });
    }
};
