// Tells that another page follows.
#pragma once
#include "game/ui/VGameDialogBase.h"

namespace VMatch3 {
class VM3NextPageDialog : public VGameDialogBase {
public:
    void OnAppearFinished() override {
        Delay(0.5, [this] { CloseDialog(); });
    }

private:
    void Start() override { PlaySound("m_next"); }
};
}  // namespace VMatch3
