#include "game/match3/engine/VPatternUtil.h"

#include "game/match3/engine/VSwapOverUtil.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3::VPatternUtil {

namespace {
constexpr size_t most = 4;
struct PatternSet {
    PatternName name;
    std::array<VCoordinate, most> offsets;  // from the anchor, which is not listed
    size_t count;
    bool checkExtension;  // further lines of three belong to the match
    auto begin() const { return offsets.begin(); }
    auto end() const { return offsets.begin() + count; }
};
constexpr PatternSet _patterns[] = {
    {PatternName::FIVE_ONE_LINE, {{{0, -2}, {0, -1}, {0, 1}, {0, 2}}}, 4, true},
    {PatternName::FIVE_ONE_LINE, {{{-2, 0}, {-1, 0}, {1, 0}, {2, 0}}}, 4, true},
    {PatternName::L_STYLE, {{{-2, 0}, {-1, 0}, {0, -1}, {0, -2}}}, 4, true},
    {PatternName::L_STYLE, {{{1, 0}, {2, 0}, {0, 1}, {0, 2}}}, 4, true},
    {PatternName::L_STYLE, {{{1, 0}, {2, 0}, {0, -1}, {0, -2}}}, 4, true},
    {PatternName::L_STYLE, {{{-2, 0}, {-1, 0}, {0, 1}, {0, 2}}}, 4, true},
    {PatternName::T_STYLE, {{{-1, 0}, {1, 0}, {0, -1}, {0, -2}}}, 4, true},
    {PatternName::T_STYLE, {{{1, 0}, {2, 0}, {0, 1}, {0, -1}}}, 4, true},
    {PatternName::T_STYLE, {{{0, 1}, {0, 2}, {-1, 0}, {1, 0}}}, 4, true},
    {PatternName::T_STYLE, {{{-2, 0}, {-1, 0}, {0, 1}, {0, -1}}}, 4, true},
    {PatternName::CROSS_STYLE, {{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}}, 4, true},
    {PatternName::FOUR_ONE_LINE_V, {{{0, -2}, {0, -1}, {0, 1}}}, 3, true},
    {PatternName::FOUR_ONE_LINE_H, {{{-1, 0}, {1, 0}, {2, 0}}}, 3, true},
    {PatternName::SQUARE, {{{1, 0}, {0, 1}, {1, 1}}}, 3, true},
    {PatternName::THREE, {{{1, 0}, {2, 0}}}, 2, false},
    {PatternName::THREE, {{{0, 1}, {0, 2}}}, 2, false},
};
constexpr PatternSet _easyPatterns[] = {
    {PatternName::THREE, {{{0, 1}, {0, 2}}}, 2, false},
    {PatternName::THREE, {{{0, -1}, {0, 1}}}, 2, false},
    {PatternName::THREE, {{{0, -1}, {0, -2}}}, 2, false},
    {PatternName::THREE, {{{1, 0}, {2, 0}}}, 2, false},
    {PatternName::THREE, {{{-1, 0}, {1, 0}}}, 2, false},
    {PatternName::THREE, {{{-1, 0}, {-2, 0}}}, 2, false},
    {PatternName::SQUARE, {{{1, 0}, {0, 1}, {1, 1}}}, 3, false},
    {PatternName::SQUARE, {{{-1, 0}, {0, 1}, {-1, 1}}}, 3, false},
    {PatternName::SQUARE, {{{0, -1}, {1, -1}, {1, 0}}}, 3, false},
    {PatternName::SQUARE, {{{-1, 0}, {-1, -1}, {0, -1}}}, 3, false},
};
constexpr std::span _extensionPatterns(_easyPatterns, 6);  // the lines

void IncreateTurn(const VEraseMap& map) {
    map.checkTurn = map.checkTurn == std::numeric_limits<int>::max() ? 0 : map.checkTurn + 1;
}

bool IsCheckTurnMatch(const VEraseMap& map, const VEraseElement& e) {
    return e.GetCommonValue(VEraseElement::PARTTEN_CHECK_TURN) == map.checkTurn;
}

void ApplyCheckTurnMatch(const VEraseMap& map, VEraseElement& e) {
    e.SetCommonValue(VEraseElement::PARTTEN_CHECK_TURN, map.checkTurn);
}

bool held(const VEraseElement& e) { return e.GetCommonValue(VEraseElement::FALLING) || e.IsNoRocketTargetMatching(); }

// Out of line, as few get here: `linked` sees by the key that most don't match.
[[gnu::noinline]] VEraseElement* available(const VEraseMap& map, VCoordinate co) {
    VEraseElement* e = map.IsInArea(co) ? map.GetElement(co, VElementLayer::OBJECT) : nullptr;
    return !e || !e->canMatch || IsCheckTurnMatch(map, *e) || held(*e) ? nullptr : e;
}

// The element there, when it can be linked to those with this key. 0 is also that of every frozen piece.
VEraseElement* linked(const VEraseMap& map, VCoordinate co, int key) {
    return key && map.summary.matchKeys.At(co) == key ? available(map, co) : nullptr;
}
}  // namespace

