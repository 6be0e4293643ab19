// The vocabulary of the board: constants, names and what kind of thing a name stands for.
#pragma once
#include "engine/core/List.h"
#include "game/match3/model/BoardEnums.h"
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
class VEraseMap;

// What an erase message is called: the columns of m3_msg in their order, and two names that are no columns.
NAMED_ENUM(VMsgName, MSG_NONE, MSG_EMPTY, MSG_THREE, MSG_CROSS_STYLE, MSG_L_STYLE, MSG_T_STYLE, MSG_FOUR_ONE_LINE_V,
           MSG_FOUR_ONE_LINE_H, MSG_FIVE_ONE_LINE, MSG_SQUARE, MSG_OTHER_LEVEL_NOTIFY, MSG_OBJECT_LEVEL_ERASE,
           MSG_NEIGHBOR_NOTIFY, MSG_TRIGGER, MSG_LINE_ERASE, MSG_BOMB_ERASE, MSG_SAME_COLOR_ERASE, MSG_SQUARE_ERASE,
           MSG_ROCKET_ERASE, MSG_SPADE_ITEM_NORMAL, MSG_DOUBLE_TAP, MSG_CREATE_JAM, MSG_SPADE_TAP, MSG_BONUS_TIME,
           MSG_BOOMSET_TAP, MSG_ENERGY_BOMB, MSG_SQUARE_LINE_H, MSG_SQUARE_LINE_V, MSG_SQUARE_BOMB, MSG_MAGIC_TURN_LINE,
           MSG_MAGIC_TURN_BOMB, MSG_MAGIC_TURN_SQUARE, MSG_CREATE_SPREAD_SAND, MSG_PAW_ERASE, MSG_BEAR_ERASE,
           MSG_BUTTON_CHAIN_TRIGGER, MSG_PUDDING_ERASE, MSG_SWAP, MSG_DEFAULT, MSG_COUNT)
using enum VMsgName;
std::string MsgText(VMsgName name);  // "line_erase"

