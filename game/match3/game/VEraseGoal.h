// The targets of the page that is played, and the progress toward them.
#pragma once
#include "engine/core/List.h"
#include "game/match3/model/BoardEnums.h"

namespace VMatch3 {
class VEraseMap;

struct VLevelTargetData {
    VLvTarget target{};
    int current = 0;
    int areaNeed = 0, totalNeed = 0;  // by the end of the sub-area, of the page
    int totalLeft() const { return totalNeed - current; }
    bool isFinished() const { return target != VLvTarget::COIN && current >= totalNeed; }  // coins are never enough
    bool isAreaFinished() const {
        return target == VLvTarget::COLLECTION || (target != VLvTarget::COIN && current >= areaNeed);
    }
};

// NOT THERE YET: loading and counting.
class VEraseGoal {
public:
    List<VLevelTargetData> targets;
    bool IsCoinGoal = false;
    void NextArea(const VEraseMap&) {}
    void CollectElement(VElementName, const VEraseMap&) {}
    void SwapElement(VElementName, VElementName) {}
    void GenerateElement(VElementName, const VEraseMap&) {}
    bool IsTargetFinished() const { return false; }
    bool HasTarget(VLvTarget t) const { return find(t); }
    bool IsTargetFinished(VLvTarget t) const {  // also when there is no such target
        const VLevelTargetData* d = find(t);
        return !d || d->isFinished();
    }

private:
    const VLevelTargetData* find(VLvTarget t) const {
        for (auto& d : targets)
            if (d.target == t) return &d;
        return nullptr;
    }
};
}  // namespace VMatch3
