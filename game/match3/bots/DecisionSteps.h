// What the steps of the bot's choice look for.
#pragma once
#include "game/match3/bots/VAiDecision.h"

namespace VMatch3 {
// The best swap of two specials.
class VAiSpecialSwap : public VAiDecision {
public:
    explicit VAiSpecialSwap(bool isWeak) : isWeak_(isWeak) {}
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;

private:
    const bool isWeak_;  // overlooks it
};

// What brings two specials together, one above the other.
class VAiLinkSpecial : public VAiDecision {
public:
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;
};

// What makes the most valuable special.
class VAiMergeSpecial : public VAiDecision {
public:
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;
};

// What matches five in a line, which makes a colour-erase.
class VAiMergeColorErase : public VAiDecision {
public:
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;
};

// Boosters are the player's: the bot knows no better move with one.
class VAIBoosterTarget : public VAiDecision {
public:
    Moves MakeDecision(const Moves&, VEraseFlow&) const override { return {}; }
};

// What hits the most obstacles.
class VAiObstacle : public VAiDecision {
public:
    explicit VAiObstacle(bool isWeak) : isWeak_(isWeak) {}
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;

private:
    int GetScore(const VEraseMap& map, const VEraseMsg& message, VCoordinate co) const;
    const bool isWeak_;  // takes any move that hits an obstacle
};

// What costs least: hits low on the board, below obstacles and targets, that waste no specials.
class VAiFallback : public VAiDecision {
public:
    explicit VAiFallback(bool isWeak) : isWeak_(isWeak) {}
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;

private:
    const bool isWeak_;  // takes any move
};
}  // namespace VMatch3
