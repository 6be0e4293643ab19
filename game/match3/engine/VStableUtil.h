// Board rules that run at fixed moments of a level.
#pragma once
#include "game/match3/engine/VEraseMsg.h"

namespace VMatch3 {
class VEraseFlow;

namespace VStableUtil {
bool StablizeDropDone(VEraseMsgResponse& response,
                      VEraseFlow& flow);  // in every step of falling; whether there is something to play
bool StablizeMoveDone(const RspPtr& response, VEraseFlow& flow);  // after a move of the player
}  // namespace VStableUtil
}  // namespace VMatch3
