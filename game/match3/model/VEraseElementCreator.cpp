/*
 * Draws the names of new elements: for the first fill, for pieces that fall in, and for jellies,
 * gift boxes and collectables. The constructor turns level data into weighted creators, a creator
 * number by position, queues of fixed drops and counts by group. InitElement and DropElement turn
 * the counts into Limits, let the position's creator roll within them and count the result at
 * once, so that the next draw sees it. Drops look up areaGenPositions, which is empty until
 * SetupAreaGenPositions has run.
 */
#include "game/match3/model/VEraseElementCreator.h"

#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseMap.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {
using Creator = VEraseElementCreator;
// The order matters: jellyProbability_ is filled by distance from JELLY_L1 and read by place in
// this array, so the three names must follow one another in the enum as they do here.
static constexpr std::array jellies{VElementName::JELLY_L1, VElementName::JELLY_L2, VElementName::JELLY_L3};
static constexpr std::array jamBags{VElementName::JAM_BAG1, VElementName::JAM_BAG2, VElementName::JAM_BAG3};

// Files are checked when they are read: here every name is known.
static VElementName parseName(const std::string& text) {
    return ParseEnum<VElementName>(text).value_or(VElementName::NULL_);
}
template <class A> static bool contains(const A& all, VElementName name) {
    return std::ranges::find(all, name) != all.end();
}

// ---- one creator ----
Creator::CreatorNormal::CreatorNormal(const VEraseMapData::CreatorData& data, int index,
                                      const VEraseMapExtraData* settings)
    : creatorType(static_cast<CreatorType>(data.creatorType)), cycleCfgCount_(data.cycleCount) {
    // The first set of changes applies to whichever creator is built; the second is looked up by
    // the creator's index, and only when the first is empty.
    Dict<VElementName, float> changedWeights;  // in place of the file's
    if (settings) {
        changedWeights = settings->defaultDropWeightModify;
        if (changedWeights.Empty()) changedWeights = settings->defaultDropWeightModify2.Get(index);
    }
    for (auto& pair : data.elements) {
        const std::string& text = pair.k;
        VElementName name = parseName(text);
        elements.push_back(name);
        // The weight starts at 0. Elements listed in dropOnlyElements get init false, which keeps
        // them out of the first fill but not out of later drops.
        Entry e{name, VElementKind::Of(name).group, 0, !data.dropOnlyElements.Contains(text)};
        // A jelly's number is a percentage and not a weight. Its entry keeps weight 0, so roll
        // passes over it and RollJelly alone can bring it.
        if (contains(jellies, name)) {
            jellyProbability_[static_cast<size_t>(name) - static_cast<size_t>(VElementName::JELLY_L1)] = pair.v;
            hasJelly = true;
        } else {
            // Weights become whole numbers: 3 in the file gives 30000, and a changed weight of 2.5
            // gives 25000. Without the scale the cast below would cut 2.5 to 2.
            e.weight = pair.v * WEIGHT_SCALE_BASE;
            if (auto changed = changedWeights.Find(name)) {
                int weight = static_cast<int>(*changed * WEIGHT_SCALE_BASE);
                Log::Info("Modify drop {0} {1}->{2}", name, e.weight, weight);
                e.weight = weight;
            }
        }
        entries_.push_back(e);
    }
    // Unknown names are left out here, as RollName hands out the cycle's entries without looking
    // at them.
    for (auto& text : data.cycleElements)
        if (auto name = ParseEnum<VElementName>(text)) cycleDropCfgList_.push_back(*name);
    allDropElements = elements;
    allDropElements.insert(allDropElements.end(), cycleDropCfgList_.begin(), cycleDropCfgList_.end());
}

// A null cycle means the position has none or cycles are paused. With three cycle elements and a
// count of 2, the first six drops come from the cycle and later ones from the weights.
bool Creator::CreatorNormal::IsCycleDrop(const CycleRuntime* cycle) const {
    return cycle && !cycleDropCfgList_.empty() && (cycleCfgCount_ < 1 || cycle->cycleRunCount < cycleCfgCount_);
}

