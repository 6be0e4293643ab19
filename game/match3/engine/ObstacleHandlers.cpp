// What pieces and obstacles do when a message hits them.
#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3::VMsgUtil {
using Cells = List<VCoordinate>;

// The levels of an element stand in a row.
static VElementName below(const VEraseElement& e) { return static_cast<VElementName>(static_cast<int>(e.name) - 1); }
static std::string splinters(int color) { return std::string("fx_wood_1_") + VEraseDefine::GetColorDesc(color); }

EraseAnims BreakColorBox(EraseAnimSink& anims, VEraseElement& e) {
    return anims.EraseWithFx(e, splinters(static_cast<VEraseColorBoxElement&>(e).woodColor), "m_wood", 0);
}

// ---- obstacles that only lose a level ----
namespace {
EraseAnims withCfg(EraseAnimSink& anims, VEraseElement& e) { return anims.EraseWithCfg(e, 0); }
EraseAnims flyAway(EraseAnimSink& anims, VEraseElement& e) { return anims.FlyTargetAndEraseWithFx(e, 0.2f); }
EraseAnims uncover(EraseAnimSink& anims, VEraseElement& cirrus) {
    VEraseElement* object = cirrus.currentCell->Get(VElementLayer::OBJECT);
    if (object && object->group == VElementGroup::ENERGY_BOMB && !anims.isEmptyAnim)
        anims.RefreshEnergyBomb(*object, false);
    return withCfg(anims, cirrus);
}

struct Levels {
    VElementGroup group;
    EraseAnims (*erase)(EraseAnimSink&, VEraseElement&);
    uint32_t VSegmentConfig::* block = nullptr;       // for how long its cell stays closed
    uint32_t VSegmentConfig::* hold = nullptr;        // for how long what it covered is held
    VEraseMsgResponse::ModifyElement down = nullptr;  // how the loss of a level looks
};
constexpr auto fast = &VSegmentConfig::Common_Element_Erase_Seg, slow = &VSegmentConfig::Normal_Element_Erase_Seg;
constexpr Levels plain{VElementGroup::NULL_, withCfg, fast};
constexpr Levels obstacles[] = {
    // those that differ from the plain one
    {VElementGroup::BUBBLE, withCfg},
    {VElementGroup::SPIDER_NET, withCfg},
    {VElementGroup::GLASS, withCfg},
    {VElementGroup::SPREAD_SAND, [](EraseAnimSink& a, VEraseElement& e) { return a.SpreadSandErase(e); }},
    {VElementGroup::SAND, [](EraseAnimSink& a, VEraseElement& e) { return a.SandErase(e); }, nullptr, nullptr,
     &EraseAnimSink::SandLevelDown},
    {VElementGroup::CIRRUS, uncover, slow},
    {VElementGroup::JELLY, withCfg, slow},
    {VElementGroup::TIRE, withCfg, slow},
    {VElementGroup::HANOI, withCfg, slow},
    {VElementGroup::STATUE, flyAway, fast},
    {VElementGroup::JEWELRY_BOX, flyAway, fast},
    {VElementGroup::DIAMOND, [](EraseAnimSink& a, VEraseElement& e) { return a.NormalErase(e, 0, false, 1); },
     &VSegmentConfig::DIAMOND_ERASE_MIN_BLOCK_SEG},
    {VElementGroup::ICE, withCfg, fast, &VSegmentConfig::Common_Element_Hold_Seg},
    {VElementGroup::WOOD, withCfg, fast, &VSegmentConfig::Common_Element_Hold_Seg},
    {VElementGroup::COLOR_BOX, BreakColorBox, fast, nullptr, &EraseAnimSink::ModifyColorBox},
};
const Levels& levelsOf(VElementGroup group) {
    auto i = std::ranges::find(obstacles, group, &Levels::group);
    return i == std::end(obstacles) ? plain : *i;
}
}  // namespace

void Obstacle(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    const Levels& levels = levelsOf(e.group);
    if (e.level() > 1) {
        r.Modify(e, below(e), 0, levels.down);
        return;
    }
    r.Erase(e).Animate(levels.erase(flow.prefinedAnim(), e));
    if (levels.block) r.BlockCell(e.coordinate, VEraseConfig::segConfig().*levels.block);
    if (levels.hold) r.HoldElement(e.coordinate, VEraseConfig::segConfig().*levels.hold);
}

// Open shells leave all together, by a rule of the board.
void Shell(VEraseElement& e, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse& r) {
    if (e.level() > 1)
        r.Modify(e, below(e)).BlockCell(e.coordinate, VEraseConfig::segConfig().SHELL_ERASE_MIN_BLOCK_SEG);
}

