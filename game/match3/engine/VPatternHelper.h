// Builds erase messages: which cells a match, a special or a booster reaches, and after how many ticks.
#pragma once
#include "game/match3/engine/VMapPickeUtil.h"
#include "game/match3/engine/VPatternUtil.h"

namespace VMatch3::VPatternHelper {
using Cells = List<VCoordinate>;

// Ticks until a rocket that starts now lands. Each call books a landing, as rockets land one after the other.
uint32_t GetNextRocketDelay(const VEraseMap& map, uint32_t tick);

// ---- single messages ----
MsgPtr CreateEraseMsg(VMsgName msg, const VEraseMsg::Cells& elements, uint32_t segDelay = 0, uint32_t segCount = 0,
                      VElementLayer startLayer = VElementLayer::NULL_);
MsgPtr HoldElementMsg(VCoordinate co, uint32_t segCount);
MsgPtr SameLevelPattern(VCoordinate co, uint32_t groupId, uint32_t originId);
MsgPtr NeighborPattern(const VEraseMsg::Cells& cos, uint32_t groupId, uint32_t originId, int color);
// The cells beside what a message hits, which hear of it.
class Neighbors {
public:
    explicit Neighbors(const VEraseMap& map) : map_(map) {}
    void AddBeside(const VEraseCell& cell, const VEraseElement& hit);
    MsgPtr Notice(const VEraseMsg& cause) const;  // none when nobody hears it

private:
    const VEraseMap& map_;
    Cells cells_;  // each once
    int color_ = 0;
};
MsgPtr PassNeighborMsg(const VEraseMap& map, VCoordinate co, uint32_t delay, uint32_t groupId, uint32_t originId);
MsgPtr SwapPattern(const VEraseMap& map, const VEraseElement& from, const VEraseElement& to);  // to the special
MsgPtr DoubleTapPattern(const VEraseMap& map, VCoordinate co);
MsgPtr SpadeTapPattern(VCoordinate co, uint32_t delay);
MsgPtr BoomSetTapPattern(const VEraseMap& map, VCoordinate co);
MsgPtr SpadeItemNormalPattern(VCoordinate co, uint32_t delay);
MsgPtr BonusTime(VCoordinate co);
MsgPtr CreateJamPattern(const VEraseMsg::Cells& cos, VCoordinate center, uint32_t delay,
                        VElementLayer startLayer = VElementLayer::NULL_);
MsgPtr EraseSquareSquare_SingleCell(VCoordinate co, uint32_t delay, uint32_t originId);     // one rocket's blow
MsgPtr SquareCombPattern(VCoordinate co, VMsgName msg, uint32_t delay, uint32_t originId);  // what a rocket brings
MsgPtr EnergyBomb(const VEraseMap& map, const VEraseElement& e);  // to the bomb that e charges, which now needs less
bool HasJamsInElements(std::initializer_list<const VEraseElement*> elements);  // jam in their cells

// ---- matches ----
Msgs PatternMsgs(const VEraseMap& map, const List<VErasePattern>& patterns);

// ---- waves: empty when they reach nothing ----
struct LineOptions {
    bool hasJam = false;  // spreads jam from the start
    uint32_t groupId = 0, originId = 0;
    uint32_t delay = 0;
    bool ignoreCenter = false, isBooster = false;
};
struct Line {
    Msgs messages;
    VCoordinate begin, end;  // left and right, or up and down: where the effect flies to
};
Line EraseH(const VEraseMap& map, VCoordinate co, const LineOptions& options);
Line EraseV(const VEraseMap& map, VCoordinate co, const LineOptions& options);

struct Blast {
    Msgs messages;
    Cells cells;
};
// An origin of 0 makes the wave its own origin; only a square keeps it.
Msgs EraseBomb(const VEraseMap& map, VCoordinate co, const Cells& cells, bool hasJam, uint32_t originId);
Msgs EraseSuperBomb(const VEraseMap& map, VCoordinate co, const Cells& cells, bool hasJam, uint32_t originId);
Blast EraseSquare(const VEraseMap& map, VCoordinate co, uint32_t originId, uint32_t delay);
Blast EraseSquareSquare(const VEraseMap& map, VCoordinate co, uint32_t delay, uint32_t originId);
Blast EraseThreeLine(const VEraseMap& map, VCoordinate co, uint32_t originId);
Msgs EraseFullScreen(const VEraseMap& map, const Cells& cells, VCoordinate co, uint32_t originId);
Msgs ErasePaw(const VEraseMap& map, VCoordinate center, uint32_t delay, uint32_t originId, bool hasJam);
Msgs TriggerButtonChain(const VEraseMap& map, const VEraseElement& e);
MsgPtr EraseSpreadSandJar(const VEraseMap& map, VCoordinate center, uint32_t ignoreGroup);

// Jam over the area of a blast: none when neither the centre has some nor the blast brings it.
MsgPtr CreateJamArea(const VEraseMap& map, VCoordinate center, uint32_t delay, const Cells& area, bool hasJam);
Msgs CreateJamFullScreen(const VEraseMap& map, const Cells& cells, VCoordinate co, bool hasJam);
Msgs CreateJamThreeLine(const VEraseMap& map, VCoordinate co, bool hasJam);

struct Rays {
    Msgs messages;
    EraseAnimSink::Rays rays;        // without targets when there is nothing to hit
    uint32_t triggerFinishTime = 0;  // when the last special that they made has fired
};
// A colour-erase hits everything of a colour: that of the target, or the most frequent one.
Rays EraseColor(const VEraseMap& map, const VEraseElement& e, const VEraseElement& target, bool hasJam,
                uint32_t originId);
// A colour-erase that is swapped with a special turns the pieces into such specials, which fire one after the other.
Rays MagicTurnSpecial(VMsgName turnMessage, const VEraseMap& map, const VEraseElement& e, const VEraseElement& target,
                      bool hasJam, uint32_t groupId, uint32_t originId);

// The cells that the messages will hit, and when, with what the specials among them will reach. It marks specials as
// fired, so a forecast must not ask.
List<VEraseMsgResponse::CellData> GetPreEraseDate(const Msgs& messages, VEraseFlow& flow);
}  // namespace VMatch3::VPatternHelper
