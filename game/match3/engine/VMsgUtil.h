// How elements take erase messages: the table m3_msg, and the handlers that it names.
#pragma once
#include "game/match3/engine/VEraseMsg.h"

namespace VMatch3 {
class VEraseFlow;

NAMED_ENUM(VEraseMsgHandleType, PASS, IGNORE, DEAL)  // on to the next layer; stop; take it

namespace VMsgUtil {
using VMsgAction = void (*)(VEraseElement&, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse&);

// What happens to the element is written into the response.
void SendMsg(VEraseElement& e, const VEraseMsg& msg, VEraseFlow& flow, VEraseMsgResponse& response);
// A mouse hole or a bread machine on top of the cell answers with a click.
void MsgPassed(VCoordinate co, const VEraseFlow& flow, VEraseMsgResponse& response);

void LoadTable();  // after the tables have changed; every new board does it
const std::string& GetMsgAction(VElementGroup group, VMsgName msg);  // "" for a message that it does not take
VEraseMsgHandleType MsgHandleType(const VEraseElement& e, VMsgName msg, int color);
bool ShouldNotifyOtherLv(VMsgName msg);
bool ShouldNotifyNeighbor(VMsgName msg);
bool ShouldMsgPassed(VMsgName msg);
}  // namespace VMsgUtil
}  // namespace VMatch3