VElementName Creator::CreatorNormal::RollName(const Limits& limits, CycleRuntime* cycle, bool& isCycle) const {
    isCycle = IsCycleDrop(cycle);
    if (!isCycle) return roll(limits, false);
    // The cycle takes the next name as it stands: neither the limits nor the excepted name has a
    // say.
    VElementName name = cycleDropCfgList_[static_cast<size_t>(cycle->cycleRunIndex)];
    // With three entries the index runs 0, 1, 2, 0, and the count rises at the third drop. isCycle
    // was settled before this step, so the last piece of the last pass still counts as a cycle
    // piece.
    if (++cycle->cycleRunIndex == cycleDropCfgList_.Count()) {
        cycle->cycleRunIndex = 0;
        ++cycle->cycleRunCount;
    }
    return name;
}

VElementName Creator::CreatorNormal::roll(const Limits& limits, bool init) const {
    auto isUsable = [&](const Entry& entry) { return entry.weight > 0 && (entry.init || !init); };
    auto isForced = [&](const Entry& entry) { return isUsable(entry) && entry.group == limits.mustDrop; };
    // A group is forced only if this creator has a usable entry of it; otherwise the draw goes on
    // by the ordinary rules. While forcing, the excluded groups and the excepted name are ignored.
    const bool isForcing = limits.mustDrop != VElementGroup::NULL_ && std::ranges::any_of(entries_, isForced);
    auto mayCome = [&](const Entry& entry) {
        if (isForcing) return isForced(entry);
        return isUsable(entry) && entry.name != limits.except && !limits.excluded[static_cast<size_t>(entry.group)];
    };
    // All creators share this buffer, so it must be emptied before each draw, and two draws must
    // not run at the same time.
    static std::vector<int> weights;  // kept, as bots draw thousands of pieces a second
    weights.clear();
    bool hasAny = false;
    for (const Entry& entry : entries_) {
        // Barred entries stay in as 0 to keep the places the same as in entries_: with {20000, 0,
        // 10000}, index 2 is still the third entry.
        weights.push_back(mayCome(entry) ? entry.weight : 0);
        hasAny |= weights.back() != 0;
    }
    // With nothing left to choose from there is no weight to draw by, so one of three colours
    // comes, whatever the limits say about its group.
    if (hasAny) return entries_[VEraseRandom::IndexByWeight(weights)].name;
    constexpr std::array otherwise{VElementName::NORMAL_E, VElementName::NORMAL_D, VElementName::NORMAL_A};
    return VEraseRandom::RandomElement(otherwise);
}

// With must, one level is drawn by weight and the result is a jelly for certain. Otherwise the
// levels are tried in order, each with its own draw, so a later one gets a turn only when the
// earlier ones fail. A chance of 50 wins 51 draws of 101; a second level with 50 then comes about
// once in four. The test for more than 0 is needed because a draw of 0 would let a chance of 0
// win.
VElementName Creator::CreatorNormal::RollJelly(bool must) const {
    if (!hasJelly) return VElementName::NULL_;
    if (must) return VEraseRandom::RandomElementByWeight(jellies, {jellyProbability_.begin(), jellyProbability_.end()});
    // From 0 to 100 there are 101 draws: levels are balanced with a chance that is a little higher than it says.
    for (size_t i = 0; i < jellies.size(); ++i)
        if (int chance = jellyProbability_[i]; chance > 0 && chance >= VEraseRandom::Range(0, 100)) return jellies[i];
    return VElementName::NULL_;
}

// Weight 0 switches an entry off for roll, Drops, DropColor and GetElements. The lists elements
// and allDropElements keep the name, and so does the cycle.
void Creator::CreatorNormal::ClearElementWeight(std::span<const VElementName> names) {
    for (Entry& e : entries_)
        if (contains(names, e.name)) e.weight = 0;
}

bool Creator::CreatorNormal::DropColor(int color) const {
    return std::ranges::any_of(entries_, [&](const Entry& e) {
        return e.weight > 0 && e.group == VElementGroup::NORMAL && VElementKind::Of(e.name).color == color;
    });
}

bool Creator::CreatorNormal::Drops(VElementName name) const {
    return std::ranges::any_of(entries_, [&](const Entry& e) { return e.weight > 0 && e.name == name; });
}

List<VElementName> Creator::CreatorNormal::GetElements() const {
    List<VElementName> all;
    for (const Entry& e : entries_)
        if (e.weight > 0) all.push_back(e.name);
    return all;
}

