// What two swapped pieces do: the table m3_swap, and the actions that it names.
#pragma once
#include "game/match3/engine/VEraseMsg.h"

namespace VMatch3 {
class VEraseFlow;

namespace VSwapOverUtil {
using VSwapAction = void (*)(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow&, VEraseMsgResponse&);

// Both have changed places already: `from` stands where it was dragged to.
void DoSwap(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& response);

inline const std::string DEFAULT_ACTION = "Default", ERASE_COLOR = "EraseColor";
void LoadTable();  // after the tables have changed; every new board does it
const std::string& GetActionName(VElementGroup dragged, VElementGroup other);
bool HasAction(VElementGroup dragged, VElementGroup other);  // so that the swap needs no match
}  // namespace VSwapOverUtil
}  // namespace VMatch3
