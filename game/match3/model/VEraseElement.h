// One thing on the board: a piece, a special, a cover, a piece of ground, an obstacle.
#pragma once
#include "engine/core/Object.h"
#include "game/match3/model/VDropInfo.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/tables/defs/VTableM3Element.h"

namespace VMatch3 {
class VEraseCell;
class VEraseElementView;

// What m3_element says about a kind, as the rules read it thousands of times a second. Flags are on only when
// exactly 1.
struct VElementKind {
    static const VElementKind& Of(VElementName name);
    static void Load();  // after the tables have changed; every new board does it

    VElementName name{};
    VElementGroup group{};
    VElementLayer layer{};
    int width = 1, height = 1;
    int color = 0;         // 1 to 6, 0 for none
    int exploreBlock = 0;  // 2 stops blasts, 0 lets them through, 1 leaves it to what lies below
    int rocketOrder = 0, rocketWeight = 0;
    bool canDrop = false, canMatch = false, canErase = false, canSwap = false, canShuffle = false;
    bool forzen = false, hide_object = false, hideLowerLayerAppear = false;
    bool pass_same_level_msg = false, pass_neighbor_msg = false;
    bool SpreadBlock = false, SpreadJam = false;
    Row<VTableM3Element::Entry> cfg;  // none when the table has no such row

protected:
    VElementKind() = default;
    int level_ = 0;
};

class VEraseElement : public VElementKind {
public:
    enum CommonIntKey {  // nothing uses FALL_ENDED, ERASE_COOLING_DOWN and LOCKJEWELRY
        OPERATED,
        PARTTEN_CHECK_TURN,
        MATCHING,
        FALLING,
        GENERATED_THIS_TURN,
        FALL_ENDED,
        LEVEL,
        FALLING_SPEED,
        FALLING_LEN,
        COLOR,
        MATCHING_STATE,
        ERASE_COOLING_DOWN,
        LOCKJEWELRY,
        ROCKET_ERASED,
        ERASE_COUNT,
        IS_TRIGGERED,
        COMMON_COUNT
    };
    static constexpr size_t MSG_BUFFER_COUNT = 20;

    VEraseElement(VElementName name, std::string_view param, VCellShape shape);
    virtual ~VEraseElement() = default;
    VEraseElement(const VEraseElement&) = delete;

    const int id;
    const VCellShape shape;
    std::string param;       // from the level file or the generator; its meaning depends on the kind
    VCoordinate coordinate;  // the lower left one of its cells
    VDropInfo dropInfo;
    VEraseCell* currentCell = nullptr;     // none when it is off the board
    bool isActive = true;                  // an open flap is passed as if it were not there
    bool isCycleDrop = false;              // made by a generator's cycle: limits with a total don't count it
    bool isMagicTurn = false;              // a magic piece has made this special, whose rocket leaves later
    bool isMovedByShuffleBooster = false;  // though automatic shuffles leave it in place

    Ref<VEraseElementView> view;    // none without a board on screen
    bool isViewReleased = false;    // no view is made for it again
    bool IsMainPageElement = true;  // pieces of other pages don't take a tournament's colour

    virtual int level() const { return level_; }  // hits that it still takes
    // Asked when m3_msg gives it an action for the message: false ignores the message.
    virtual bool CanHandleMsgExt(VMsgName, int /*color*/) const { return true; }

    void SetCoordinate(VCoordinate co) { coordinate = co; }
    auto GetCoordinates() const { return VMapArea(coordinate.x, coordinate.y, width, height).Columns(); }
    int GetCommonValue(CommonIntKey key) const { return marks.common[key]; }
    void SetCommonValue(CommonIntKey key, int value) { marks.common[key] = value; }
    struct Marks {  // what a forecast may change, and puts back
        std::array<int, COMMON_COUNT> common{};
        std::array<uint32_t, MSG_BUFFER_COUNT> taken{};  // the last groups; the next one goes to takenCount modulo size
        uint32_t takenCount = 0;
    } marks;
    bool IsNoRocketTargetMatching() const;
    const std::string& GetGroupString() const { return VEraseDefine::GetGroupString(group); }
    bool IsFestivalCurrency() const;
    bool IsBakeCakeFork() const;
    void ReplaceElement(VElementName newName);  // another kind in the same place

    // False when it has taken this group of messages already. Group 0 is always taken.
    bool HandleMsg(uint32_t groupId);
    void ClearMsgGroupBuffer() { marks.takenCount = 0; }

    // A chain of messages with one origin hits an element once in Multi_Erase_CD_Seg ticks. The forms for forecasts
    // work on a copy that each hit makes anew: what the forecast itself has hit does not count.
    bool HandleOriginMsg(uint32_t origin, uint32_t tick) { return handle(origins_, origin, tick); }
    void ClearOriginMsg(uint32_t tick) { forget(origins_, tick); }
    bool HandleOriginMsgSimulate(uint32_t origin, uint32_t tick) { return handle(simulated_ = origins_, origin, tick); }
    void ClearOriginMsgSimulate(uint32_t tick) { forget(simulated_, tick); }
    void CopyOriginMsg(const VEraseElement& old) { origins_ = old.origins_; }

private:
    struct Origin {
        uint32_t id, tick;
    };
    using Origins = std::vector<Origin>;
    static bool handle(Origins& known, uint32_t origin, uint32_t tick);
    static void forget(Origins& known, uint32_t tick);

    Origins origins_, simulated_;
    static inline int made_ = 0;
};
}  // namespace VMatch3
