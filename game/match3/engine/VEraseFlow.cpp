#include "game/match3/engine/VEraseFlow.h"

#include "game/match3/engine/VMatchSegment.h"
#include "game/match3/engine/VStableUtil.h"

namespace VMatch3 {
VEraseFlow::VEraseFlow(VEraseRuntimeData& runtime, EraseAnimSink& anims, IEraseFlowListener* host)
    : runtime(&runtime), prefinedAnim(&anims) {
    static IEraseFlowListener nobody;
    listener = host ? host : &nobody;
}

const VEraseMap::Elements* VEraseFlow::DropOneSeg(bool& finished) {
    if (dropEnable_) {
        const VEraseMap::Elements& moved = eraseMap->DropOneSeg(finished, isInBonusMode());
        for (VEraseElement* e : moved) {
            if (prefinedAnim->isEmptyAnim)
                e->dropInfo.Clear();
            else if (e->dropInfo.isGen())
                prefinedAnim->AddAnim(prefinedAnim->DropGen(*e));
        }
        if (!moved.empty()) return &moved;
    } else {
        finished = true;
    }
    if (eraseMap->needCheckBakeCakeForkCount) eraseMap->CheckBakeCakeCount(*runtime);
    return nullptr;
}

// NOT THERE YET: all that follows.
void VEraseFlow::DealOnePattern(const MsgPtr&, VEraseMsgResponse&) {}
List<VEraseElement*> VEraseFlow::PlayRsp(VEraseMsgResponse&) { return {}; }
Msgs VEraseFlow::AutoMatchPattern() { return {}; }
void VEraseFlow::TryToAutoMatchPattern(VEraseElement&) {}
void VEraseFlow::ChainOver(bool) {}
void VMatchSegment::Init(VEraseFlow&, const MsgPtr&, Action, MatchingState) {}
bool VStableUtil::StablizeDropDone(VEraseMsgResponse&, VEraseFlow&) { return false; }
bool VStableUtil::StablizeMoveDone(const RspPtr&, VEraseFlow&) { return false; }
}  // namespace VMatch3
