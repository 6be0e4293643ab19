// Shows what a won level pays. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VM3GameLevelCompleteDialog : public VGameDialogBase {
public:
    void Init(Shared<VEraseRuntimeData>, int /*coin*/, int /*failedCount*/, Callback<> callback) {
        ClosedEvent += callback;
    }
};
}  // namespace VMatch3
