#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3::VTargetHelper {

namespace {
struct Source {  // what it brings pieces of
    VLvTarget holds = VLvTarget::NULL_, makes = VLvTarget::NULL_;
    VDecorationAreaTarget decorate = VDecorationAreaTarget::NULL_;
};
struct Line {
    VElementName first, last;  // names in a row that count for the same; colours count up with them
    VLvTarget target;
    VDecorationAreaTarget decorate;
    Source source{};
};
constexpr Line only(VElementName first, VElementName last, Source source) {  // it counts for nothing itself
    return {first, last, VLvTarget::NULL_, VDecorationAreaTarget::NULL_, source};
}
constexpr Line lines[] = {
    {VElementName::ENERGYBOMB_A, VElementName::ENERGYBOMB_F, VLvTarget::NULL_, VDecorationAreaTarget::ENERGYBOMB},
    {VElementName::LINE_H, VElementName::LINE_H, VLvTarget::LINE_ERASE, VDecorationAreaTarget::LINE_H},
    {VElementName::LINE_V, VElementName::LINE_V, VLvTarget::LINE_ERASE, VDecorationAreaTarget::LINE_V},
    {VElementName::BOMB, VElementName::BOMB, VLvTarget::BOMB, VDecorationAreaTarget::BOMB},
    {VElementName::COLOR_ERASE, VElementName::COLOR_ERASE, VLvTarget::COLOR_ERASE, VDecorationAreaTarget::COLOR_ERASE},
    {VElementName::SQUARE_ERASE, VElementName::SQUARE_ERASE, VLvTarget::SQUARE_ERASE,
     VDecorationAreaTarget::SQUARE_ERASE},
    {VElementName::BALLOON, VElementName::BALLOON, VLvTarget::BALLOON, VDecorationAreaTarget::BALLOON},
    {VElementName::BALL, VElementName::BALL, VLvTarget::BALL, VDecorationAreaTarget::BALL},
    {VElementName::COIN, VElementName::COIN, VLvTarget::COIN, VDecorationAreaTarget::COIN},
    {VElementName::SAND_L1, VElementName::SAND_L3, VLvTarget::SAND, VDecorationAreaTarget::SAND},
    {VElementName::SPREAD_SAND, VElementName::SPREAD_SAND, VLvTarget::SPREAD_SAND, VDecorationAreaTarget::NULL_},
    {VElementName::CIRRUS_L1, VElementName::CIRRUS_L3, VLvTarget::CIRRUS, VDecorationAreaTarget::CIRRUS},
    {VElementName::JELLY_L1, VElementName::JELLY_L3, VLvTarget::JELLY, VDecorationAreaTarget::JELLY},
    {VElementName::TIRE, VElementName::TIRE_L2, VLvTarget::TIRE, VDecorationAreaTarget::TIRE},
    {VElementName::HANOI_L1, VElementName::HANOI_L3, VLvTarget::HANOI, VDecorationAreaTarget::HANOI},
    {VElementName::STONE_L1, VElementName::STONE_L2, VLvTarget::STONE, VDecorationAreaTarget::STONE},
    {VElementName::WOOD_1, VElementName::WOOD_4, VLvTarget::WOOD, VDecorationAreaTarget::WOOD},
    {VElementName::BULB_1, VElementName::BULB_2, VLvTarget::BULB, VDecorationAreaTarget::BULB},
    {VElementName::DIAMOND, VElementName::DIAMOND, VLvTarget::DIAMOND, VDecorationAreaTarget::DIAMOND},
    {VElementName::JAM, VElementName::JAM, VLvTarget::JAM, VDecorationAreaTarget::NULL_},
    {VElementName::COLLECTION1, VElementName::COLLECTION3, VLvTarget::COLLECTION, VDecorationAreaTarget::COLLECTION},
    {VElementName::BREAD, VElementName::BREAD, VLvTarget::BREAD, VDecorationAreaTarget::BREAD},
    {VElementName::BREAD_MACHINE,
     VElementName::BREAD_MACHINE,
     VLvTarget::BREAD,
     VDecorationAreaTarget::NULL_,
     {.decorate = VDecorationAreaTarget::BREAD}},
    {VElementName::PLANT, VElementName::PLANT, VLvTarget::PLANT, VDecorationAreaTarget::PLANT},
    {VElementName::TOWEL, VElementName::TOWEL, VLvTarget::TOWEL, VDecorationAreaTarget::TOWEL},
    {VElementName::STATUE_1, VElementName::STATUE_3, VLvTarget::STATUE, VDecorationAreaTarget::STATUE},
    {VElementName::BUBBLE, VElementName::BUBBLE, VLvTarget::BUBBLE, VDecorationAreaTarget::BUBBLE},
    {VElementName::JEWELRY_BOX1, VElementName::JEWELRY_BOX2, VLvTarget::JEWELRY_BOX,
     VDecorationAreaTarget::JEWELRY_BOX},
    {VElementName::COLOR_BOX1, VElementName::COLOR_BOX3, VLvTarget::NULL_, VDecorationAreaTarget::COLOR_BOX},
    {VElementName::MATCH_BOMB, VElementName::MATCH_BOMB, VLvTarget::MATCH_BOMB, VDecorationAreaTarget::NULL_},
    {VElementName::ROPE_HEAD1, VElementName::ROPE_HEAD2, VLvTarget::ROPE_HEAD, VDecorationAreaTarget::NULL_},
    {VElementName::MOUSE, VElementName::MOUSE_HOLE, VLvTarget::MOUSE, VDecorationAreaTarget::NULL_},
    {VElementName::PAW, VElementName::PAW, VLvTarget::PAW, VDecorationAreaTarget::PAW},
    {VElementName::BEAR, VElementName::BEAR, VLvTarget::BEAR, VDecorationAreaTarget::NULL_},
    {VElementName::BUTTON_CHAIN_1, VElementName::BUTTON_CHAIN_5, VLvTarget::BUTTON_CHAIN,
     VDecorationAreaTarget::BUTTON_CHAIN},
    {VElementName::PACKING_BOX_CENTER1, VElementName::PACKING_BOX_CENTER2, VLvTarget::PACKING_BOX,
     VDecorationAreaTarget::NULL_},
    {VElementName::SPIDER_NET_L1, VElementName::SPIDER_NET_L3, VLvTarget::NULL_, VDecorationAreaTarget::SPIDER_NET},
    {VElementName::FRUIT, VElementName::FRUIT, VLvTarget::FRUIT, VDecorationAreaTarget::NULL_},
    {VElementName::PHONE, VElementName::PHONE_CHILD, VLvTarget::PHONE, VDecorationAreaTarget::PHONE},
    only(VElementName::DISH, VElementName::DISH, {.holds = VLvTarget::PLANT, .decorate = VDecorationAreaTarget::PLANT}),
    only(VElementName::RAINBOW_CAKE, VElementName::RAINBOW_CAKE,
         {.holds = VLvTarget::TOWEL, .decorate = VDecorationAreaTarget::TOWEL}),
    only(VElementName::BUBBLE_MACHINE, VElementName::BUBBLE_MACHINE,
         {.makes = VLvTarget::BUBBLE, .decorate = VDecorationAreaTarget::BUBBLE}),
    only(VElementName::SPREAD_SAND_JAR1, VElementName::SPREAD_SAND_JAR2, {.makes = VLvTarget::SPREAD_SAND}),
    only(VElementName::JAM_BAG1, VElementName::JAM_BAG3, {.makes = VLvTarget::JAM}),
    only(VElementName::COLLECTION1_GEN1, VElementName::COLLECTION3_GEN2, {.makes = VLvTarget::COLLECTION}),
};
struct Targets {
    VLvTarget target = VLvTarget::NULL_;
    VDecorationAreaTarget decorate = VDecorationAreaTarget::NULL_;
    Source source{};
};
constexpr auto byName = [] {
    std::array<Targets, static_cast<size_t>(VElementName::COUNT)> all{};
    for (int i = 0; i < 6; ++i)
        all[static_cast<size_t>(VElementName::NORMAL_A) + static_cast<size_t>(i)] = {
            static_cast<VLvTarget>(static_cast<int>(VLvTarget::NORMAL_A) + i),
            static_cast<VDecorationAreaTarget>(static_cast<int>(VDecorationAreaTarget::NORMAL_A) + i)};
    for (const Line& l : lines)
        for (auto n = static_cast<size_t>(l.first); n <= static_cast<size_t>(l.last); ++n)
            all[n] = {l.target, l.decorate, l.source};
    return all;
}();
}  // namespace

