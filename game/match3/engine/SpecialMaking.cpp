// How matches, boosters and rays make specials, and how jam and sand come under pieces.
#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3::VMsgUtil {

int MatchOrder(const VEraseElement& e, const VEraseMsg& m, const VEraseMap& map) {
    int count = m.elements.Count(), place = m.elements.IndexOf(e.coordinate), rows = 0;
    for (VCoordinate co : m.elements) rows += co.y;
    bool isUpright = m.elements[0].x == m.elements[1].x, isLow = 2 * (rows / count) <= map.height;
    return isUpright && isLow ? count - 1 - place : place;  // a low column from its far end
}

// What is made does not react to the waves that came into being with it.
static VEraseMsgResponse::Made ignoring(const VEraseMsg& m, uint32_t another = 0) {
    return [begin = m.ignore_begin, end = m.ignore_end, another](VEraseElement& made) {
        for (uint32_t group = begin; group <= end; ++group) made.HandleMsg(group);
        made.HandleMsg(another);
    };
}

// ---- matches ----
static const char* GenScore(VElementName special) {
    switch (special) {
        case VElementName::BOMB: return "genBomb";
        case VElementName::COLOR_ERASE: return "genMagic";
        case VElementName::SQUARE_ERASE: return "genSquare";
        default: return "genStripe";
    }
}

template <VElementName Special>
static void GenByPattern(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    const VEraseMap& map = flow.eraseMap();
    const VSegmentConfig& cfg = VEraseConfig::segConfig();
    int order = MatchOrder(e, m, map);
    bool isManual = e.GetCommonValue(VEraseElement::MATCHING_STATE) == static_cast<int>(MatchingState::Manual);
    r.BlockCell(e.coordinate, isManual ? cfg.Combie_Special_Block_Seg : cfg.Combie_Special_Block_Seg_When_Drop);
    if (e.coordinate != m.center) {
        r.Erase(e).Animate(flow.prefinedAnim().CombieToSpecial(e, m.center, order));
        return;
    }
    uint32_t pawWave = 0;
    if (e.group == VElementGroup::PAW) {
        bool hasJam = std::ranges::any_of(m.elements, [&](VCoordinate co) {
            const VEraseElement* ground = map.GetElement(co, VElementLayer::SAND);
            return ground && ground->group == VElementGroup::JAM;
        });
        pawWave = DoPawErase(e, flow, r, m.origin_group_id, true, hasJam);
    }
    r.Erase(e).Animate(flow.prefinedAnim().CombieErase(e, order));
    r.Gen(e.coordinate, Special, 0, {}, &EraseAnimSink::CombieTurn, ignoring(m, pawWave));
    r.GenSpecial(Special).AddScore(GenScore(Special));
}

void GenLineH(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    GenByPattern<VElementName::LINE_H>(e, m, flow, r);
}

void GenLineV(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    GenByPattern<VElementName::LINE_V>(e, m, flow, r);
}

void GenBomb(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    GenByPattern<VElementName::BOMB>(e, m, flow, r);
}

void GenColorErase(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    GenByPattern<VElementName::COLOR_ERASE>(e, m, flow, r);
}

void GenSquareErase(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    GenByPattern<VElementName::SQUARE_ERASE>(e, m, flow, r);
}

// ---- under a piece ----
void GenJam(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    const VEraseMap& map = flow.eraseMap();
    const VEraseElement* object = map.GetElement(e.coordinate, VElementLayer::OBJECT);
    bool isButton = object && object->group == VElementGroup::BUTTON_CHAIN;
    if (!isButton && !map.GetElement(e.coordinate, VElementLayer::SAND))
        r.Gen(e.coordinate, VElementName::JAM, 0, {}, &EraseAnimSink::GenJam);
}

void GenSpreadSand(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    if (!flow.eraseMap().GetElement(e.coordinate, VElementLayer::SAND))
        r.Gen(e.coordinate, VElementName::SPREAD_SAND, 0, {}, &EraseAnimSink::GenSpreadSand, ignoring(m));
}

// ---- pieces that turn ----
void GenBombWithoutScore(VEraseElement& e, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse& r) {
    r.Modify(e, VElementName::BOMB, 0, &EraseAnimSink::ModifyBooster);
}

void TurnSpecial(VEraseElement& e, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse& r) {
    auto config = VTableManager::GetGameConfigByID(1);
    constexpr std::array names{VElementName::LINE_H, VElementName::LINE_V, VElementName::BOMB};
    VElementName name = VEraseRandom::RandomElementByWeight(
        names, {config->M3ResStepLineH, config->M3ResStepLineV, config->M3ResStepBomb});
    r.Modify(e, name, 0, &EraseAnimSink::BonusModeTurnSpecial).AddScore("bonus_time");
}

static void magicTurn(VEraseElement& e, VElementName name, VEraseMsgResponse& r) {
    r.Modify(e, name, 0, &EraseAnimSink::MagicTurnElement, [](VEraseElement& made) { made.isMagicTurn = true; });
}

void MagicTurnLineErase(VEraseElement& e, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse& r) {
    const bool isRow = VEraseRandom::Range(0, 2) > 0;  // two of three are rows
    magicTurn(e, isRow ? VElementName::LINE_H : VElementName::LINE_V, r);
}

void MagicTurnBombErase(VEraseElement& e, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse& r) {
    magicTurn(e, VElementName::BOMB, r);
}

void MagicTurnSquareErase(VEraseElement& e, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse& r) {
    magicTurn(e, VElementName::SQUARE_ERASE, r);
}
}  // namespace VMatch3::VMsgUtil
