// How the object layer gets its pieces, and how they are shuffled when no move is left.
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternUtil.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {

// ---- the fill ----
static std::pair<VElementName, int> GetMaxPair(const Dict<VElementName, int>& counts) {
    std::pair best{VElementName::NULL_, -1};
    for (auto& c : counts)
        if (c.second > best.second) best = c;
    return best;
}

struct VEraseMap::Fill {
    VEraseMap& map;
    List<VElementName> names;
    const List<std::string>& params;
    std::vector<char> forks = {};  // marks of pieces that carry one; none while the event is closed

    std::string param(VCoordinate co) const {
        size_t i = map.fileIndex(co);
        if (!forks.empty() && forks[i]) return VEraseDefine::bakeCakeForkElePara;
        return params.empty() ? "" : params[i];
    }

    // Each kind of limited random pieces becomes one colour, no two the same while others have weight.
    void limitedRandom(const VEraseMapData& data) {
        std::array<bool, 6> chosen{};
        constexpr std::array<size_t, 6> colors{0, 1, 2, 3, 4, 5};
        for (int kind : data.LimitRandomNormalUsed) {
            if (data.LimitRandomNormalConfig.empty()) break;
            std::vector<int> weights;
            for (size_t c : colors)
                weights.push_back(chosen[c] ? 0 : data.LimitRandomNormalConfig[c * 6 + static_cast<size_t>(kind - 1)]);
            size_t color = VEraseRandom::RandomElementByWeight(colors, weights);
            chosen[color] = true;
            map.LimitParaToNormal[std::to_string(kind)] = VEraseDefine::normalElementNames[color];
        }
        for (size_t i = 0; i < names.size(); ++i)
            if (names[i] == VElementName::LIMIT_RANDOM_NORMAL)
                names[i] = map.LimitParaToNormal.Get(params.empty() ? "" : params[i], VElementName::RANDOM);
    }

    void markForks() {
        if (!map.extraData || !map.extraData->isBakeCakeOpen || !map.IsMainPage) return;
        forks.resize(names.size());
        List<size_t> free;
        for (VCoordinate co : map.mapSubAreas[0].Columns())
            if (size_t i = map.fileIndex(co);
                map.IsInBox(co) && (names[i] == VElementName::RANDOM || VEraseDefine::IsNormalElement(names[i])))
                free.push_back(i);
        for (int n = std::min(free.Count(), map.mostForks()); n > 0; --n)
            forks[free.Take(static_cast<size_t>(VEraseRandom::Range(0, free.Count() - 1)))] = true;
    }

    void placeFixed() {
        for (VCoordinate co : map.Area().Columns()) {
            size_t i = map.fileIndex(co);
            if (!forks.empty() && forks[i]) ++map.bakeCakeImgNum;
            if (names[i] == VElementName::AIR) map.airCells.push_back(co);
            if (!VEraseDefine::HasCell(names[i])) {
                map.RemoveCell(co);
                continue;
            }
            VElementName variant = map.GetConfigElementName(co);
            VElementName name = VEraseDefine::IsFixedElement(variant) ? variant : names[i];
            if (VEraseDefine::IsFixedElement(name))
                map.CreateFixedElement(co, name, param(co), VElementLayer::OBJECT, VCellShape::CENTER);
        }
    }

    bool isRandom(VCoordinate co) const {
        if (map.GetElement(co, VElementLayer::OBJECT)) return false;  // areas may overlap
        VElementName variant = map.GetConfigElementName(co);
        return variant == VElementName::RANDOM ||
               (names[map.fileIndex(co)] == VElementName::RANDOM && !VEraseDefine::IsFixedElement(variant));
    }
    bool isCovered(VCoordinate co) const {
        constexpr std::array below{VElementLayer::SAND, VElementLayer::OBJECT, VElementLayer::BUBBLE,
                                   VElementLayer::SPIDER_NET};
        return map.GetTopElement(co, below);
    }
    VElementName anyColor() const {
        List<VElementName> colors = map.creator.creators[0].GetElements();
        std::erase_if(colors, [](VElementName n) { return !VEraseDefine::IsNormalElement(n); });
        return colors.empty() ? VElementName::NULL_ : colors[static_cast<size_t>(Random::Range(0, colors.Count()))];
    }

    // An area starts with enough pieces of one colour for a match, but without a match.
    void placeRandom(const VMapArea& area) {
        Dict<VElementName, int> counts;
        int special = 0, uncovered = 0;
        List<VCoordinate> candidates;
        for (VCoordinate co : area.Columns()) {
            if (!map.IsInside(co)) continue;
            bool covered = isCovered(co);
            if (const VEraseElement* e = map.GetElement(co, VElementLayer::OBJECT); e && !covered) {
                if (VEraseDefine::IsNormalElement(e->name)) ++counts[e->name];
                if (VEraseDefine::IsSpecialElement(e->name)) special = 1;
            }
            if (isRandom(co)) {
                candidates.push_back(co);
                uncovered += !covered;
            }
        }
        auto [main, there] = GetMaxPair(counts);
        if (main == VElementName::NULL_) {
            main = anyColor();
            there = 0;
        }
        int owed = main == VElementName::NULL_ ? 0 : 3 - special - there;
        for (; !candidates.empty(); candidates.pop_back()) {
            VCoordinate co = candidates.back();
            std::string carried = !forks.empty() && forks[map.fileIndex(co)] ? VEraseDefine::bakeCakeForkElePara : "";
            if (isCovered(co)) {
                map.CreateRandomElement(co, carried, true);
                continue;
            }
            if (owed >= 1) {
                map.SetElement(co, map.factory.Create(main, carried), true);
                if (owed - 1 >= uncovered || !VPatternUtil::HasEasyPattern(map, co, false)) {
                    map.creator.CountDropElement(main, false, false);
                    --owed;
                    --uncovered;
                    continue;
                }
            }
            map.CreateRandomElement(co, carried, true);
            --uncovered;
        }
    }
};

void VEraseMap::createObjectLayer(const VEraseMapData& data, const VEraseMapData::LayerData& layer) {
    Fill fill{*this, layer.GetElements(), layer.eleParams};
    fill.limitedRandom(data);
    fill.markForks();
    fill.placeFixed();
    for (auto& area : mapSubAreas) fill.placeRandom(area);
}

void VEraseMap::CreateRandomElement(VCoordinate co, std::string param, bool onlyNormal) {
    constexpr int tries = 20;
    VElementName name = creator.InitElement(co, onlyNormal);
    if (param.empty()) param = GetElementParam(name);
    VEraseElement* e = factory.Create(name, param);
    SetElement(co, e, true);
    for (int i = 0; i < tries && e->layer == VElementLayer::OBJECT && VPatternUtil::HasEasyPattern(*this, co, false);
         ++i) {
        creator.CountEraseElement(e->name, false);
        SetElement(co, e = factory.Create(creator.InitElement(co, onlyNormal), param), true);
    }
    if (e->group != VElementGroup::NORMAL) return;
    if (VElementName cover = creator.RollJelly(co); cover != VElementName::NULL_) {
        VEraseElement* jelly = factory.Create(cover);
        SetElement(co, jelly, true);
        sample(*jelly);
    }
}

VElementName VEraseMap::GetConfigElementName(VCoordinate co) const {
    if (!extraData || !extraData->difficultyCfg) return VElementName::NULL_;
    for (auto& e : extraData->difficultyCfg->elements)
        if (e.x == co.x && e.y == co.y) return ParseEnum<VElementName>(e.name).value_or(VElementName::NULL_);
    return VElementName::NULL_;
}

// ---- the shuffle ----
namespace {
constexpr auto first = static_cast<size_t>(VElementLayer::SPIDER_NET),
               last = static_cast<size_t>(VElementLayer::OBJECT);
using Content = std::array<VEraseElement*, last + 1>;

Content takeOut(VEraseCell& cell) {
    Content content{};
    for (size_t l = first; l <= last; ++l)
        if (cell.Get(static_cast<VElementLayer>(l))) content[l] = cell.Remove(static_cast<VElementLayer>(l));
    return content;
}
void put(VEraseMap& map, VCoordinate co, const Content& content) {
    for (VEraseElement* e : content)
        if (e) map.SetElement(co, e, true);
}
}  // namespace

bool VEraseMap::CheckAndShuffle(bool force) {
    constexpr int rounds = 51, exchanges = 30;
    if (!force && HasPossibleMoveForShuff()) return false;
    bool newBooster = force && factory.isNewShuffleBooster;

    std::vector<VEraseCell*> cells;
    std::vector<Content> contents;
    for (VCoordinate co : area_.Columns()) {
        VEraseCell* cell = GetCell(co);
        if (!cell || !(force ? cell->CanManualShuffle : cell->canAutoShuffle)) continue;
        Content content = takeOut(*cell);
        if (content == Content{}) continue;
        cells.push_back(cell);
        contents.push_back(content);
    }

    auto arrays = contents;
    auto place = [&](size_t k) {  // false when a match is there that no exchange could avoid
        VCoordinate co = cells[k]->coordinate;
        put(*this, co, arrays[k]);
        if (newBooster) return true;
        for (int i = 0; VPatternUtil::HasEasyPattern(*this, co, true); ++i) {
            if (i == exchanges || k + 1 == cells.size()) return false;
            auto other = VEraseRandom::Range(static_cast<int>(k) + 1, static_cast<int>(cells.size()) - 1);
            std::swap(arrays[static_cast<size_t>(other)], arrays[k]);
            takeOut(*cells[k]);
            put(*this, co, arrays[k]);
        }
        return true;
    };
    for (int round = 1; round <= rounds; ++round) {
        VEraseRandom::ArrayShuffle(arrays);
        size_t k = 0;
        while (k < cells.size() && place(k)) ++k;
        if (k == cells.size() && HasPossibleMoveForShuff()) return true;
        for (VEraseCell* cell : cells) takeOut(*cell);
    }
    Log::Warning("shuffleRound = {0}", rounds);
    for (size_t k = 0; k < cells.size(); ++k) put(*this, cells[k]->coordinate, contents[k]);
    return false;
}
}  // namespace VMatch3
