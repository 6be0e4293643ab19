#include "game/match3/game/VEraseGoal.h"

#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
using Target = VLevelTargetData;

// Files are checked when they are read: here every name is known.
static VLvTarget parse(const std::string& name) { return ParseEnum<VLvTarget>(name).value_or(VLvTarget::NULL_); }

bool Target::isFinished() const { return target != VLvTarget::COIN && current >= totalNeed; }

bool Target::isAreaFinished() const {
    const bool mayComeLater = target == VLvTarget::COLLECTION;
    return mayComeLater || (target != VLvTarget::COIN && current >= areaNeed);
}

std::string Target::abstractDesc() const { return NameOf(target) + ":" + std::to_string(totalLeft()); }

const Target* VEraseGoal::find(VLvTarget target) const {
    auto i = std::ranges::find(targets, target, &Target::target);
    return i == targets.end() ? nullptr : &*i;
}

// ---- what is needed ----
void VEraseGoal::Load(const VEraseMapData& page, const VEraseMap& map) {
    mapData_ = &page;
    targets.clear();
    swapSepcialTarget.clear();
    IsCoinGoal = debugFinished_ = false;
    auto need = [&](VLvTarget target, int count) {
        Target* there = find(target);
        if (!there) there = &targets.emplace_back(target);
        there->totalNeed += count;
    };
    for (auto& t : page.targets) need(parse(t.name), t.count);
    IsCoinGoal = HasTarget(VLvTarget::COIN);
    auto& swap = page.specialSwapTarget;
    if (!swap.specialElement1.empty() && !swap.specialElement2.empty()) {
        need(VLvTarget::SPECIAL_SWAP, swap.count);
        for (auto* name : {&swap.specialElement1, &swap.specialElement2}) swapSepcialTarget.push_back(parse(*name));
    }
    subAreaIndex = 0;
    InitAreaNeed(map);
}

bool VEraseGoal::NextArea(const VEraseMap& map) {
    if (++subAreaIndex > mapData_->subAreas.Count()) return false;
    InitAreaNeed(map);
    return true;
}

int VEraseGoal::CountIn(const VEraseMap& map, const VMapArea& area, VLvTarget target) {
    switch (target) {
        case VLvTarget::SPREAD_SAND: return map.CountCellWithSpreadSandInMapArea(area);
        case VLvTarget::BEAR: return map.CountBearInMapArea(area);
        case VLvTarget::JAM: return map.CountCellWithoutJamInMap(area);
        default: return map.CountTargetInMapArea(area, target);
    }
}

// Each sub-area adds what stands in it; the last one asks for all that is left. What the board goes on producing can be
// met anywhere.
void VEraseGoal::InitAreaNeed(const VEraseMap& map) {
    bool isLast = subAreaIndex == mapData_->subAreas.Count();
    for (Target& t : targets) {
        bool isProduced =
            VTargetHelper::IsUnlimitedTarget(t.target) || t.target == VLvTarget::COLLECTION ||
            (t.target == VLvTarget::PAW && map.creator.IsDropElement(VElementName::PAW)) ||
            (t.target == VLvTarget::BUBBLE && map.HaveElement(VElementName::BUBBLE_MACHINE, subAreaIndex));
        if (isLast || isProduced)
            t.areaNeed = t.totalNeed;
        else
            t.areaNeed += CountIn(map, map.mapSubAreas[static_cast<size_t>(subAreaIndex)], t.target);
    }
}

void VEraseGoal::IncreaseTargetNeed(VLvTarget target, int count) {
    if (Target* t = find(target)) {
        t->areaNeed += count;
        t->totalNeed += count;
    }
}

// ---- counting ----
void VEraseGoal::IncreaseTarget(VLvTarget target, int count) {
    Target* t = find(target);
    if (t) t->current = target == VLvTarget::COIN ? t->current + count : std::min(t->current + count, t->areaNeed);
}

void VEraseGoal::CollectElement(VElementName name) {
    if (VLvTarget target = VTargetHelper::GetTarget(name); target != VLvTarget::NULL_) IncreaseTarget(target, 1);
}

void VEraseGoal::CollectElement(VElementName name, const VEraseMap& map) {
    CollectElement(name);
    if (VEraseDefine::IsSpecialElement(name)) IncreaseTarget(VLvTarget::ANY_SPECIAL, 1);
    if (name == VElementName::SPREAD_SAND_JAR1) SyncSpreadSandCount(map);
}

bool VEraseGoal::IsTargetSwap(VElementName a, VElementName b) const {
    if (swapSepcialTarget.size() < 2) return false;
    std::pair pair(VTargetHelper::GetTarget(a), VTargetHelper::GetTarget(b));
    VLvTarget one = swapSepcialTarget[0], two = swapSepcialTarget[1];
    return pair == std::pair(one, two) || pair == std::pair(two, one);
}

void VEraseGoal::SwapElement(VElementName from, VElementName to) {
    if (IsTargetSwap(from, to)) IncreaseTarget(VLvTarget::SPECIAL_SWAP, 1);
}

void VEraseGoal::GenerateElement(VElementName name, const VEraseMap& map) {
    VLvTarget target = VTargetHelper::GetTarget(name);
    if (target == VLvTarget::SPREAD_SAND) SyncSpreadSandCount(map);
    if (target == VLvTarget::JAM) IncreaseTarget(VLvTarget::JAM, 1);
}

void VEraseGoal::SyncSpreadSandCount(const VEraseMap& map) {  // it grows again, so the board tells what is left
    Target* t = debugFinished_ ? nullptr : find(VLvTarget::SPREAD_SAND);
    if (t) t->current = t->totalNeed - VEraseDefine::CountCellWithSpreadSandInMap(map);
}

void VEraseGoal::DebugFinshGoal() {
    for (Target& t : targets) t.current = t.areaNeed = t.totalNeed;
    debugFinished_ = true;
}

// ---- questions ----
bool VEraseGoal::IsTargetFinished(VLvTarget target) const {
    const Target* t = find(target);
    return !t || t->isFinished();
}

bool VEraseGoal::IsTargetAreaFinished(VLvTarget target) const {
    const Target* t = find(target);
    return !t || t->isAreaFinished();
}

bool VEraseGoal::IsUnFinishedTargetElement(VElementName name) const {
    return !IsTargetFinished(VTargetHelper::GetTarget(name));
}

int VEraseGoal::GetTargetRemainCount(VLvTarget target) const {
    const Target* t = find(target);
    return t ? t->totalLeft() : 0;
}

int VEraseGoal::totalLeftTargetsCount() const {
    int sum = 0;
    for (const Target& t : targets) sum += t.totalLeft();
    return sum;
}

std::string VEraseGoal::GetTargetLeftBiMsg() const {
    if (IsCoinGoal) return {};
    List<std::string> parts;
    for (const Target& t : targets) {
        float percent = t.totalNeed ? static_cast<float>(t.totalLeft()) * 100 / static_cast<float>(t.totalNeed) : 0;
        parts.push_back(NameOf(t.target) + "_" + std::to_string(std::clamp(static_cast<int>(percent), 0, 100)));
    }
    return Join(parts, ",");
}

std::string VEraseGoal::resultAbstract() const {
    std::string text;
    for (const Target& t : targets) text += t.abstractDesc() + ",";
    return text;
}
}  // namespace VMatch3