// ---- pieces ----
void Normal(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    constexpr float gap = 0.015f;  // the pieces of a match go one after the other
    bool isThree = m.name == PatternName::THREE && m.elements.size() == 3;
    float delay = isThree ? gap * static_cast<float>(MatchOrder(e, m, flow.eraseMap())) : 0;
    bool isBlast = m.msg == MSG_BOMB_ERASE;
    auto look = isBlast ? &EraseAnimSink::BombNomralErase : &EraseAnimSink::NormalErase;
    r.Erase(e).AddScore("normal");
    r.Animate((flow.prefinedAnim().*look)(e, delay, m.name != PatternName::NONE, flow.comboEraseRound()));
    r.BlockCell(e.coordinate, isBlast ? VEraseConfig::segConfig().BOMB_NORMAL_ERASE_TIME
                                      : VEraseConfig::segConfig().Normal_Element_Erase_Seg);
}

static void popAway(VEraseElement& e, VEraseMsgResponse& r, const EraseAnims& anims) {
    r.Erase(e)
        .Animate(anims)
        .BlockCell(e.coordinate, VEraseConfig::segConfig().Common_Element_Erase_Seg)
        .AddScore("normal");
}

void Balloon(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    popAway(e, r, withCfg(flow.prefinedAnim(), e));
}

void Coin(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    popAway(e, r, flow.prefinedAnim().CoinErase(e, flow.isInBonusMode()));
}

// ---- collectables that stay ----
void BreadMachine(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    r.Target(VElementName::BREAD).Animate(flow.prefinedAnim().BreadCollect(e));
}

void MouseHole(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    auto& hole = static_cast<VEraseMouseHoleElement&>(e);
    if (hole.holeState != VEraseMouseHoleElement::HoleState::MOUSE) return;
    if (!flow.IsForecasting()) hole.SetHoleState(VEraseMouseHoleElement::HoleState::WAIT);
    r.Target(VElementName::MOUSE).Animate(flow.prefinedAnim().MouseCollect(e));
}

void Phone(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    auto& phone = static_cast<VErasePhoneElement&>(e);
    if (phone.state != VErasePhoneElement::PhoneState::Enable) return;
    r.Erase(e)
        .BlockCell(e.coordinate, VEraseConfig::segConfig().Common_Element_Erase_Seg)
        .Animate(flow.prefinedAnim().PhoneCollect(e));
    if (!flow.IsForecasting()) flow.AddErasedPhoneLine(phone.phoneIndex);
}

// ---- counters ----
// A hit counts at once, as the next one of the same tick must see it. A forecast only notes it.
template <class F>
static void countHit(VEraseElement& e, bool isLast, VEraseFlow& flow, VEraseMsgResponse& r, F count) {
    if (isLast) r.Erase(e);
    if (flow.IsForecasting()) {
        if (!isLast) e.SetCommonValue(VEraseElement::ERASE_COUNT, e.GetCommonValue(VEraseElement::ERASE_COUNT) + 1);
        return;
    }
    count();
    for (VCoordinate co : e.GetCoordinates())
        if (VEraseCell* cell = flow.eraseMap().GetCell(co)) cell->UpdateState();
}

void Dish(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    int& count = static_cast<VEraseDishElement&>(e).dishCount;
    countHit(e, count <= 1, flow, r, [&] { --count; });
    r.Target(VElementName::PLANT).Animate(flow.prefinedAnim().DishErase(e, 0));
}

void RainBowCake(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    int cake = e.GetCommonValue(VEraseElement::COLOR), place = 1;  // a digit for each piece
    auto piece = [&] { return cake / place % 10; };
    while (place <= cake && (m.color < 1 ? piece() == 0 : piece() != m.color)) place *= 10;
    int color = piece(), left = cake - color * place;
    countHit(e, left == 0, flow, r, [&] { e.SetCommonValue(VEraseElement::COLOR, left); });
    r.Target(VElementName::TOWEL).Animate(flow.prefinedAnim().RainBowErase(e, color, left == 0));
}

// ---- what flies to other cells ----
static Cells introCells(VEraseFlow& flow, const char* key) {  // a tutorial chooses where the first ones land
    return flow.IsForecasting() ? Cells() : flow.runtime().GetAndFinishIntroCell(key);
}

static uint32_t flightTicks(const VEraseFlow& flow, VCoordinate from, VCoordinate to, uint32_t ticksPerCell) {
    constexpr uint32_t shortest = 35, longest = 50;
    if (flow.prefinedAnim().isEmptyAnim) return 0;
    const double ticks = std::ceil(std::hypot(to.x - from.x, to.y - from.y) * ticksPerCell);
    return std::clamp(static_cast<uint32_t>(ticks), shortest, longest);
}