// ---- collectables ----
Creator::CreatorCollection::CreatorCollection(const VEraseMapData::CollectionTarget& target)
    : min(target.min), total(target.total), isEnable(target.isTarget) {
    for (auto& text : target.elements) elements.push_back(parseName(text));
}

// All items are equally likely. The draw does not raise droped: the caller has to report what it
// places through AddDrops, or needDrop stays true past the total.
VElementName Creator::CreatorCollection::RollName() const { return VEraseRandom::RandomElement(elements); }

// ---- the page's creator ----
Creator::VEraseElementCreator(const VEraseMapData& data, const VEraseMapExtraData* settings)
    : collectionCreator(data.collectionTarget),
      collectionGenPositions(data.collectionTarget.genPos),
      jamBagCountLimit(data.jamBagCountLimit) {
    // Creators keep their place from the file, since genPositions and the difficulty variant refer
    // to them by index. Only those of type Default can be replaced by the variant.
    for (int i = 0; i < data.creators.Count(); ++i) {
        const VEraseMapData::CreatorData* from = &data.creators[static_cast<size_t>(i)];
        auto* variant = settings && from->creatorType == static_cast<int>(CreatorType::Default)
                            ? settings->difficultyCfg.get()
                            : nullptr;
        if (variant && variant->creators.Has(i)) from = &variant->creators[static_cast<size_t>(i)];
        creators.emplace_back(*from, i, settings);
    }
    // There has to be at least one creator, because creatorAt falls back to number 0.
    if (creators.empty()) creators.emplace_back();
    if (data.magicBoxCreator)
        magicBoxCreator.emplace(*data.magicBoxCreator, VEraseMapExtraData::MagicBoxIndex, settings);

    for (auto& p : data.genPositions)
        if (VCoordinate co{p.x, p.y}; !genPositions.Has(co)) {
            // The first entry for a position wins. The second line creates its cycle state, so two
            // positions with the same creator go through the cycle independently.
            genPositions[co] = p.creator;
            cycleRuntimes_[co];
        }

    // One queue for each column of the board: columns missing from the data stay empty, and
    // surplus ones are dropped.
    prePlacedElements.resize(static_cast<size_t>(data.width));
    for (size_t x = 0; x < std::min(prePlacedElements.size(), data.prePlacedElement.size()); ++x) {
        auto& list = data.prePlacedElement[x];
        for (int i = 0; i < list.elements.Count(); ++i)
            prePlacedElements[x].push_back(
                {parseName(list.elements[static_cast<size_t>(i)]),
                 list.elementParams.Has(i) ? list.elementParams[static_cast<size_t>(i)] : ""});
    }
    for (auto& d : data.dropElementCountConfig) {
        VElementGroup group = ParseEnum<VElementGroup>(d.elementGroupName).value_or(VElementGroup::NULL_);
        // The first entry for a group counts. NULL_ must stay out, as in mustDrop it means that
        // nothing is forced.
        if (group != VElementGroup::NULL_ && !countOf(group))
            dropCountConfigs.push_back({group, d.total, d.max, d.min});
    }
}

Creator::CreatorNormal& Creator::creatorAt(int index, bool noSpecial) {
    // An index out of range gives creator 0. With noSpecial a Special creator is also replaced by
    // number 0, which is returned whatever its own type.
    size_t i = index >= 0 && index < static_cast<int>(creators.size()) ? static_cast<size_t>(index) : 0;
    return creators[noSpecial && creators[i].creatorType == CreatorType::Special ? 0 : i];
}

const Creator::CreatorNormal& Creator::CreatorOf(VCoordinate position) const {
    return const_cast<Creator*>(this)->creatorAt(genPositions.Get(position), false);
}

// ---- counts ----
Creator::ElementDropCountInfo* Creator::countOf(VElementGroup group) {
    auto i = std::ranges::find(dropCountConfigs, group, &ElementDropCountInfo::elementGroupName);
    return i == dropCountConfigs.end() ? nullptr : &*i;
}

// Both counters skip cycle pieces of a group with a total, so CountEraseElement takes off nothing
// that was not added here. With only a maximum or a floor, cycle pieces do count. Erasing lowers
// current but not total, which is why a total is used up for good.
void Creator::CountDropElement(VElementName name, bool isCycle, bool sameGroup) {
    auto* c = countOf(VElementKind::Of(name).group);
    if (!c || (c->cfgTotal > 0 && isCycle)) return;
    ++c->current;
    if (!sameGroup) ++c->total;
}