bool CanElementBeLinked(const VEraseMap& map, VCoordinate co, const VEraseElement& base) {
    return map.IsInBox(co) && linked(map, co, VEraseCell::MatchKey(base));
}

// ---- linked groups ----
Elements FindLinkedElements(VEraseMap& map, VEraseElement& e) {
    constexpr int bound = 200;
    constexpr size_t usual = 8;
    Elements group;
    // A matched piece at which a rocket aims may join a group, but none begins with it.
    if (IsCheckTurnMatch(map, e) || e.GetCommonValue(VEraseElement::MATCHING) ||
        e.GetCommonValue(VEraseElement::FALLING))
        return group;
    const int key = VEraseCell::MatchKey(e);
    std::vector<VCoordinate> open;
    VCoordinate from = e.coordinate;
    for (int i = 0; i < bound; ++i) {
        for (VDirection d : VEraseDefine::ALL_DIRS)
            for (VCoordinate co = from + d; VEraseElement* next = linked(map, co, key); co = co + d) {
                ApplyCheckTurnMatch(map, *next);
                if (group.empty()) {
                    group.reserve(usual);
                    open.reserve(usual);
                }
                group.push_back(next);
                open.push_back(co);
            }
        if (open.empty()) break;
        from = open.back();
        open.pop_back();
    }
    if (group.size() < 3) group.clear();
    return group;
}

List<Elements> FindLinkedElements(VEraseMap& map, const Elements& elements) {
    IncreateTurn(map);
    List<Elements> groups;
    for (VEraseElement* e : elements)
        if (Elements group = FindLinkedElements(map, *e); !group.empty()) groups.push_back(std::move(group));
    return groups;
}

// ---- shapes ----
static VCoordinate centerOf(const VEraseElement& anchor, List<VEraseElement*> members) {
    auto uncovered = [](const VEraseElement* e) {
        return e->currentCell && e->currentCell->GetTopElementExceptBubble(VElementLayer::BEAR) == e;
    };
    VEraseElement* operated = nullptr;
    for (VEraseElement* e : members)
        if (e->GetCommonValue(VEraseElement::OPERATED) == 1) operated = e;
    if (operated && uncovered(operated)) return operated->coordinate;
    if (uncovered(&anchor)) return anchor.coordinate;
    VEraseRandom::ArrayShuffle(members);
    auto last = std::find_if(members.rbegin(), members.rend(), uncovered);
    return last != members.rend() ? (*last)->coordinate : operated ? operated->coordinate : anchor.coordinate;
}

// The match grows along every further line of three that passes through one of its cells.
static void extend(const VEraseMap& map, int key, List<VEraseElement*>& members) {
    std::vector<VEraseElement*> open;
    auto look = [&](VEraseElement* from) {
        for (auto& line : _extensionPatterns) {
            VEraseElement* a = linked(map, from->coordinate + line.offsets[0], key);
            VEraseElement* b = a ? linked(map, from->coordinate + line.offsets[1], key) : nullptr;
            if (!b) continue;
            for (VEraseElement* e : {a, b})
                if (!members.Contains(e) && std::ranges::find(open, e) == open.end()) open.push_back(e);
        }
    };
    for (size_t i = 0, first = members.size(); i < first; ++i) look(members[i]);
    while (!open.empty()) {
        VEraseElement* e = open.back();
        open.pop_back();
        members.push_back(e);
        look(e);
    }
}

