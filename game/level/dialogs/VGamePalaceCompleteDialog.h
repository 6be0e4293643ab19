// Shows what a won palace level pays. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VGamePalaceCompleteDialog : public VGameDialogBase {
public:
    void Init(Shared<VEraseRuntimeData>, int /*ticketCount*/, int /*startCount*/, bool /*isFirstWin*/,
              Callback<> callback) {
        ClosedEvent += callback;
    }
};
}  // namespace VMatch3
