// What elements do with the messages that they take. A handler writes into the response what is to happen, and leaves
// the board as it is. Only what the next hit of the same tick must know is changed at once, as the count of a dish;
// while the flow forecasts, nothing that would last.
#pragma once
#include "game/match3/engine/VMsgUtil.h"

namespace VMatch3::VMsgUtil {
using Handler = std::remove_pointer_t<VMsgAction>;

// ---- pieces and obstacles ----
Handler Obstacle;  // only loses a level with each hit, as every group does that has no handler of its own
Handler Normal, Balloon, Coin, Shell, Dish, RainBowCake, BreadMachine, MouseHole, Phone, BubbleMachine, CollectionGen,
    GiftBox, SpreadSandJar, Button_Chain, Button_Chain_Trigger, RopeHead, RopeHeadWithoutColor, PackingBoxBorder,
    PackingBoxCenter;
EraseAnims BreakColorBox(EraseAnimSink& anims, VEraseElement& box);

// ---- making specials ----
Handler GenBomb, GenLineH, GenLineV, GenColorErase, GenSquareErase, GenBombWithoutScore, GenJam, GenSpreadSand,
    TurnSpecial, MagicTurnLineErase, MagicTurnBombErase, MagicTurnSquareErase;
// The place of a piece among those of its match, as they go one after the other.
int MatchOrder(const VEraseElement& e, const VEraseMsg& msg, const VEraseMap& map);

// ---- firing specials ----
Handler Line_H, Line_V, Bomb, Color_Erase, Square_Erase, MatchBomb, EnergyBomb, JamBag, Paw, SquareLineH, SquareLineV,
    SquareBomb;
void Square_Erase_With_Rocket_Number(VEraseElement& e, const VEraseMsg& msg, VEraseFlow& flow,
                                     VEraseMsgResponse& response, int baseCount);
// Returns the group of the wave that it sends.
uint32_t DoPawErase(VEraseElement& e, VEraseFlow& flow, VEraseMsgResponse& response, uint32_t originId, bool isCombined,
                    bool hasJam);
// Marks the cells that a wave will hit. A forecast marks none.
void MarkPreErase(const Msgs& wave, VEraseFlow& flow, VEraseMsgResponse& response);
// Marks nothing when one of these specials has marked its cells before.
void PreEraseOnce(std::initializer_list<VEraseElement*> specials, const Msgs& wave, VEraseFlow& flow,
                  VEraseMsgResponse& response);
struct Rocket {
    static constexpr float FIRST_ANGLE = 52;  // degrees; further rockets of a blast start ROCKET_ANGLE_STEP apart
    VCoordinate from, to;
    float angle = FIRST_ANGLE;
    const char* fx = "fx_cross_extra";
};
uint32_t LaunchRocket(const Rocket& rocket, VEraseFlow& flow, VEraseMsgResponse& response);  // ticks until it lands
// Only where the cell takes jam.
void SpreadJam(VCoordinate co, uint32_t delay, const VEraseFlow& flow, VEraseMsgResponse& response);
}  // namespace VMatch3::VMsgUtil
