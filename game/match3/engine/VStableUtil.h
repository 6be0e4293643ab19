// Board rules that run at fixed moments of a level. A rule that answers tells whether it has acted.
#pragma once
#include "game/match3/engine/VEraseMsg.h"

namespace VMatch3 {
class VEraseFlow;
class VEraseGoal;

namespace VStableUtil {
inline bool debugEnergyItem = false;  // testers: the energy item is full after every move

void StablizeInit(VEraseFlow& flow);                                   // a page or sub-area begins
bool StablizeMoveDone(const RspPtr& response, VEraseFlow& flow);       // after a move of the player
bool StablizeDropDone(VEraseMsgResponse& response, VEraseFlow& flow);  // in every step of falling; the caller plays it
bool StablizeChainOver(VEraseFlow& flow, bool isInitChain, bool checkShuffle);
bool StablizeIsAreaFinish(const VEraseMap& map, const VEraseGoal& goal);  // its goal is reached, and another follows
bool StablizeAreaClear(VEraseFlow& flow);  // obstacles that do not come along to the next area go
bool IsNeedEnterBonusMode(const VEraseFlow& flow);
bool StablizeBonus(VEraseFlow& flow);

void ShuffleAniamtion(VEraseFlow& flow, bool isBooster);  // holds the player meanwhile
void ShuffleAniamtion(VEraseFlow& flow, const List<VEraseElement*>& removed, const List<VEraseElement*>& created);
}  // namespace VStableUtil
}  // namespace VMatch3
