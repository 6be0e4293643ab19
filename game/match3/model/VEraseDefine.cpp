#include "game/match3/model/VEraseDefine.h"

#include "game/match3/model/VEraseMap.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {
std::string MsgText(VMsgName name) { return Lower(NameOf(name).substr(4)); }

namespace VEraseDefine {

bool IsObstacleElement(VElementGroup g) {
    switch (g) {
        case VElementGroup::COIN:
        case VElementGroup::CIRRUS:
        case VElementGroup::JELLY:
        case VElementGroup::ICE:
        case VElementGroup::WOOD:
        case VElementGroup::TIRE:
        case VElementGroup::HANOI:
        case VElementGroup::STONE:
        case VElementGroup::COLLECTION_GEN:
        case VElementGroup::GIFT_BOX:
        case VElementGroup::SHELL:
        case VElementGroup::COLOR_BOX:
        case VElementGroup::SPREAD_SAND_JAR: return true;
        default: return false;
    }
}

bool IsAreaObstacle(VElementGroup g) {
    switch (g) {
        case VElementGroup::CIRRUS:
        case VElementGroup::JELLY:
        case VElementGroup::ICE:
        case VElementGroup::WOOD:
        case VElementGroup::SHELL:
        case VElementGroup::COLOR_BOX:
        case VElementGroup::GLASS:
        case VElementGroup::PUDDING:
        case VElementGroup::BUTTON_CHAIN:
        case VElementGroup::SPIDER_NET: return true;
        default: return false;
    }
}

bool IsUnRemovableObjectElement(VElementGroup g) {
    return g == VElementGroup::BREAD_MACHINE || g == VElementGroup::ICEBERG || g == VElementGroup::BUBBLE_MACHINE ||
           g == VElementGroup::MOUSE_HOLE;
}

const std::string& GetGroupString(VElementGroup g) {
    static const auto texts = [] {
        std::array<std::string, static_cast<size_t>(VElementGroup::COUNT)> all;
        for (size_t i = 0; i < all.size(); ++i) all[i] = Lower(NameOf(static_cast<VElementGroup>(i)));
        return all;
    }();
    return texts[static_cast<size_t>(g)];
}

VMsgName MsgFromPattern(PatternName p) {
    switch (p) {
        case PatternName::FIVE_ONE_LINE: return MSG_FIVE_ONE_LINE;
        case PatternName::FOUR_ONE_LINE_H: return MSG_FOUR_ONE_LINE_H;
        case PatternName::FOUR_ONE_LINE_V: return MSG_FOUR_ONE_LINE_V;
        case PatternName::L_STYLE: return MSG_L_STYLE;
        case PatternName::T_STYLE: return MSG_T_STYLE;
        case PatternName::CROSS_STYLE: return MSG_CROSS_STYLE;
        case PatternName::SQUARE: return MSG_SQUARE;
        case PatternName::THREE: return MSG_THREE;
        default: return MSG_NONE;
    }
}

const char* GetColorDesc(int color) {
    return colorDesc[static_cast<size_t>(std::clamp(color - 1, 0, static_cast<int>(colorDesc.size()) - 1))];
}

std::array<VDirection, 2> GetCrossDirection(VDirection d) {
    if (d == VDirection::TOP || d == VDirection::BOTTOM) return {VDirection::LEFT, VDirection::RIGHT};
    return {VDirection::TOP, VDirection::BOTTOM};
}

VDirection MakeDirection(Vector2 from, Vector2 to) {
    Vector2 v = to - from;
    if (std::abs(v.x) > std::abs(v.y)) return v.x < 0 ? VDirection::LEFT : VDirection::RIGHT;
    return v.y < 0 ? VDirection::BOTTOM : VDirection::TOP;
}

Vector2 DirectionToVec(VDirection d) {
    VCoordinate step = VCoordinate::zero + d;
    return {static_cast<float>(step.x), static_cast<float>(step.y)};
}

int ElementLayerToOrder(VElementLayer layer, bool isGround) {
    auto order = [](VElementLayer l) { return GetElementTopOrder - elementLayerStep * static_cast<int>(l); };
    // What a cover draws on the ground lies between the pieces and the sand.
    const bool isGroundOfCover = isGround && layer != VElementLayer::SAND;
    if (isGroundOfCover) return order(VElementLayer::OBJECT) - static_cast<int>(layer);
    return order(layer);
}

VElementName PieceNamed(const std::string& text) {
    const auto color = std::ranges::find(colorDesc, text);
    if (color != colorDesc.end()) return normalElementNames[static_cast<size_t>(color - colorDesc.begin())];
    if (text == "square") return VElementName::SQUARE_ERASE;
    return ParseEnum<VElementName>(text).value_or(VElementName::NULL_);
}

List<VElementName> BoosterToElements(std::string_view id) {
    if (id == BOOSTER_PRE_DOUBLE_BOMB) return {VElementName::BOMB, VElementName::BOMB};
    if (id == BOOSTER_PRE_LINE_ERASE) return {VElementName::LINE_H, VElementName::LINE_V};
    if (id == BOOSTER_AFTER_LINE_H) return {VElementName::LINE_H};
    if (id == BOOSTER_AFTER_LINE_V) return {VElementName::LINE_V};
    if (id == BOOSTER_AFTER_LINE_R || id == BOOSTER_RV_LINE_R)
        return {VEraseRandom::Range(0, 1) ? VElementName::LINE_V : VElementName::LINE_H};
    if (id == BOOSTER_AFTER_BOMB || id == BOOSTER_RV_BOMB) return {VElementName::BOMB};
    if (id == BOOSTER_AFTER_COLOR_ERASE || id == BOOSTER_PRE_COLOR_ERASE) return {VElementName::COLOR_ERASE};
    if (id == BOOSTER_AFTER_SQUARE_ERASE || id == BOOSTER_RV_SQUARE_ERASE) return {VElementName::SQUARE_ERASE};
    if (id == BOOSTER_PRE_CLEAR_ERASE) return {VElementName::NULL_};  // a plane that clears a cell
    return {};
}

static Row<VTableGameConfig::Entry> config() { return VTableManager::GetGameConfigByID(1); }
static float share(int rewardBasicCoin) {
    return static_cast<float>(rewardBasicCoin) / static_cast<float>(config()->M3LevelRewardStandard);
}

float MagicToCoin(VElementName name, int, int rewardBasicCoin) {
    switch (name) {
        case VElementName::LINE_H: return share(rewardBasicCoin) * static_cast<float>(config()->M3LineHRewardCoin);
        case VElementName::LINE_V: return share(rewardBasicCoin) * static_cast<float>(config()->M3LineVRewardCoin);
        case VElementName::BOMB: return share(rewardBasicCoin) * static_cast<float>(config()->M3BombRewardCoin);
        case VElementName::COLOR_ERASE:
            return share(rewardBasicCoin) * static_cast<float>(config()->M3ColorEraseRewardCoin);
        case VElementName::SQUARE_ERASE:
            return share(rewardBasicCoin) * static_cast<float>(config()->M3SquareEraseRewardCoin);
        default: return 0;
    }
}

int MagicToTicket(int index) {
    const int every = config()->StageBoosterChangeTicket;  // 0: only the first one pays
    return every == 0 ? index == 0 : index % every == 0;
}

float EnergyToCoin(int, int rewardBasicCoin) {
    return share(rewardBasicCoin) * static_cast<float>(config()->AirplaneChangeCoin);
}

int EnergyToTicket() { return config()->AirplaneChangeTicket; }

int CountCellWithSpreadSandInMap(const VEraseMap& map) { return map.CountCellWithSpreadSandInMapArea(map.Area()); }
}  // namespace VEraseDefine
}  // namespace VMatch3