VLvTarget GetTarget(VElementName name) { return byName[static_cast<size_t>(name)].target; }
VDecorationAreaTarget GetDecorateTarget(VElementName name) { return byName[static_cast<size_t>(name)].decorate; }
VLvTarget GetHeldTarget(VElementName name) { return byName[static_cast<size_t>(name)].source.holds; }
VLvTarget GetMadeTarget(VElementName name) { return byName[static_cast<size_t>(name)].source.makes; }
VDecorationAreaTarget GetDecorateTargetOfHit(VElementName name) {
    const VDecorationAreaTarget brought = byName[static_cast<size_t>(name)].source.decorate;
    return brought != VDecorationAreaTarget::NULL_ ? brought : GetDecorateTarget(name);
}

VElementLayer GetTargetLayer(VLvTarget target) {
    switch (target) {
        case VLvTarget::SAND:
        case VLvTarget::SPREAD_SAND:
        case VLvTarget::JAM: return VElementLayer::SAND;
        case VLvTarget::BUBBLE: return VElementLayer::BUBBLE;
        case VLvTarget::ROPE_HEAD: return VElementLayer::ROPE;
        case VLvTarget::CIRRUS: return VElementLayer::CIRRUS;
        case VLvTarget::WOOD: return VElementLayer::WOOD;
        case VLvTarget::JELLY: return VElementLayer::JELLY;
        case VLvTarget::BEAR: return VElementLayer::BEAR;
        case VLvTarget::NULL_:
        case VLvTarget::SPECIAL_SWAP:
        case VLvTarget::COLOR_WOOD:
        case VLvTarget::COUNT: return VElementLayer::NULL_;
        default: return VElementLayer::OBJECT;
    }
}