static bool CanGenerateBubble(const VEraseMap& map, VCoordinate co) {
    return map.GetElement(co, VElementLayer::OBJECT);
}

void BubbleMachine(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    int left = e.GetCommonValue(VEraseElement::LEVEL);
    bool isFull = left <= 1;
    if (!flow.IsForecasting())
        e.SetCommonValue(VEraseElement::LEVEL, isFull ? VElementKind::Of(e.name).cfg->Level : left - 1);
    Cells cells;
    if (isFull) {
        cells = introCells(flow, "bubble_machine");
        if (cells.empty()) cells = VMapPickeUtil::GenBubble(flow.eraseMap());
        if (cells.empty()) return;
    }
    auto own = e.GetCoordinates();
    const Cells from(own.begin(), own.end());
    List<VEraseElement*> targets;
    List<float> delays;
    for (size_t i = 0; i < cells.size(); ++i) {
        delays.push_back(VSegmentConfig::SecondsOf(
            flightTicks(flow, from[i % from.size()], cells[i], VEraseConfig::segConfig().Bubble_Fly_Seg)));
        targets.push_back(flow.eraseMap().GetElement(cells[i], VElementLayer::OBJECT));
        r.Gen(cells[i], VElementName::BUBBLE, delays[i], CanGenerateBubble);
    }
    r.Animate(flow.prefinedAnim().BubbleMachineErase(e, targets, delays));
}

// The last hit opens a box: its content flies onto a piece, or stays when it finds none.
namespace {
struct Box {
    const char* introKey;
    VCoordinate (*pick)(const VEraseMap&, VCoordinate, const Cells&);
    EraseAnims (EraseAnimSink::*fly)(VEraseElement&, VCoordinate, VElementName, unsigned);
    VEraseMsgResponse::ModifyElement land;
    bool blocksEmpty;  // also when nothing stands where the content lands
};
constexpr Box generator{"collection_gen", VMapPickeUtil::CollectionGen, &EraseAnimSink::CollectionGen,
                        &EraseAnimSink::ModifyDirectly, false};
constexpr Box gift{"giftbox", VMapPickeUtil::GiftBoxDrop, &EraseAnimSink::GiftBox, nullptr, true};

template <class Roll> void open(const Box& box, VEraseElement& e, VEraseFlow& flow, VEraseMsgResponse& r, Roll roll,
                                VEraseMsgResponse::Made callback = {}) {
    Cells intro = introCells(flow, box.introKey);
    VCoordinate target =
        intro.empty() ? box.pick(flow.eraseMap(), e.coordinate, r.GetUnstableCoodinats()) : intro.front();
    VElementName content = roll();
    if (target == VCoordinate::invalid) {
        r.Modify(e, content);
        return;
    }
    uint32_t ticks = flightTicks(flow, e.coordinate, target, VEraseConfig::segConfig().Collection_Fly_Seg);
    float delay = std::max(0.0f, VSegmentConfig::SecondsOf(ticks) - 0.05f);
    r.Erase(e).BlockCell(e.coordinate, VEraseConfig::segConfig().Collection_Min_Block_Seg);
    r.Animate((flow.prefinedAnim().*box.fly)(e, target, content, ticks));
    VEraseElement* there = flow.eraseMap().GetElement(target, VElementKind::Of(content).layer);
    if (there || box.blocksEmpty) r.BlockCell(target, ticks + VEraseConfig::segConfig().Collection_Replace_Block);
    if (there)
        r.Modify(*there, content, delay, box.land, std::move(callback));
    else
        r.Gen(target, content, delay, {}, {}, std::move(callback));
}
}  // namespace
void CollectionGen(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    if (e.level() > 1) {
        r.Modify(e, below(e));
        return;
    }
    int kind = (static_cast<int>(e.name) - static_cast<int>(VElementName::COLLECTION1_GEN1)) / 2;  // of two levels each
    open(generator, e, flow, r,
         [&] { return static_cast<VElementName>(static_cast<int>(VElementName::COLLECTION1) + kind); });
}

void GiftBox(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    if (e.level() > 1) {
        r.Modify(e, below(e));
        return;
    }
    auto roll = [&] {
        VEraseElementCreator& creator = flow.eraseMap().creator;
        int jamBags = creator.jamBagCountLimit;
        VElementName name = creator.GiftBoxDrop();
        if (flow.IsForecasting()) creator.jamBagCountLimit = jamBags;
        return name;
    };
    // The wave that opened the box must not hit what was in it.
    open(gift, e, flow, r, roll, [group = m.group_id](VEraseElement& made) { made.HandleMsg(group); });
}

