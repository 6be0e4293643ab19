#include "game/match3/game/VEraseGoal.h"

#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
using T = VLvTarget;
using N = VElementName;
using Target = VLevelTargetData;

static T parse(const std::string& name) {
    return ParseEnum<T>(name).value_or(T::NULL_);
}  // files are checked when read

std::string Target::abstractDesc() const { return NameOf(target) + ":" + std::to_string(totalLeft()); }

const Target* VEraseGoal::find(T target) const {
    auto i = std::ranges::find(targets, target, &Target::target);
    return i == targets.end() ? nullptr : &*i;
}

// ---- what is needed ----
void VEraseGoal::Load(const VEraseMapData& page, const VEraseMap& map) {
    mapData_ = &page;
    targets.clear();
    IsCoinGoal = debugFinished_ = false;
    auto need = [&](T target, int count) {
        Target* there = find(target);
        if (!there) there = &targets.emplace_back(target);
        there->totalNeed += count;
    };
    for (auto& t : page.targets) need(parse(t.name), t.count);
    IsCoinGoal = HasTarget(T::COIN);
    auto& swap = page.specialSwapTarget;
    if (!swap.specialElement1.empty() && !swap.specialElement2.empty()) {
        need(T::SPECIAL_SWAP, swap.count);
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

static int countIn(const VEraseMap& map, const VMapArea& area, T target) {
    switch (target) {
        case T::SPREAD_SAND: return map.CountCellWithSpreadSandInMapArea(area);
        case T::BEAR: return map.CountBearInMapArea(area);
        case T::JAM: return map.CountCellWithoutJamInMap(area);
        default: return map.CountTargetInMapArea(area, target);
    }
}
// Each sub-area adds what stands in it; the last one asks for all that is left. What the board goes on producing can be
// met anywhere.
void VEraseGoal::InitAreaNeed(const VEraseMap& map) {
    bool isLast = subAreaIndex == mapData_->subAreas.Count();
    for (Target& t : targets) {
        bool isProduced = VTargetHelper::IsUnlimitedTarget(t.target) || t.target == T::COLLECTION ||
                          (t.target == T::PAW && map.creator.IsDropElement(N::PAW)) ||
                          (t.target == T::BUBBLE && map.HaveElement(N::BUBBLE_MACHINE, subAreaIndex));
        if (isLast || isProduced)
            t.areaNeed = t.totalNeed;
        else
            t.areaNeed += countIn(map, map.mapSubAreas[static_cast<size_t>(subAreaIndex)], t.target);
    }
}
void VEraseGoal::IncreaseTargetNeed(T target, int count) {
    if (Target* t = find(target)) t->areaNeed += count, t->totalNeed += count;
}

// ---- counting ----
void VEraseGoal::IncreaseTarget(T target, int count) {
    Target* t = find(target);
    if (t) t->current = target == T::COIN ? t->current + count : std::min(t->current + count, t->areaNeed);
}
void VEraseGoal::CollectElement(N name) {
    if (T target = VTargetHelper::GetTarget(name); target != T::NULL_) IncreaseTarget(target, 1);
}
void VEraseGoal::CollectElement(N name, const VEraseMap& map) {
    CollectElement(name);
    if (VEraseDefine::IsSpecialElement(name)) IncreaseTarget(T::ANY_SPECIAL, 1);
    if (name == N::SPREAD_SAND_JAR1) SyncSpreadSandCount(map);
}
bool VEraseGoal::IsTargetSwap(N a, N b) const {
    if (swapSepcialTarget.size() < 2) return false;
    std::pair pair(VTargetHelper::GetTarget(a), VTargetHelper::GetTarget(b));
    T one = swapSepcialTarget[0], two = swapSepcialTarget[1];
    return pair == std::pair(one, two) || pair == std::pair(two, one);
}
void VEraseGoal::SwapElement(N from, N to) {
    if (IsTargetSwap(from, to)) IncreaseTarget(T::SPECIAL_SWAP, 1);
}
void VEraseGoal::GenerateElement(N name, const VEraseMap& map) {
    T target = VTargetHelper::GetTarget(name);
    if (target == T::SPREAD_SAND) SyncSpreadSandCount(map);
    if (target == T::JAM) IncreaseTarget(T::JAM, 1);
}
void VEraseGoal::SyncSpreadSandCount(const VEraseMap& map) {  // it grows again, so the board tells what is left
    Target* t = debugFinished_ ? nullptr : find(T::SPREAD_SAND);
    if (t) t->current = t->totalNeed - VEraseDefine::CountCellWithSpreadSandInMap(map);
}
void VEraseGoal::DebugFinshGoal() {
    for (Target& t : targets) t.current = t.totalNeed;
    debugFinished_ = true;
}

// ---- questions ----
bool VEraseGoal::IsTargetFinished(T target) const {
    const Target* t = find(target);
    return !t || t->isFinished();
}
bool VEraseGoal::IsTargetAreaFinished(T target) const {
    const Target* t = find(target);
    return !t || t->isAreaFinished();
}
bool VEraseGoal::IsUnFinishedTargetElement(N name) const { return !IsTargetFinished(VTargetHelper::GetTarget(name)); }
int VEraseGoal::GetTargetRemainCount(T target) const {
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
