// NOT THERE YET: the reactions of elements, special pairs and the board's own rules. Until then what takes a message
// goes, two pieces are exchanged only for a match, and a board without a move is shuffled.
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/match3/engine/VSwapOverUtil.h"

namespace VMatch3 {
void VMsgUtil::SendMsg(VEraseElement& e, const MsgPtr& msg, VEraseFlow&, VEraseMsgResponse& response) {
    const std::string& action = GetMsgAction(e.group, msg->msg);
    if (action != "hold" && action != "ignore" && e.HandleMsg(msg->group_id)) response.Erase(e);
}
void VSwapOverUtil::DoSwap(VEraseElement&, VEraseElement&, Msgs& matches, VEraseFlow&, VEraseMsgResponse& response) {
    if (!matches.empty()) response.SwapReversible().Pattern(matches);
}

namespace VStableUtil {
void StablizeInit(VEraseFlow&) {}
bool StablizeMoveDone(const RspPtr&, VEraseFlow& flow) { return ++flow.operationRound, false; }
bool StablizeDropDone(VEraseMsgResponse&, VEraseFlow&) { return false; }
bool StablizeChainOver(VEraseFlow& flow, bool, bool checkShuffle) {
    return checkShuffle && !flow.runtime->goal.IsTargetFinished() && flow.eraseMap->CheckAndShuffle(nullptr, false);
}
bool StablizeIsAreaFinish(const VEraseMap&, const VEraseGoal&) { return false; }
bool StablizeAreaClear(VEraseFlow&) { return false; }
bool IsNeedEnterBonusMode(const VEraseFlow&) { return false; }
bool StablizeBonus(VEraseFlow&) { return false; }
}  // namespace VStableUtil
}  // namespace VMatch3