void SpreadSandJar(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    if (e.level() > 1) {
        r.Modify(e, below(e));
        return;
    }
    MsgPtr sand = VPatternHelper::EraseSpreadSandJar(flow.eraseMap(), e.coordinate, m.group_id);
    r.Erase(e).Pattern(sand).Animate(
        flow.prefinedAnim().SpreadSandJarErase(e, {sand->elements.begin(), sand->elements.end()}));
}

// ---- linked obstacles ----
void Button_Chain(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    using Button = VEraseButtonChainElement;
    if (e.level() <= 1) return Button_Chain_Trigger(e, m, flow, r);
    r.Modify(e, below(e), 0, &EraseAnimSink::ButtonLevelDown,
             [&old = static_cast<Button&>(e)](VEraseElement& made) { static_cast<Button&>(made).Init(old); });
}

void Button_Chain_Trigger(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    r.Pattern(VPatternHelper::TriggerButtonChain(flow.eraseMap(), e));
    r.Erase(e).BlockCell(e.coordinate, VEraseConfig::segConfig().Button_Chain_Animation_Waite_Seg);
    r.Animate(flow.prefinedAnim().ButtonTriggerAni(e, 0));
    r.Animate(flow.prefinedAnim().ButtonChainTriggerFlyTarget(e, 0.5f));
}

void RopeHead(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    if (m.color >= 1 && m.color == static_cast<VEraseRopeElement&>(e).ropeColor) RopeHeadWithoutColor(e, m, flow, r);
}

void RopeHeadWithoutColor(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    using Rope = VEraseRopeElement;
    auto& head = static_cast<Rope&>(e);
    if (e.level() > 1) {
        r.Modify(e, below(e), 0, &EraseAnimSink::ModifyRopeHead,
                 [&head](VEraseElement& made) { static_cast<Rope&>(made).Init(head); });
        return;
    }
    Rope::Ropes& all = *head.ropeList;
    const Rope::Ropes before = all, cut = head.GetRopeWithHead();
    for (auto& rope : cut) std::erase_if(all, [&](auto& other) { return other.ropeIndex == rope.ropeIndex; });
    for (auto& piece : VMapPickeUtil::GetEraseRope(flow.eraseMap(), cut)) {
        bool isLastOfCrossing = piece.animationType == 0;
        bool goes = piece.isHead || (!piece.e->InRope() && isLastOfCrossing);
        if (goes) r.Erase(*piece.e).BlockCell(piece.e->coordinate, VEraseConfig::segConfig().Common_Element_Erase_Seg);
        float delay = VEraseConfig::segConfig().Rope_Delay_One_Cell * static_cast<float>(piece.ropeCellIndex);
        r.Animate(flow.prefinedAnim().RopeErase(*piece.e, piece.ropeIndex, goes, delay));
    }
    if (flow.IsForecasting()) all = before;
}

void PackingBoxBorder(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    // The wave that takes the last border must not reach the centre through it.
    if (VEraseElement* center = VMapPickeUtil::GetPackingBoxCenter(flow.eraseMap(), e.coordinate))
        center->HandleMsg(m.group_id);
    r.Erase(e).BlockCell(e.coordinate, VEraseConfig::segConfig().Common_Element_Erase_Seg);
    r.Animate(flow.prefinedAnim().ErasePackingBorder(e, splinters(static_cast<VErasePackingBoxBorder&>(e).cellColor),
                                                     "m_wood"));
}

void PackingBoxCenter(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    using Center = VErasePackingBoxCenter;
    if (e.level() > 1) {
        auto keepBorder = [&old = static_cast<Center&>(e)](VEraseElement& made) {
            static_cast<Center&>(made).hasBorder = old.hasBorder;
        };
        r.Modify(e, below(e), 0, &EraseAnimSink::ModifyPackingBoxCenter, keepBorder);
        return;
    }
    const VEraseMap& map = flow.eraseMap();
    auto blast = VPatternHelper::EraseThreeLine(map, e.coordinate, m.origin_group_id);
    r.Erase(e).BlockCell(e.coordinate, VEraseConfig::segConfig().Common_Element_Erase_Seg).Pattern(blast.messages);
    r.Pattern(VPatternHelper::CreateJamThreeLine(map, e.coordinate, VPatternHelper::HasJamsInElements({&e})));
    r.Animate(flow.prefinedAnim().ErasePackingCenter(e));
    r.Animate(flow.prefinedAnim().ThreeLineErase(e, nullptr,
                                                 VMapPickeUtil::GetThreeLineEdges(map, blast.cells, e.coordinate),
                                                 "FX_cake_baozha1", VEraseDefine::fx_dj_dingshi));
}
}  // namespace VMatch3::VMsgUtil