void Creator::CountEraseElement(VElementName name, bool isCycle) {
    auto* c = countOf(VElementKind::Of(name).group);
    if (c && !(c->cfgTotal > 0 && isCycle)) c->current = std::max(0, c->current - 1);
}

Creator::Limits Creator::limits(bool init) const {
    Limits limits;
    for (const ElementDropCountInfo& count : dropCountConfigs) {
        // Pieces that were tried and taken back have raised the total of a group that isn't there.
        if (init && count.current < 1) continue;
        // Exclusion is tested first, so a group that has used up its total is not forced. With min
        // 3 and max 5, a count of 2 forces the group, 5 bars it and 0 does neither. If several
        // groups are under their floor, the first in the configuration wins.
        if (count.excluded())
            limits.excluded[static_cast<size_t>(count.elementGroupName)] = true;
        else if (limits.mustDrop == VElementGroup::NULL_ && count.underFloor())
            limits.mustDrop = count.elementGroupName;
    }
    return limits;
}

// ---- new elements ----
VElementName Creator::InitElement(VCoordinate co, bool onlyNormal) {
    Limits limits = this->limits(true);
    // This replaces a group that the counts would force. If the creator has no usable normal
    // entry, roll chooses among the others.
    if (onlyNormal) limits.mustDrop = VElementGroup::NORMAL;
    const VElementName name = creatorAt(genPositions.Get(co), true).RollNameInit(limits);
    CountDropElement(name, false, false);
    return name;
}

// A fixed piece from the column's queue comes first, then the creator's cycle, then its weights.
// creator stays null for a fixed piece, which tells the caller that no creator was involved.
VElementName Creator::DropElement(VEraseMap& board, VCoordinate position, bool inBonus, CreatorNormal*& creator,
                                  bool& isCycle) {
    creator = nullptr;
    isCycle = false;
    auto& queue = prePlacedElements[static_cast<size_t>(position.x)];
    if (!queue.empty() && IsFirstGenPosition(position)) {
        auto [name, param] = std::move(queue.front());
        // The entry leaves the queue before its name is tested, so one that turns out not to be
        // fixed is used up and the creator below decides.
        queue.pop_front();
        if (name == VElementName::LIMIT_RANDOM_NORMAL) name = board.LimitParaToNormal.Get(param);
        if (VEraseDefine::IsFixedElement(name)) {
            CountDropElement(name, false, false);
            return name;
        }
    }
    // This has to come before the roll: with a limit of 1, the bag drawn now brings the limit to 0
    // in CheckJamBag, and the next drop clears the weights here.
    if (jamBagCountLimit == 0) ClearJamBagWeights();
    creator = &creatorAt(areaGenPositions.Get(position), inBonus);
    Limits limits = this->limits(false);
    limits.except = GetExceptElement(board, position);
    const VElementName name = creator->RollName(limits, cycleAt(position), isCycle);
    CountDropElement(name, isCycle, false);
    return CheckJamBag(name);
}

// The name of a run below the position that a new piece would lengthen to five.
VElementName Creator::GetExceptElement(const VEraseMap& board, VCoordinate position) const {
    constexpr int longest = 4;
    VElementName name = VElementName::NULL_;
    int run = 0;
    VCoordinate co = position;
    VDirection direction = board.GetCellDirection(co, true);
    // The path follows the cells' directions and may bend. Cells without a piece are passed over,
    // while a frozen cell or another name ends the run: A, A, A, A gives A, but A, A, A, B gives
    // NULL_. The step count stops a path that runs in a circle.
    for (int steps = board.width * board.height; direction != VDirection::NONE && steps > 0; --steps) {
        co = co + direction;
        const VEraseCell* cell = board.GetCell(co);
        if (cell && cell->isFrozen) break;
        if (const VEraseElement* piece = cell ? cell->Get(VElementLayer::OBJECT) : nullptr) {
            const bool endsRun = run > 0 && piece->name != name;
            if (piece->forzen || !piece->canMatch || endsRun) break;
            name = piece->name;
            if (++run == longest) return name;
        }
        const VDirection next = board.GetCellDirection(co, true);
        // Two cells that point at each other would send the walk back over pieces it has counted.
        if (next == VEraseDefine::GetOppositeDirection(direction)) break;
        direction = next;
    }
    return VElementName::NULL_;
}