static std::optional<VErasePattern> MatchPattern(const VEraseMap& map, VEraseElement& anchor, const PatternSet& set) {
    if (IsCheckTurnMatch(map, anchor)) return std::nullopt;
    const int key = VEraseCell::MatchKey(anchor);
    std::array<VEraseElement*, most + 1> shape{&anchor};
    for (size_t i = 0; i < set.count; ++i)
        if (!(shape[i + 1] = linked(map, anchor.coordinate + set.offsets[i], key))) return std::nullopt;
    List<VEraseElement*> members(shape.begin(), shape.begin() + set.count + 1);
    if (set.checkExtension) extend(map, key, members);
    VErasePattern p{set.name, {}, {}};
    p.elements.reserve(members.size());
    for (VEraseElement* e : members) {
        p.elements.push_back(e->coordinate);
        ApplyCheckTurnMatch(map, *e);
    }
    p.center = centerOf(anchor, std::move(members));
    return p;
}

// Larger shapes come first, and take their elements away from the smaller ones.
static List<VErasePattern> patternsOf(VEraseMap& map, const List<Elements>& groups) {
    List<VErasePattern> found;
    for (const Elements& group : groups) {
        IncreateTurn(map);
        for (const PatternSet& set : _patterns) {
            if (group.size() <= set.count) continue;
            for (VEraseElement* e : group)
                if (auto p = MatchPattern(map, *e, set)) found.push_back(std::move(*p));
        }
    }
    return found;
}

List<VErasePattern> FindErasePatterns(VEraseMap& map, const Elements& elements) {
    return patternsOf(map, FindLinkedElements(map, elements));
}

// ---- the simple shapes ----
namespace {
// What can match on the board or in its current area.
class Visible {
public:
    Visible(const VEraseMap& map, bool inArea) : keys(&map.summary.matchKeys) {
        if (!map.hasDecorationArea() && !(inArea && map.isBigMap())) return;
        masked_ = {map.width, map.height};
        for (VCoordinate co : inArea ? map.currentSubArea().Columns() : map.Area().Columns())
            if (map.IsInside(co)) masked_.At(co) = keys->At(co);
        keys = &masked_;
    }
    Visible(const Visible&) = delete;
    const MatchKeys* keys;

private:
    MatchKeys masked_;
};

// Whether three in a line or a square of this key pass through a place, whatever stands there itself.
bool completes(const int* at, int stride, int key) {
    const bool left = at[-1] == key, right = at[1] == key, above = at[stride] == key, below = at[-stride] == key;
    if ((left && right) || (above && below)) return true;
    if ((left && at[-2] == key) || (right && at[2] == key)) return true;
    if ((above && at[2 * stride] == key) || (below && at[-2 * stride] == key)) return true;
    return (above && ((left && at[stride - 1] == key) || (right && at[stride + 1] == key))) ||
           (below && ((left && at[-stride - 1] == key) || (right && at[-stride + 1] == key)));
}
}  // namespace

std::optional<VErasePattern> FindEasyPattern(const VEraseMap& map, VCoordinate co, bool considerSubArea) {
    if (!HasEasyPattern(map, co, considerSubArea)) return std::nullopt;
    Visible visible(map, considerSubArea);
    int key = map.summary.matchKeys.At(co);
    for (const PatternSet& set : _easyPatterns) {
        if (!std::all_of(set.begin(), set.end(), [&](VCoordinate o) { return visible.keys->At(co + o) == key; }))
            continue;
        VErasePattern p{set.name, {co}, {}};
        for (VCoordinate offset : set) p.elements.push_back(co + offset);
        return p;
    }
    return std::nullopt;
}

bool HasEasyPattern(const VEraseMap& map, VCoordinate co, bool considerSubArea) {
    if (!map.IsInside(co)) return false;
    int key = map.summary.matchKeys.At(co);
    Visible visible(map, considerSubArea);
    return key && completes(&visible.keys->At(co), visible.keys->stride, key);
}

MoveFinder::MoveFinder(const VEraseMap& map) : map_(map), keys_(*Visible(map, true).keys) {}
bool MoveFinder::WouldMatch(VCoordinate piece, VCoordinate there) {
    int& place = keys_.At(piece);
    const int key = place;
    if (!key || key == keys_.At(there)) return false;
    place = 0;  // it leaves
    const bool does = completes(&keys_.At(there), keys_.stride, key);
    place = key;
    return does;
}

