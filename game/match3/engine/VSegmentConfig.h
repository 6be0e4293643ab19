// The timing of the rules and of the board's animations. Where nothing else is said, integers count ticks of the
// timeline, and floats are seconds.
#pragma once
#include "engine/scene/SceneObject.h"

namespace VMatch3 {
class VElementConfig;
class VEraseElement;
struct VErasePreloadConfig;

class VSegmentConfig : public Component {
public:
    static float SecPerSeg();  // the length of a tick
    static float SecondsOf(uint32_t ticks) { return static_cast<float>(ticks) * SecPerSeg(); }
    uint32_t GET_LINE_ERASE_MIN_BLOCK_SEG(const VEraseElement* e) const;             // of a line that starts from e
    static float flyTargetHeightCurve(float part) { return 4 * part * (1 - part); }  // of a flight to a counter

    PROP(uint32_t, Normal_Element_Erase_Seg) = 20;
    PROP(uint32_t, Common_Element_Erase_Seg) = 10;
    PROP(uint32_t, Common_Element_Hold_Seg) = 20;  // of what lay under broken ice or wood
    PROP(int, Common_Pre_Booster_Seg) = 10;
    PROP(int, Multi_Erase_CD_Seg) = 40;  // an element refuses a second hit of the same origin for that long
    PROP(uint32_t, Hammer_Animation_Seg) = 70;
    PROP(uint32_t, Cross_Animation_Seg) = 40;
    PROP(uint32_t, Shuff_Animation_Waite_Seg) = 40;
    PROP(uint32_t, Shuff_Animation_Seg) = 100;
    PROP(uint32_t, Square_Erase_Delay) = 10;
    PROP(uint32_t, Square_Double_Erase_Delay) = 10;
    PROP(uint32_t, Square_Plane_Seg) = 100;
    PROP(float, Square_Plane_Launch_Wait) = 0.5f;
    PROP(uint32_t, Square_Plane_Min_Explore_Interval_Seg) = 10;  // between the landings of two planes
    PROP(uint32_t, Combie_Special_Seg) = 15;                     // matched elements merge into a special
    PROP(uint32_t, Combie_Special_Seg_When_Drop) = 11;
    PROP(uint32_t, Combie_Special_Block_Seg) = 15;
    PROP(uint32_t, Combie_Special_Block_Seg_When_Drop) = 11;
    PROP(uint32_t, JAM_GEN_PRE_SEG) = 2;  // jam comes that much before the erase it belongs to
    PROP(uint32_t, JAM_GEN_SEG) = 36;
    PROP(uint32_t, SPREAD_GEN_SEG) = 8;
    PROP(uint32_t, Button_Chain_Animation_Waite_Seg) = 20;
    PROP(uint32_t, Collection_Fly_Seg) = 6;  // for each cell
    PROP(uint32_t, Collection_Min_Block_Seg) = 15;
    PROP(uint32_t, Collection_Replace_Block) = 15;
    PROP(uint32_t, Bubble_Fly_Seg) = 6;  // for each cell
    PROP(float, Rope_Delay_One_Cell) = 0;
    PROP(uint32_t, PAW_DELAY) = 35;
    PROP(uint32_t, PAW_COMBINE_DELAY) = 10;
    PROP(int, FALL_INIT_SPEED) = 30;         // board pixels a tick
    PROP(int, FALL_MAX_SPEED) = 110;         // board pixels a tick
    PROP(int, FALL_ACCELERATION) = 30;       // board pixels a tick, in each tick
    PROP(uint32_t, LINE_ERASE_GAP_SEG) = 3;  // from cell to cell
    PROP(uint32_t, LINE_ERASE_WAIT_SEG) = 12;
    PROP(uint32_t, LINE_ERASE_MIN_BLOCK_SEG) = 20;
    PROP(uint32_t, LINE_ERASE_MIN_BLOCK_SEG_WITH_COLOR) = 10;  // for a stripe made by a change
    PROP(float, LINE_ERASE_EFFECT_REMOVE_DELAY) = 0.1f;
    PROP(int, LINE_ERASE_EFFECT_OUT) = 30;  // cells beyond the edge to which a line flies on
    PROP(uint32_t, LINE_ERASE_THREE_WAIT_SEG) = 5;
    PROP(uint32_t, LINE_ERASE_THERR_INTERVAL) = 20;
    PROP(uint32_t, BOMB_ERASE_MIN_BLOCK_SEG) = 30;
    PROP(uint32_t, BOMB_ERASE_DELAY) = 10;
    PROP(float, BOMB_ERASE_EFFECT_DELAY) = 0.1f;
    PROP(uint32_t, BOMB_ERASE_GAP_SEG) = 5;  // from ring to ring
    PROP(uint32_t, BOMB_ERASE_SUPER_BOMB_DELAY) = 20;
    PROP(uint32_t, BOMB_NORMAL_ERASE_TIME) = 20;
    PROP(uint32_t, MAGIC_ERASE_RAY_DELAY) = 30;
    PROP(uint32_t, MAGIC_ERASE_RAY_INTERVAL) = 5;
    PROP(uint32_t, MAGIC_ERASE_RAY_SPEED) = 30;  // board pixels a tick
    PROP(uint32_t, MAGIC_ERASE_RAY_MAX_SEG) = 12;
    PROP(uint32_t, MAGIC_ERASE_MIN_BLOCK_SEG) = 30;
    PROP(uint32_t, MAGIC_ERASE_FINISH_DELAY_SEG) = 20;
    PROP(uint32_t, FULLSCREEN_DELAY) = 0;
    PROP(uint32_t, FULLSCREEN_ERASE_INTERVAL) = 2;
    PROP(uint32_t, FULLSCREEN_ERASE_BLOCK) = 15;
    PROP(uint32_t, SHELL_ERASE_MIN_BLOCK_SEG) = 12;
    PROP(uint32_t, DIAMOND_ERASE_MIN_BLOCK_SEG) = 12;
    PROP(uint32_t, BEAR_DELAY_TIME) = 10;
    PROP(uint32_t, BONUS_MODE_EXPLORE_INTERVAL) = 15;  // between two specials fired
    PROP(uint32_t, SWAP_SEG) = 10;
    PROP(float, CONSTANT_WIN_BOOSTER_FLY) = 0.5f;
    PROP(float, QILANG_IME_STEP) = 8;  // idle seconds before the board plays its wave

