// Shows the goals when a page begins. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VM3GameTargetDisplayDialog : public VGameDialogBase {
public:
    void Init(Shared<VEraseRuntimeData>, bool /*isEditor*/, Callback<> callback) {
        ClosedEvent += callback;
        Delay(0.5, [this] { CloseDialog(); });
    }
};
}  // namespace VMatch3
