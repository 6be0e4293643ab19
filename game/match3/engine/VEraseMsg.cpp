#include "game/match3/engine/VEraseMsg.h"

#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/model/VErasePool.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableM3Score.h"

namespace VMatch3 {
MsgPtr NewMsg(VEraseMsg m) { return std::allocate_shared<VEraseMsg>(VEraseMemory<VEraseMsg>(), std::move(m)); }

VEraseMsgResponse& VEraseMsgResponse::Animate(const EraseAnims& more) {
    for (auto& anim : more)
        if (anim) anims.push_back(anim);
    return *this;
}

VEraseMsgResponse& VEraseMsgResponse::Gen(VCoordinate co, VElementName name, float delay, CanGenerate guard,
                                          GenElement anim, Made callback) {
    if (std::ranges::none_of(gens, [&](GenData& g) { return g.co == co && g.name == name; }))
        gens.push_back({co, name, delay, guard, anim, std::move(callback)});
    return *this;
}

VEraseMsgResponse& VEraseMsgResponse::Modify(Element& e, VElementName name, float delay, ModifyElement anim,
                                             Made callback) {
    if (!ContainModifyData(e, name)) modifes.push_back({&e, name, delay, anim, std::move(callback)});
    return *this;
}

bool VEraseMsgResponse::ContainModifyData(const Element& e, VElementName name) const {
    return std::ranges::any_of(modifes, [&](const ModifyData& m) { return m.element == &e && m.toName == name; });
}

VEraseMsgResponse& VEraseMsgResponse::Pattern(MsgPtr message) {
    if (message) patterns.push_back(std::move(message));
    return *this;
}

VEraseMsgResponse& VEraseMsgResponse::Pattern(const Msgs& messages) {
    patterns.insert(patterns.end(), messages.begin(), messages.end());
    return *this;
}

VEraseMsgResponse& VEraseMsgResponse::HoldElement(VCoordinate co, uint32_t segs) {
    return Pattern(VPatternHelper::HoldElementMsg(co, segs));
}

VEraseMsgResponse& VEraseMsgResponse::IgnoreNextGroupIdBegin(const VEraseMap& map, Msgs& messages) {
    for (auto& m : messages) m->ignore_begin = map.counters.GetCurrentId();
    return *this;
}

VEraseMsgResponse& VEraseMsgResponse::IgnoreNextGroupIdEnd(const VEraseMap& map, Msgs& messages) {
    for (auto& m : messages) m->ignore_end = map.counters.GetCurrentId();
    return *this;
}

VEraseMsgResponse& VEraseMsgResponse::SwapElement(const Element* a, const Element* b) {
    auto name = [](const Element* e) { return e ? e->name : VElementName::NULL_; };
    if (a || b) swaps.push_back({name(a), name(b)});
    return *this;
}

VEraseMsgResponse& VEraseMsgResponse::AddScore(const std::string& key) {
    if (auto row = VTableManager::GetM3ScoreByID(key)) {
        score += row->Score;
        levelScore += row->Score;
    }
    return *this;
}

List<VCoordinate> VEraseMsgResponse::GetUnstableCoodinats() const {
    Set<VCoordinate> all;
    for (auto& g : gens) all.Add(g.co);
    for (auto& m : modifes) all.Add(m.element->coordinate);
    return {all.begin(), all.end()};
}
}  // namespace VMatch3
