// Tells that another page follows. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VM3NextPageDialog : public VGameDialogBase {
public:
    void OnAppearFinished() override {
        Delay(0.5, [this] { CloseDialog(); });
    }
};
}  // namespace VMatch3
