// NOT THERE YET: the board's own rules. Until then a board without a move is shuffled, and nothing else.
#include "game/match3/engine/VStableUtil.h"

#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3::VStableUtil {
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
}  // namespace VMatch3::VStableUtil
