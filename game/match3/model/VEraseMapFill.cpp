// How the object layer gets its pieces, and how they are shuffled when no move is left.
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternUtil.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {

// ---- the fill ----
static std::pair<VElementName, int> GetMaxPair(const Dict<VElementName, int>& counts) {  // the first of equal ones
    std::pair most{VElementName::NULL_, 0};
    for (auto& [name, count] : counts)
        if (count > most.second) most = {name, count};
    return most;
}

struct VEraseMap::Fill {
    VEraseMap& map;
    List<VElementName> names;
    const List<std::string>& params;
    std::vector<char> forks = {};  // marks of pieces that carry one; none while the event is closed

    bool carriesFork(VCoordinate co) const { return !forks.empty() && forks[map.fileIndex(co)]; }
    std::string param(VCoordinate co) const {
        if (carriesFork(co)) return VEraseDefine::bakeCakeForkElePara;
        return params.empty() ? "" : params[map.fileIndex(co)];
    }

    // Each kind of limited random pieces becomes one colour, no two the same while others have weight.
    void limitedRandom(const VEraseMapData& data) {
        if (!data.LimitRandomNormalConfig.empty())
            for (int kind : data.LimitRandomNormalUsed) chooseColor(kind, data.LimitRandomNormalConfig);
        for (size_t i = 0; i < names.size(); ++i)
            if (names[i] == VElementName::LIMIT_RANDOM_NORMAL)
                names[i] = map.LimitParaToNormal.Get(params.empty() ? "" : params[i], VElementName::RANDOM);
    }
    void chooseColor(int kind, const List<int>& weightsByColorAndKind) {
        constexpr std::array<size_t, 6> colors{0, 1, 2, 3, 4, 5};
        const size_t column = static_cast<size_t>(kind - 1);
        std::vector<int> weights;
        for (size_t color : colors)
            weights.push_back(isColorTaken[color] ? 0 : weightsByColorAndKind[color * colors.size() + column]);
        const size_t color = VEraseRandom::RandomElementByWeight(colors, weights);
        isColorTaken[color] = true;
        map.LimitParaToNormal[std::to_string(kind)] = VEraseDefine::normalElementNames[color];
    }
    std::array<bool, 6> isColorTaken = {};

    void markForks() {
        if (!map.extraData || !map.extraData->isBakeCakeOpen || !map.IsMainPage) return;
        forks.resize(names.size());
        List<size_t> free;
        for (VCoordinate co : map.mapSubAreas[0].Columns()) {
            if (!map.IsInBox(co)) continue;
            const size_t i = map.fileIndex(co);
            if (names[i] == VElementName::RANDOM || VEraseDefine::IsNormalElement(names[i])) free.push_back(i);
        }
        for (int left = std::min(free.Count(), map.mostForks()); left > 0; --left)
            forks[free.Take(static_cast<size_t>(VEraseRandom::Range(0, free.Count() - 1)))] = true;
    }

    void placeFixed() {
        for (VCoordinate co : map.Area().Columns()) {
            const VElementName named = names[map.fileIndex(co)];
            if (carriesFork(co)) ++map.bakeCakeImgNum;
            if (named == VElementName::AIR) map.airCells.push_back(co);
            if (!VEraseDefine::HasCell(named)) {
                map.RemoveCell(co);
                continue;
            }
            const VElementName variant = map.GetConfigElementName(co);
            const VElementName name = VEraseDefine::IsFixedElement(variant) ? variant : named;
            if (VEraseDefine::IsFixedElement(name))
                map.CreateFixedElement(co, name, param(co), VElementLayer::OBJECT, VCellShape::CENTER);
        }
    }

    bool isRandom(VCoordinate co) const {
        if (map.GetElement(co, VElementLayer::OBJECT)) return false;  // areas may overlap
        const VElementName variant = map.GetConfigElementName(co);
        return variant == VElementName::RANDOM ||
               (names[map.fileIndex(co)] == VElementName::RANDOM && !VEraseDefine::IsFixedElement(variant));
    }
    bool isCovered(VCoordinate co) const {
        constexpr std::array noCovers{VElementLayer::SAND, VElementLayer::OBJECT, VElementLayer::BUBBLE,
                                      VElementLayer::SPIDER_NET};  // a bear is one, though it lies below
        return map.GetTopElement(co, noCovers);
    }

    // What is in an area before its random pieces come, covered ones aside.
    struct Survey {
        Dict<VElementName, int> colors;
        bool hasSpecial = false;
        List<VCoordinate> freePlaces;  // covered ones too
        int uncoveredPlaces = 0;
    };
    Survey survey(const VMapArea& area) const {
        Survey found;
        for (VCoordinate co : area.Columns()) {
            if (!map.IsInside(co)) continue;
            const bool covered = isCovered(co);
            const VEraseElement* element = covered ? nullptr : map.GetElement(co, VElementLayer::OBJECT);
            if (element && VEraseDefine::IsNormalElement(element->name)) ++found.colors[element->name];
            if (element && VEraseDefine::IsSpecialElement(element->name)) found.hasSpecial = true;
            if (!isRandom(co)) continue;
            found.freePlaces.push_back(co);
            if (!covered) ++found.uncoveredPlaces;
        }
        return found;
    }

    // A colour, and how many more of it make a match possible. Special pieces serve as one of them.
    std::pair<VElementName, int> colorToComplete(const Survey& area) const {
        constexpr int needed = 3;
        auto [color, most] = GetMaxPair(area.colors);
        if (color == VElementName::NULL_) color = anyColor();
        if (color == VElementName::NULL_) return {color, 0};
        return {color, needed - area.hasSpecial - most};
    }
    VElementName anyColor() const {
        List<VElementName> colors = map.creator.creators[0].GetElements();
        std::erase_if(colors, [](VElementName name) { return !VEraseDefine::IsNormalElement(name); });
        return colors.empty() ? VElementName::NULL_ : colors[static_cast<size_t>(Random::Range(0, colors.Count()))];
    }

    // An area starts with enough pieces of one colour for a match, but without a match.
    void placeRandom(const VMapArea& area) {
        Survey found = survey(area);
        auto [color, owed] = colorToComplete(found);
        int uncoveredLeft = found.uncoveredPlaces;
        for (; !found.freePlaces.empty(); found.freePlaces.pop_back()) {
            const VCoordinate co = found.freePlaces.back();
            const std::string carried = carriesFork(co) ? VEraseDefine::bakeCakeForkElePara : "";
            const bool covered = isCovered(co);
            // The last places may still refuse one: a board without a move is shuffled afterwards.
            if (!covered && owed >= 1 && placeOwed(co, color, carried, owed > uncoveredLeft))
                --owed;
            else
                map.CreateRandomElement(co, carried, true);
            if (!covered) --uncoveredLeft;
        }
    }
    // False when the piece matches where it stands: then another one has to replace it, unless it `mustBeHere`.
    bool placeOwed(VCoordinate co, VElementName color, const std::string& carried, bool mustBeHere) {
        map.SetElement(co, map.factory.Create(color, carried), true);
        if (!mustBeHere && VPatternUtil::HasEasyPattern(map, co, false)) return false;
        map.creator.CountDropElement(color, false, false);
        return true;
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
    VEraseElement* element = factory.Create(name, param);
    SetElement(co, element, true);
    for (int tried = 0; tried < tries && element->layer == VElementLayer::OBJECT; ++tried) {
        if (!VPatternUtil::HasEasyPattern(*this, co, false)) break;
        creator.CountEraseElement(element->name, false);
        element = factory.Create(creator.InitElement(co, onlyNormal), param);
        SetElement(co, element, true);
    }
    if (element->group != VElementGroup::NORMAL) return;
    const VElementName cover = creator.RollJelly(co);
    if (cover == VElementName::NULL_) return;
    VEraseElement* jelly = factory.Create(cover);
    SetElement(co, jelly, true);
    sample(*jelly);
}

VElementName VEraseMap::GetConfigElementName(VCoordinate co) const {
    if (!extraData || !extraData->difficultyCfg) return VElementName::NULL_;
    for (auto& element : extraData->difficultyCfg->elements)
        if (element.x == co.x && element.y == co.y)
            return ParseEnum<VElementName>(element.name).value_or(VElementName::NULL_);
    return VElementName::NULL_;
}

// ---- the shuffle ----
namespace {
constexpr auto uppermost = static_cast<size_t>(VElementLayer::SPIDER_NET),
               lowest = static_cast<size_t>(VElementLayer::OBJECT);
using Content = std::array<VEraseElement*, lowest + 1>;  // of a cell, by layer

Content takeOut(VEraseCell& cell) {
    Content content{};
    for (size_t layer = uppermost; layer <= lowest; ++layer)
        if (cell.Get(static_cast<VElementLayer>(layer)))
            content[layer] = cell.Remove(static_cast<VElementLayer>(layer));
    return content;
}

// The pieces that are lifted off the board, and laid out again in another order.
class Shuffle {
public:
    Shuffle(VEraseMap& map, bool mayMatch) : map_(map), mayMatch_(mayMatch) {}

    void Lift(VEraseCell& cell) {
        const Content content = takeOut(cell);
        if (content == Content{}) return;
        cells_.push_back(&cell);
        before_.push_back(content);
        shuffled_.push_back(content);
    }
    void LiftAll() {
        for (VEraseCell* cell : cells_) takeOut(*cell);
    }
    bool LayOut() {  // false when a match is there; some are still lifted then
        VEraseRandom::ArrayShuffle(shuffled_);
        for (size_t i = 0; i < cells_.size(); ++i)
            if (!place(i)) return false;
        return true;
    }
    void PutBack() {
        for (size_t i = 0; i < cells_.size(); ++i) put(i, before_[i]);
    }

private:
    // Pieces that would match in this cell change places with those of a later one. False when they match all the same.
    bool place(size_t i) {
        constexpr int mostExchanges = 30;
        put(i, shuffled_[i]);
        if (mayMatch_) return true;
        const VCoordinate co = cells_[i]->coordinate;
        const bool isLast = i + 1 == cells_.size();
        for (int exchanges = 0; VPatternUtil::HasEasyPattern(map_, co, true); ++exchanges) {
            if (isLast || exchanges == mostExchanges) return false;
            const int later = VEraseRandom::Range(static_cast<int>(i) + 1, static_cast<int>(cells_.size()) - 1);
            std::swap(shuffled_[static_cast<size_t>(later)], shuffled_[i]);
            takeOut(*cells_[i]);
            put(i, shuffled_[i]);
        }
        return true;
    }
    void put(size_t i, const Content& content) {
        for (VEraseElement* element : content)
            if (element) map_.SetElement(cells_[i]->coordinate, element, true);
    }

    VEraseMap& map_;
    const bool mayMatch_;
    std::vector<VEraseCell*> cells_;
    std::vector<Content> before_, shuffled_;  // of each cell
};
}  // namespace

bool VEraseMap::CheckAndShuffle(bool force) {
    constexpr int rounds = 51;
    if (!force && HasPossibleMoveForShuff()) return false;
    Shuffle shuffle(*this, force && factory.isNewShuffleBooster);
    for (VCoordinate co : area_.Columns()) {
        VEraseCell* cell = GetCell(co);
        if (cell && (force ? cell->CanManualShuffle : cell->canAutoShuffle)) shuffle.Lift(*cell);
    }
    for (int round = 1; round <= rounds; ++round) {
        if (shuffle.LayOut() && HasPossibleMoveForShuff()) return true;
        shuffle.LiftAll();
    }
    Log::Warning("shuffleRound = {0}", rounds);
    shuffle.PutBack();
    return false;
}
}  // namespace VMatch3
