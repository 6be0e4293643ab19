// How matches, boosters and rays make specials, and how jam and sand come under pieces.
#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3::VMsgUtil {
using E = VEraseElement;
using R = VEraseMsgResponse;
using A = EraseAnimSink;
using N = VElementName;
using G = VElementGroup;
using L = VElementLayer;

int MatchOrder(const E& e, const VEraseMsg& m, const VEraseMap& map) {
    int count = m.elements.Count(), place = m.elements.IndexOf(e.coordinate), rows = 0;
    for (VCoordinate co : m.elements) rows += co.y;
    bool isUpright = m.elements[0].x == m.elements[1].x, isLow = 2 * (rows / count) <= map.height;
    return isUpright && isLow ? count - 1 - place : place;  // a low column from its far end
}

// What is made does not react to the waves that came into being with it.
static R::Made ignoring(const VEraseMsg& m, uint32_t another = 0) {
    return [begin = m.ignore_begin, end = m.ignore_end, another](E& made) {
        for (uint32_t group = begin; group <= end; ++group) made.HandleMsg(group);
        made.HandleMsg(another);
    };
}

// ---- matches ----
static const char* GenScore(N special) {
    switch (special) {
        case N::BOMB: return "genBomb";
        case N::COLOR_ERASE: return "genMagic";
        case N::SQUARE_ERASE: return "genSquare";
        default: return "genStripe";
    }
}
template <N Special> static void GenByPattern(E& e, const VEraseMsg& m, VEraseFlow& flow, R& r) {
    const VEraseMap& map = *flow.eraseMap;
    const VSegmentConfig& cfg = VEraseConfig::segConfig();
    int order = MatchOrder(e, m, map);
    bool isManual = e.GetCommonValue(E::MATCHING_STATE) == static_cast<int>(MatchingState::Manual);
    r.BlockCell(e.coordinate, isManual ? cfg.Combie_Special_Block_Seg : cfg.Combie_Special_Block_Seg_When_Drop);
    if (e.coordinate != m.center) {
        r.Erase(e).Animate(flow.prefinedAnim->CombieToSpecial(e, m.center, order));
        return;
    }
    uint32_t pawWave = 0;
    if (e.group == G::PAW) {
        bool hasJam = std::ranges::any_of(m.elements, [&](VCoordinate co) {
            const E* ground = map.GetElement(co, L::SAND);
            return ground && ground->group == G::JAM;
        });
        pawWave = DoPawErase(e, flow, r, m.origin_group_id, true, hasJam);
    }
    r.Erase(e).Animate(flow.prefinedAnim->CombieErase(e, order));
    r.Gen(e.coordinate, Special, 0, {}, &A::CombieTurn, ignoring(m, pawWave));
    r.GenSpecial(Special).AddScore(GenScore(Special));
}
void GenLineH(E& e, const VEraseMsg& m, VEraseFlow& flow, R& r) { GenByPattern<N::LINE_H>(e, m, flow, r); }
void GenLineV(E& e, const VEraseMsg& m, VEraseFlow& flow, R& r) { GenByPattern<N::LINE_V>(e, m, flow, r); }
void GenBomb(E& e, const VEraseMsg& m, VEraseFlow& flow, R& r) { GenByPattern<N::BOMB>(e, m, flow, r); }
void GenColorErase(E& e, const VEraseMsg& m, VEraseFlow& flow, R& r) { GenByPattern<N::COLOR_ERASE>(e, m, flow, r); }
void GenSquareErase(E& e, const VEraseMsg& m, VEraseFlow& flow, R& r) { GenByPattern<N::SQUARE_ERASE>(e, m, flow, r); }

// ---- under a piece ----
void GenJam(E& e, const VEraseMsg&, VEraseFlow& flow, R& r) {
    const VEraseMap& map = *flow.eraseMap;
    const E* object = map.GetElement(e.coordinate, L::OBJECT);
    bool isButton = object && object->group == G::BUTTON_CHAIN;
    if (!isButton && !map.GetElement(e.coordinate, L::SAND)) r.Gen(e.coordinate, N::JAM, 0, {}, &A::GenJam);
}
void GenSpreadSand(E& e, const VEraseMsg& m, VEraseFlow& flow, R& r) {
    if (!flow.eraseMap->GetElement(e.coordinate, L::SAND))
        r.Gen(e.coordinate, N::SPREAD_SAND, 0, {}, &A::GenSpreadSand, ignoring(m));
}

// ---- pieces that turn ----
void GenBombWithoutScore(E& e, const VEraseMsg&, VEraseFlow&, R& r) { r.Modify(e, N::BOMB, 0, &A::ModifyBooster); }
void TurnSpecial(E& e, const VEraseMsg&, VEraseFlow&, R& r) {
    auto config = VTableManager::GetGameConfigByID(1);
    constexpr std::array names{N::LINE_H, N::LINE_V, N::BOMB};
    N name = VEraseRandom::RandomElementByWeight(
        names, {config->M3ResStepLineH, config->M3ResStepLineV, config->M3ResStepBomb});
    r.Modify(e, name, 0, &A::BonusModeTurnSpecial).AddScore("bonus_time");
}
static void magicTurn(E& e, N name, R& r) {
    r.Modify(e, name, 0, &A::MagicTurnElement, [](E& made) { made.isMagicTurn = true; });
}
void MagicTurnLineErase(E& e, const VEraseMsg&, VEraseFlow&, R& r) {
    magicTurn(e, VEraseRandom::Range(0, 2) ? N::LINE_H : N::LINE_V, r);  // rows are twice as frequent
}
void MagicTurnBombErase(E& e, const VEraseMsg&, VEraseFlow&, R& r) { magicTurn(e, N::BOMB, r); }
void MagicTurnSquareErase(E& e, const VEraseMsg&, VEraseFlow&, R& r) { magicTurn(e, N::SQUARE_ERASE, r); }
}  // namespace VMatch3::VMsgUtil