VElementLayer GetDecorateTargetLayer(VDecorationAreaTarget target) {
    switch (target) {
        case VDecorationAreaTarget::CIRRUS: return VElementLayer::CIRRUS;
        case VDecorationAreaTarget::JELLY: return VElementLayer::JELLY;
        case VDecorationAreaTarget::WOOD:
        case VDecorationAreaTarget::COLOR_BOX: return VElementLayer::WOOD;
        case VDecorationAreaTarget::BUBBLE: return VElementLayer::BUBBLE;
        case VDecorationAreaTarget::SPIDER_NET: return VElementLayer::SPIDER_NET;
        case VDecorationAreaTarget::SAND: return VElementLayer::SAND;
        case VDecorationAreaTarget::NULL_:
        case VDecorationAreaTarget::ANY_SPECIAL: return VElementLayer::NULL_;
        default: return VElementLayer::OBJECT;
    }
}

static bool isColor(VLvTarget t) { return t >= VLvTarget::NORMAL_A && t <= VLvTarget::NORMAL_F; }
VElementName GetTargetName(VLvTarget t) {
    return isColor(t) ? static_cast<VElementName>(static_cast<int>(VElementName::NORMAL_A) + static_cast<int>(t) -
                                                  static_cast<int>(VLvTarget::NORMAL_A))
                      : VElementName::NULL_;
}

bool IsUnlimitedTarget(VLvTarget t) { return isColor(t) || t == VLvTarget::COIN || t == VLvTarget::BREAD; }
bool IsNoLimitedTarget(VLvTarget t) { return isColor(t) || t == VLvTarget::BREAD || t == VLvTarget::PAW; }
bool IsBoosterTarget(VLvTarget t) { return t >= VLvTarget::ANY_SPECIAL && t <= VLvTarget::SQUARE_ERASE; }
bool TargetNeedFlyAnim(VLvTarget t) {
    switch (t) {
        case VLvTarget::SAND:
        case VLvTarget::SPREAD_SAND:
        case VLvTarget::JAM:
        case VLvTarget::CIRRUS:
        case VLvTarget::HANOI:
        case VLvTarget::JELLY:
        case VLvTarget::STONE:
        case VLvTarget::PAW: return false;
        default: return !IsBoosterTarget(t);
    }
}
}  // namespace VMatch3::VTargetHelper
