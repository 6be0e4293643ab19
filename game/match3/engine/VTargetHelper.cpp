#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3::VTargetHelper {

namespace {
struct Source {  // what it brings pieces of
    VLvTarget holds = VLvTarget::NULL_, makes = VLvTarget::NULL_;
    VDecorationAreaTarget decorate = VDecorationAreaTarget::NULL_;
};
struct Targets {
    VLvTarget target = VLvTarget::NULL_;
    VDecorationAreaTarget decorate = VDecorationAreaTarget::NULL_;
    Source source{};
};

// An element counts for what bears its name, whatever its level: STONE_L2 for STONE. Only others stand here.
struct Line {
    VElementName first, last;  // names in a row
    Targets targets;
};
constexpr Line lines[] = {
    {VElementName::ENERGYBOMB_A, VElementName::ENERGYBOMB_F, {.decorate = VDecorationAreaTarget::ENERGYBOMB}},
    {VElementName::LINE_H, VElementName::LINE_H, {VLvTarget::LINE_ERASE, VDecorationAreaTarget::LINE_H}},
    {VElementName::LINE_V, VElementName::LINE_V, {VLvTarget::LINE_ERASE, VDecorationAreaTarget::LINE_V}},
    {VElementName::BREAD_MACHINE,
     VElementName::BREAD_MACHINE,
     {.target = VLvTarget::BREAD, .source = {.decorate = VDecorationAreaTarget::BREAD}}},
    {VElementName::MOUSE_HOLE, VElementName::MOUSE_HOLE, {VLvTarget::MOUSE}},
    {VElementName::PACKING_BOX_CENTER1, VElementName::PACKING_BOX_CENTER2, {VLvTarget::PACKING_BOX}},
    {VElementName::PHONE_CHILD, VElementName::PHONE_CHILD, {VLvTarget::PHONE, VDecorationAreaTarget::PHONE}},
    {VElementName::DISH,
     VElementName::DISH,
     {.source = {.holds = VLvTarget::PLANT, .decorate = VDecorationAreaTarget::PLANT}}},
    {VElementName::RAINBOW_CAKE,
     VElementName::RAINBOW_CAKE,
     {.source = {.holds = VLvTarget::TOWEL, .decorate = VDecorationAreaTarget::TOWEL}}},
    {VElementName::BUBBLE_MACHINE,
     VElementName::BUBBLE_MACHINE,
     {.source = {.makes = VLvTarget::BUBBLE, .decorate = VDecorationAreaTarget::BUBBLE}}},
    {VElementName::SPREAD_SAND_JAR1, VElementName::SPREAD_SAND_JAR2, {.source = {.makes = VLvTarget::SPREAD_SAND}}},
    {VElementName::JAM_BAG1, VElementName::JAM_BAG3, {.source = {.makes = VLvTarget::JAM}}},
    {VElementName::COLLECTION1_GEN1, VElementName::COLLECTION3_GEN2, {.source = {.makes = VLvTarget::COLLECTION}}},
};

// STONE of STONE_L2, BULB of BULB_1, SHELL of SHELL3.
std::string_view WithoutLevel(std::string_view name) {
    const std::string_view kind = name.substr(0, name.find_last_not_of("0123456789") + 1);
    if (kind.size() == name.size()) return name;
    for (std::string_view ending : {"_L", "_"})
        if (kind.ends_with(ending)) return kind.substr(0, kind.size() - ending.size());
    return kind;
}

const auto byName = [] {
    std::array<Targets, static_cast<size_t>(VElementName::COUNT)> all{};
    for (size_t i = 0; i < all.size(); ++i) {
        const std::string name = NameOf(static_cast<VElementName>(i));
        all[i].target = ParseEnum<VLvTarget>(WithoutLevel(name)).value_or(VLvTarget::NULL_);
        all[i].decorate = ParseEnum<VDecorationAreaTarget>(WithoutLevel(name)).value_or(VDecorationAreaTarget::NULL_);
    }
    for (const Line& line : lines)
        for (auto i = static_cast<size_t>(line.first); i <= static_cast<size_t>(line.last); ++i) all[i] = line.targets;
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