namespace VEraseDefine {
constexpr int DEFAULT_MAP_W = 11, DEFAULT_MAP_H = 9;
constexpr int mapWidthInPixel = DEFAULT_MAP_W * CELL_SIZE;
constexpr int GRID_MAP_GAP = 600;                               // between pages, in board pixels
constexpr int elementLayerStep = 50, GetElementTopOrder = 600;  // for ElementLayerToOrder
constexpr int PHONE_LINE_COUNT = 10;                            // that the editor offers for a page
constexpr int Default_Drop_COUNT = 10, Spectial_DropCfg_Count = 3;
constexpr int MAX_DISH_COUNT = 8, MAX_LIMITED_RANDOM_NORMAL_NUM = 6;
constexpr float ROCKET_ANGLE_STEP = 60;
inline int EXTRA_ROCKET = 0;  // testers set it to 2
inline float NORMAL_SCALE = 1;

inline constexpr const char *fx_dj_daodan_boom = "fx_dj_daodan_boom", *fx_dj_daodan = "fx_dj_daodan",
                            *fx_dj_daodan_b = "fx_dj_daodan_b", *fx_dj_dingshi = "fx_dj_dingshi";
inline constexpr const char* FX_SpritePath = "Match3/Effects/Textures/";
inline constexpr const char *currencyElePara = "CurrencyItem", *bakeCakeForkElePara = "BakeCakeForkItem",
                            *bakeCakeForkIcon = "Icon/common/icon_bake_cake";

inline constexpr const char *BOOSTER_PRE_DOUBLE_BOMB = "pre_double_bomb", *BOOSTER_PRE_LINE_ERASE = "pre_line_erase",
                            *BOOSTER_PRE_COLOR_ERASE = "pre_color_erase", *BOOSTER_PRE_CLEAR_ERASE = "pre_clear",
                            *BOOSTER_PRE_HORIZONTAL_ERASE = "pre_horizontal_erase",
                            *BOOSTER_PRE_VERTICAL_ERASE = "pre_vertical_erase", *BOOSTER_PRE_BOMB = "pre_bomb",
                            *BOOSTER_IN_ONE_ERASE = "in_one_erase", *BOOSTER_IN_LINE_ERASE = "in_line_erase",
                            *BOOSTER_IN_BOMB_SET = "in_bomb_set", *BOOSTER_IN_SHUFFLE = "in_shuffle",
                            *BOOSTER_RV_BOMB = "rv_bomb", *BOOSTER_RV_LINE_R = "rv_line_r",
                            *BOOSTER_RV_SQUARE_ERASE = "rv_square_erase", *BOOSTER_AFTER_LINE_R = "line_r",
                            *BOOSTER_AFTER_LINE_V = "line_v", *BOOSTER_AFTER_LINE_H = "line_h",
                            *BOOSTER_AFTER_BOMB = "bomb", *BOOSTER_AFTER_COLOR_ERASE = "color_erase",
                            *BOOSTER_AFTER_SQUARE_ERASE = "square_erase", *BOOSTER_MORE_STEP = "more_step";
inline constexpr const char *BOUGHT_BOOSTER = "关前道具", *FESTIVAL_BOOSTER = "活动道具", *RV_BOOSTER = "广告道具";

inline constexpr const char *TRACKING_ACTIVATE_BOMB = "bomb", *TRACKING_ACTIVATE_HORIZONTAL_ERASE = "horizontal_erase",
                            *TRACKING_ACTIVATE_VERTICAL_ERASE = "vertical_erase",
                            *TRACKING_ACTIVATE_MISSILE = "missile", *TRACKING_ACTIVATE_COLOR_ERASE = "color_erase",
                            *TRACKING_ACTIVATE_BOMB_BOMB = "bomb_bomb", *TRACKING_ACTIVATE_BOMB_LINE = "bomb_line",
                            *TRACKING_ACTIVATE_BOMB_MISSILE = "bomb_missile",
                            *TRACKING_ACTIVATE_BOMB_COLOR = "bomb_color", *TRACKING_ACTIVATE_CROSS = "cross",
                            *TRACKING_ACTIVATE_HORIZONTAL_MISSILE = "horizontal_missile",
                            *TRACKING_ACTIVATE_VERTICAL_MISSILE = "vertical_missile",
                            *TRACKING_ACTIVATE_LINE_COLOR = "line_color",
                            *TRACKING_ACTIVATE_MISSILE_MISSILE = "missile_missile",
                            *TRACKING_ACTIVATE_MISSILE_COLOR = "missile_color",
                            *TRACKING_ACTIVATE_COLOR_COLOR = "color_color";
inline constexpr const char *TRACKING_COMBINE_BOMB = "bomb", *TRACKING_COMBINE_HORIZONTAL_ERASE = "horizontal_erase",
                            *TRACKING_COMBINE_VERTICAL_ERASE = "vertical_erase", *TRACKING_COMBINE_MISSILE = "missile",
                            *TRACKING_COMBINE_COLOR_ERASE = "color_erase";

inline constexpr std::array towelColors{3, 6, 2, 4, 5, 1};  // of towels, and of the pieces of a rainbow cake
inline constexpr std::array colorNameStrs{"蓝色A", "黄色B", "白色C", "绿色D", "红色E", "紫色F"};
inline constexpr std::array colorDesc{"blue", "yellow", "white", "green", "red", "purple"};
inline constexpr std::array normalElementNames{VElementName::NORMAL_A, VElementName::NORMAL_B, VElementName::NORMAL_C,
                                               VElementName::NORMAL_D, VElementName::NORMAL_E, VElementName::NORMAL_F};
inline constexpr std::array hintWeights{6000, 5000, 4000, 3000, 2000};
inline constexpr std::array ALL_DIRS{VDirection::LEFT, VDirection::RIGHT, VDirection::TOP, VDirection::BOTTOM};
inline constexpr std::array ALL_DIRS_BOX{VDirection::NONE,         VDirection::LEFT,      VDirection::LEFT_TOP,
                                         VDirection::TOP,          VDirection::RIGHT_TOP, VDirection::RIGHT,
                                         VDirection::RIGHT_BOTTOM, VDirection::BOTTOM,    VDirection::LEFT_BOTTOM};

// Nothing reads these.
constexpr int mapHeightInPixel = DEFAULT_MAP_H * CELL_SIZE;
constexpr int BUTTON_CHAIN_COUNT = 10, ROPE_COUNT = 10, SWAP_DELAY_SEG = 30, UISpriteScale = 100;
inline constexpr const char* FX_MaterialPath = "Match3/Effects/Materials/";
inline constexpr const char *ORDER_LAYER_GROUND = "Ground", *ORDER_LAYER_ELEMENT = "Element",
                            *ORDER_LAYER_EFFECT = "Effect", *ORDER_LAYER_GAME_UI = "GameUI",
                            *ORDER_LAYER_UPON_GAME_UI = "UponGameUI", *ORDER_LAYER_UI = "UI";

constexpr bool HasCell(VElementName n) { return n > VElementName::AIR; }
constexpr bool IsFixedElement(VElementName n) {
    return n >= VElementName::NORMAL_A && n != VElementName::LIMIT_RANDOM_NORMAL;
}
constexpr bool IsNormalElement(VElementName n) { return n >= VElementName::NORMAL_A && n <= VElementName::NORMAL_F; }
constexpr bool IsSpecialElement(VElementName n) { return n >= VElementName::LINE_H && n <= VElementName::SQUARE_ERASE; }
constexpr bool IsSpecialElement(VElementGroup g) {
    return g >= VElementGroup::LINE_H && g <= VElementGroup::SQUARE_ERASE;
}
constexpr bool IsLineErase(VElementGroup g) { return g == VElementGroup::LINE_H || g == VElementGroup::LINE_V; }
constexpr bool IsMatchExplore(VElementGroup g) { return g == VElementGroup::MATCH_BOMB; }
VElementName PieceNamed(const std::string& text);  // "red", "square", or an element's own name; else NULL_
bool IsObstacleElement(VElementGroup g);           // worth a hit, to rockets and bots
bool IsAreaObstacle(VElementGroup g);              // cleared when the player goes on to the next area
bool IsUnRemovableObjectElement(VElementGroup g);
constexpr bool IsPhone(VElementName n) { return n == VElementName::PHONE; }
constexpr bool IsSpecialBoosterTargetOfDecorationArea(VDecorationAreaTarget t) {
    return t >= VDecorationAreaTarget::LINE_H && t <= VDecorationAreaTarget::SQUARE_ERASE;
}
constexpr bool IfLayerIgnoreDrop(VElementLayer l) { return l == VElementLayer::SPIDER_NET; }

const std::string& GetGroupString(VElementGroup g);  // "line_h": the keys of m3_msg and m3_swap
VMsgName MsgFromPattern(PatternName p);
const char* GetColorDesc(int color);  // 1 to 6; others count as the nearest one
inline constexpr const char* GetRocketFxByColor(int color) { return color < 0 ? fx_dj_daodan : fx_dj_dingshi; }

constexpr VDirection GetOppositeDirection(VDirection d) {  // diagonals stay
    switch (d) {
        case VDirection::LEFT: return VDirection::RIGHT;
        case VDirection::RIGHT: return VDirection::LEFT;
        case VDirection::TOP: return VDirection::BOTTOM;
        case VDirection::BOTTOM: return VDirection::TOP;
        default: return d;
    }
}
constexpr VDirection OppDir(VDirection d) {  // diagonals have none
    VDirection o = GetOppositeDirection(d);
    return o == d ? VDirection::NONE : o;
}
std::array<VDirection, 2> GetCrossDirection(VDirection d);
VDirection MakeDirection(Vector2 from, Vector2 to);  // of a drag; vertical wins a tie
Vector2 DirectionToVec(VDirection d);
int ElementLayerToOrder(VElementLayer layer, bool isGround);

// Line boosters without a direction draw one in each call, from the board's generator: who only counts or sorts what a
// booster makes changes the draws that follow, too.
List<VElementName> BoosterToElements(std::string_view boosterId);
// What the specials and energy items of the bonus mode pay. `levelId` changes nothing.
float MagicToCoin(VElementName name, int levelId, int rewardBasicCoin);
int MagicToTicket(int index);  // 1 when the special that went off as number `index`, from 0 on, pays a ticket
float EnergyToCoin(int levelId, int rewardBasicCoin);
int EnergyToTicket();
int CountCellWithSpreadSandInMap(const VEraseMap& map);
}  // namespace VEraseDefine
}  // namespace VMatch3