bool MoveFinder::IsMove(VCoordinate from, VCoordinate to) {
    const VEraseCell *one = map_.GetAreaCell(from), *other = map_.GetAreaCell(to);
    if (!one || !other) return false;
    auto group = [](const VEraseCell* cell) { return cell->GetOrEmpty(VElementLayer::OBJECT)->group; };
    const bool isUseful =
        WouldMatch(from, to) || WouldMatch(to, from) || VSwapOverUtil::HasAction(group(one), group(other));
    return isUseful && map_.CanSwap(from, to);
}

// Of the pieces that stand in one of the smallest shapes: in most ticks there are none.
static List<int> keysThatMatch(const VEraseMap& map) {
    List<int> keys;
    Visible visible(map, true);
    const int s = visible.keys->stride;
    const VMapArea& area = map.currentSubArea();  // it may reach beyond its page
    const int left = std::max(area.leftBottom.x, 0), bottom = std::max(area.leftBottom.y, 0);
    const int endX = std::min(area.rightTop.x, map.width), endY = std::min(area.rightTop.y, map.height);
    for (int y = bottom; y < endY; ++y) {
        const int* at = &visible.keys->At({left, y});
        for (int x = left; x < endX; ++x, ++at) {
            const int key = *at;
            if ((at[1] != key && at[s] != key) || !key) continue;
            const bool right = at[1] == key, up = at[s] == key;
            auto isFree = [&](auto... steps) {  // not while they fall, or are matched already
                return (... && !held(*map.GetElement(VCoordinate{x, y} + steps, VElementLayer::OBJECT)));
            };
            constexpr VCoordinate here{}, r{1, 0}, u{0, 1};
            const bool matches = (right && at[2] == key && isFree(here, r, r * 2)) ||
                                 (up && at[2 * s] == key && isFree(here, u, u * 2)) ||
                                 (right && up && at[s + 1] == key && isFree(here, r, u, r + u));
            if (matches && !keys.Contains(key)) keys.push_back(key);
        }
    }
    return keys;
}

List<VErasePattern> FindErasePatterns(VEraseMap& map) {
    const List<int> keys = keysThatMatch(map);
    if (keys.empty()) return {};
    Elements candidates;
    for (VCoordinate co : map.currentSubArea().Columns())
        if (VEraseElement* e = map.GetElement(co, VElementLayer::OBJECT); e && keys.Contains(VEraseCell::MatchKey(*e)))
            candidates.push_back(e);
    return FindErasePatterns(map, candidates);
}

std::optional<VErasePattern> FindOneErasePattern(VEraseMap& map, const Elements& elements) {
    List<VErasePattern> all = FindErasePatterns(map, elements);
    auto best = std::ranges::min_element(all, {}, &VErasePattern::name);  // the first of equal ones
    return best == all.end() ? std::nullopt : std::optional(std::move(*best));
}

// ---- line of sight ----
bool isExploreBlocked(VCoordinate center, VCoordinate point, const VEraseMap& map) {
    VCoordinate d = point - center;
    VCoordinate side{d.x < 0 ? -1 : 1, d.y < 0 ? -1 : 1};
    auto blocks = [&](int x, int y) {  // counted towards the point
        const VEraseCell* cell = map.GetCell({center.x + x * side.x, center.y + y * side.y});
        return cell && cell->exploreBlock;
    };
    int x = std::abs(d.x), y = std::abs(d.y);
    if (x == 0 || y == 0) {
        for (int i = 1; i < x + y; ++i)
            if (blocks(x ? i : 0, y ? i : 0)) return true;
        return false;
    }
    switch (x * 10 + y) {  // a digit for each distance
        case 11: return blocks(0, 1) && blocks(1, 0);
        case 12: return blocks(0, 1) || blocks(1, 1);
        case 21: return blocks(1, 0) || blocks(1, 1);
        case 22: return (blocks(1, 0) && blocks(0, 1)) || blocks(1, 1) || (blocks(2, 1) && blocks(1, 2));
        case 13: return blocks(0, 1) || blocks(1, 2) || (blocks(1, 1) && blocks(0, 2));
        case 31: return blocks(1, 0) || blocks(2, 1) || (blocks(1, 1) && blocks(2, 0));
        default: return false;
    }
}
}  // namespace VMatch3::VPatternUtil
