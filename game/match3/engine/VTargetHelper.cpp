#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3::VTargetHelper {
using N = VElementName;
using T = VLvTarget;
using D = VDecorationAreaTarget;
using L = VElementLayer;

namespace {
struct Line {
    N first, last;  // names in a row that count for the same; colours count up with them
    T target;
    D decorate;
};
constexpr Line lines[] = {
    {N::ENERGYBOMB_A, N::ENERGYBOMB_F, T::NULL_, D::ENERGYBOMB},
    {N::LINE_H, N::LINE_H, T::LINE_ERASE, D::LINE_H},
    {N::LINE_V, N::LINE_V, T::LINE_ERASE, D::LINE_V},
    {N::BOMB, N::BOMB, T::BOMB, D::BOMB},
    {N::COLOR_ERASE, N::COLOR_ERASE, T::COLOR_ERASE, D::COLOR_ERASE},
    {N::SQUARE_ERASE, N::SQUARE_ERASE, T::SQUARE_ERASE, D::SQUARE_ERASE},
    {N::BALLOON, N::BALLOON, T::BALLOON, D::BALLOON},
    {N::BALL, N::BALL, T::BALL, D::BALL},
    {N::COIN, N::COIN, T::COIN, D::COIN},
    {N::SAND_L1, N::SAND_L3, T::SAND, D::SAND},
    {N::SPREAD_SAND, N::SPREAD_SAND, T::SPREAD_SAND, D::NULL_},
    {N::CIRRUS_L1, N::CIRRUS_L3, T::CIRRUS, D::CIRRUS},
    {N::JELLY_L1, N::JELLY_L3, T::JELLY, D::JELLY},
    {N::TIRE, N::TIRE_L2, T::TIRE, D::TIRE},
    {N::HANOI_L1, N::HANOI_L3, T::HANOI, D::HANOI},
    {N::STONE_L1, N::STONE_L2, T::STONE, D::STONE},
    {N::WOOD_1, N::WOOD_4, T::WOOD, D::WOOD},
    {N::BULB_1, N::BULB_2, T::BULB, D::BULB},
    {N::DIAMOND, N::DIAMOND, T::DIAMOND, D::DIAMOND},
    {N::JAM, N::JAM, T::JAM, D::NULL_},
    {N::COLLECTION1, N::COLLECTION3, T::COLLECTION, D::COLLECTION},
    {N::BREAD, N::BREAD, T::BREAD, D::BREAD},
    {N::BREAD_MACHINE, N::BREAD_MACHINE, T::BREAD, D::NULL_},
    {N::PLANT, N::PLANT, T::PLANT, D::PLANT},
    {N::TOWEL, N::TOWEL, T::TOWEL, D::TOWEL},
    {N::STATUE_1, N::STATUE_3, T::STATUE, D::STATUE},
    {N::BUBBLE, N::BUBBLE, T::BUBBLE, D::BUBBLE},
    {N::JEWELRY_BOX1, N::JEWELRY_BOX2, T::JEWELRY_BOX, D::JEWELRY_BOX},
    {N::COLOR_BOX1, N::COLOR_BOX3, T::NULL_, D::COLOR_BOX},
    {N::MATCH_BOMB, N::MATCH_BOMB, T::MATCH_BOMB, D::NULL_},
    {N::ROPE_HEAD1, N::ROPE_HEAD2, T::ROPE_HEAD, D::NULL_},
    {N::MOUSE, N::MOUSE_HOLE, T::MOUSE, D::NULL_},
    {N::PAW, N::PAW, T::PAW, D::PAW},
    {N::BEAR, N::BEAR, T::BEAR, D::NULL_},
    {N::BUTTON_CHAIN_1, N::BUTTON_CHAIN_5, T::BUTTON_CHAIN, D::BUTTON_CHAIN},
    {N::PACKING_BOX_CENTER1, N::PACKING_BOX_CENTER2, T::PACKING_BOX, D::NULL_},
    {N::SPIDER_NET_L1, N::SPIDER_NET_L3, T::NULL_, D::SPIDER_NET},
    {N::FRUIT, N::FRUIT, T::FRUIT, D::NULL_},
    {N::PHONE, N::PHONE_CHILD, T::PHONE, D::PHONE},
};
struct Targets {
    T target = T::NULL_;
    D decorate = D::NULL_;
};
constexpr auto byName = [] {
    std::array<Targets, static_cast<size_t>(N::COUNT)> all{};
    for (int i = 0; i < 6; ++i)
        all[static_cast<size_t>(N::NORMAL_A) + static_cast<size_t>(i)] = {
            static_cast<T>(static_cast<int>(T::NORMAL_A) + i), static_cast<D>(static_cast<int>(D::NORMAL_A) + i)};
    for (const Line& l : lines)
        for (auto n = static_cast<size_t>(l.first); n <= static_cast<size_t>(l.last); ++n)
            all[n] = {l.target, l.decorate};
    return all;
}();
}  // namespace

T GetTarget(N name) { return byName[static_cast<size_t>(name)].target; }
D GetDecorateTarget(N name) { return byName[static_cast<size_t>(name)].decorate; }

L GetTargetLayer(T target) {
    switch (target) {
        case T::SAND:
        case T::SPREAD_SAND:
        case T::JAM: return L::SAND;
        case T::BUBBLE: return L::BUBBLE;
        case T::ROPE_HEAD: return L::ROPE;
        case T::CIRRUS: return L::CIRRUS;
        case T::WOOD: return L::WOOD;
        case T::JELLY: return L::JELLY;
        case T::BEAR: return L::BEAR;
        case T::NULL_:
        case T::SPECIAL_SWAP:
        case T::COLOR_WOOD:
        case T::COUNT: return L::NULL_;
        default: return L::OBJECT;
    }
}
L GetDecorateTargetLayer(D target) {
    switch (target) {
        case D::CIRRUS: return L::CIRRUS;
        case D::JELLY: return L::JELLY;
        case D::WOOD:
        case D::COLOR_BOX: return L::WOOD;
        case D::BUBBLE: return L::BUBBLE;
        case D::SPIDER_NET: return L::SPIDER_NET;
        case D::SAND: return L::SAND;
        case D::NULL_:
        case D::ANY_SPECIAL: return L::NULL_;
        default: return L::OBJECT;
    }
}

static bool isColor(T t) { return t >= T::NORMAL_A && t <= T::NORMAL_F; }
N GetTargetName(T t) {
    return isColor(t)
               ? static_cast<N>(static_cast<int>(N::NORMAL_A) + static_cast<int>(t) - static_cast<int>(T::NORMAL_A))
               : N::NULL_;
}
bool IsUnlimitedTarget(T t) { return isColor(t) || t == T::COIN || t == T::BREAD; }
bool IsNoLimitedTarget(T t) { return isColor(t) || t == T::BREAD || t == T::PAW; }
bool IsBoosterTarget(T t) { return t >= T::ANY_SPECIAL && t <= T::SQUARE_ERASE; }
bool TargetNeedFlyAnim(T t) {
    switch (t) {
        case T::SAND:
        case T::SPREAD_SAND:
        case T::JAM:
        case T::CIRRUS:
        case T::HANOI:
        case T::JELLY:
        case T::STONE:
        case T::PAW: return false;
        default: return !IsBoosterTarget(t);
    }
}
}  // namespace VMatch3::VTargetHelper