VElementName Creator::RollJelly(VCoordinate co) {
    const auto* c = countOf(VElementGroup::JELLY);
    if (c && c->excluded()) return VElementName::NULL_;
    // Below the floor the jelly is forced. Without a count for the group there is neither a bar
    // nor a floor, and the chances alone decide.
    VElementName name = creatorAt(areaGenPositions.Get(co), false).RollJelly(c && c->underFloor());
    if (name != VElementName::NULL_) CountDropElement(name, false, false);
    return name;
}

VElementName Creator::GiftBoxDrop() {
    if (jamBagCountLimit == 0) ClearJamBagWeights();
    bool isCycle;
    // Gift boxes draw without limits or a cycle and leave the group counts alone, but a jam bag
    // from them still uses up jamBagCountLimit. Without a magic box creator, an empty one gives
    // one of the three colours.
    return CheckJamBag((magicBoxCreator ? *magicBoxCreator : CreatorNormal()).RollName({}, nullptr, isCycle));
}

// Draws by weight alone and changes no count, cycle or jam bag limit.
VElementName Creator::SimpleRoll(VCoordinate co) {
    bool isCycle;
    return creatorAt(areaGenPositions.Get(co), false).RollName({}, nullptr, isCycle);
}

void Creator::ClearJamBagWeights() {  // gift boxes may still have some
    for (auto& c : creators) c.ClearElementWeight(jamBags);
}

VElementName Creator::CheckJamBag(VElementName name) {
    // A limit of -1 stays as it is, and 0 does not fall to -1, which would lift the limit.
    if (contains(jamBags, name) && jamBagCountLimit > 0) --jamBagCountLimit;
    return name;
}

// ---- positions ----
// None are in force while the board is first filled, and then those of the whole board, whichever area is played.
void Creator::SetupAreaGenPositions(const VMapArea&) { areaGenPositions = genPositions; }
bool Creator::IsFirstGenPosition(VCoordinate co) const {
    return std::ranges::none_of(genPositions, [&](auto& p) { return p.first.x == co.x && p.first.y > co.y; });
}

// Asks in the order DropElement works in, but takes nothing from the queue and does not move the
// cycle.
bool Creator::IsPreplacedCoord(VCoordinate co, bool inBonus) {
    if (!prePlacedElements[static_cast<size_t>(co.x)].empty() && IsFirstGenPosition(co)) return true;
    return creatorAt(areaGenPositions.Get(co), inBonus).IsCycleDrop(cycleAt(co));
}

List<const Creator::CreatorNormal*> Creator::ActiveCreators() const {
    // The set keeps a creator that serves several positions from appearing twice. The pointers
    // lead into creators and hold only until that vector grows.
    Set<const CreatorNormal*> all;
    for (auto& p : genPositions) all.Add(&CreatorOf(p.first));
    return {all.begin(), all.end()};
}

// Compares addresses, so the argument must be an item of creators itself; a copy is not found.
bool Creator::HaveCreator(const CreatorNormal& creator) const { return ActiveCreators().Contains(&creator); }
List<VElementName> Creator::GetCreatorItemAllTypes(bool& hasSpecial) const {
    Set<VElementName> all;
    hasSpecial = false;
    auto add = [&](const CreatorNormal& c) {
        // Names with weight 0 are included, and so are those of the cycle. The magic box adds its
        // names below but has no effect on hasSpecial.
        for (VElementName name : c.allDropElements) all.Add(name);
    };
    for (auto* c : ActiveCreators()) {
        add(*c);
        hasSpecial |= c->creatorType == CreatorType::Special;
    }
    if (magicBoxCreator) add(*magicBoxCreator);
    return {all.begin(), all.end()};
}

bool Creator::IsDropElement(VElementName name) const {
    // Looks at the file's list, so jellies and elements with weight 0 count, while those that only
    // the cycle brings do not.
    return std::ranges::any_of(ActiveCreators(), [&](auto* c) { return c->elements.Contains(name); });
}

bool Creator::HasJelly() const { return std::ranges::any_of(creators, &CreatorNormal::hasJelly); }
}  // namespace VMatch3
