// Shows what a won extra level pays. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VGameExtraLevelCompleteDialog : public VGameDialogBase {
public:
    void Init(Shared<VEraseRuntimeData>, int /*gemCount*/, Callback<> callback) { ClosedEvent += callback; }
};
}  // namespace VMatch3