    // How blasts shake the pieces around them: AREA counts cells, FORCE board pixels.
    PROP(float, PUSH_ROTATE_RATIO) = 0.5f;  // degrees for each pixel
    PROP(float, PUSH_BONUS_ATT) = 0.36f;    // how far a piece springs back past its place, as a part of its way
    PROP(float, PUSH_DOUBLE_BOMB_WAIT) = 0.3f;
    PROP(int, PUSH_AREA_ROCKET) = 2;
    PROP(int, PUSH_FORCE_ROCKET) = 80;
    PROP(float, PUSH_TIME_ROCKET) = 1;
    PROP(float, PUSH_SPEED_ROCKET) = 0.3f;
    PROP(int, PUSH_AREA_BOMB) = 4;
    PROP(int, PUSH_FORCE_BOMB) = 100;
    PROP(float, PUSH_TIME_BOMB) = 1;
    PROP(float, PUSH_SPEED_BOMB) = 0.3f;
    PROP(int, PUSH_AREA_2ROCKET) = 3;
    PROP(int, PUSH_FORCE_2ROCKET) = 100;
    PROP(float, PUSH_TIME_2ROCKET) = 1;
    PROP(float, PUSH_SPEED_2ROCKET) = 0.3f;
    PROP(int, PUSH_AREA_2BOMB) = 7;
    PROP(int, PUSH_FORCE_2BOMB) = 100;
    PROP(float, PUSH_TIME_2BOMB) = 1;
    PROP(float, PUSH_SPEED_2BOMB) = 0.3f;
    PROP(float, PUSH_DELAY_HVLINE) = 0.3f;
    PROP(int, PUSH_AREA_HVLINE) = 2;
    PROP(int, PUSH_FORCE_HVLINE) = 100;
    PROP(float, PUSH_TIME_HVLINE) = 0.15f;
    PROP(float, PUSH_SPEED_HVLINE) = 0.07f;
    PROP(float, PUSH_DELAY_3LINE) = 0.1f;
    PROP(int, PUSH_AREA_3LINE) = 2;
    PROP(int, PUSH_FORCE_3LINE) = 100;
    PROP(float, PUSH_TIME_3LINE) = 0.15f;
    PROP(float, PUSH_SPEED_3LINE) = 0.07f;

    // Nothing reads these, but the format has them: a file that sets one still loads.
    PROP(float, Square_Double_Extra_Delay) = 0.1f;
    PROP(uint32_t, FALL_INTERVAL) = 2;
    PROP(int, FALL_BLOCK_INTERVAL) = 3;
    PROP(uint32_t, FALL_DECELERATION) = 30;
    PROP(float, FALL_INERTIA) = 80;
    PROP(float, FALL_BOUNCE) = 10;
    PROP(float, FALL_BOUNCE_HEIGHT) = 2;
    PROP(uint32_t, HONEY_ERASE_MIN_BLOCK_SEG) = 20;
    PROP(uint32_t, BONUS_MODE_TURN_INTERVAL) = 4;
    PROP(int, PUSH_ELA_RATIO) = 70;
    PROP(int, PUSH_FRC_RATIO) = 600;
    PROP(int, PUSH_MAX_SPEED) = 400;
    PROP(int, PUSH_BOMB_AREA) = 5;
    PROP(int, PUSH_BOMB_FORCE) = 80;
    PROP(int, PUSH_DOUBLE_BOMB_AREA) = 7;
    PROP(float, PUSH_LINE_SPEED) = 0.07f;
    PROP(int, PUSH_LINE_AREA) = 1;
    PROP(int, PUSH_LINE_FORCE) = 300;
    PROP(float, PUSH_LINE_DELAY) = 0.3f;
    PROP(int, PUSH_3x3SQUARE_AREA) = 4;
    PROP(int, PUSH_3x3SQUARE_FORCE) = 130;
    PROP(int, PUSH_SQUARE_FORCE) = 80;
    PROP(float, PUSH_SQUARE_SPEED) = 0.5f;
    PROP(int, PUSH_THREE_LINE_AREA) = 2;
    PROP(float, PUSH_THREE_LINE_DEALY) = 0.1f;
};

// What the boards of all levels share.
class VEraseConfig {
public:
    // The settings of the scene object "SegmentConsts" when there is one, else of the template of that name.
    static const VSegmentConfig& segConfig();
    static const VElementConfig& elementConfig();
    static const VErasePreloadConfig& preloadConfig();
};
}  // namespace VMatch3
