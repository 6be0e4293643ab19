// Shows an extra level before it is played. NOT THERE YET: its contents.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

namespace VMatch3 {
class VGameExtraStartDialog : public VM3StartBaseDialog {};
}  // namespace VMatch3
