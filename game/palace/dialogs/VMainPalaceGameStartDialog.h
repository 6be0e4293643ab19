// Shows a palace level before it is played. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VMainPalaceGameStartDialog : public VGameDialogBase {
public:
    void InitForPalace(const GameEvents::ErasePrepareLevel&, const std::string& /*hintBoosterId*/) {}
};
}  // namespace VMatch3
