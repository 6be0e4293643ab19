#pragma once
#include "game/match3/bots/VAiDecision.h"

namespace VMatch3 {
// What does the most for the targets of the level.
class VAiTarget : public VAiDecision {
public:
    explicit VAiTarget(bool isWeak) : isWeak_(isWeak) {}
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;

private:
    const bool isWeak_;  // takes any move that does something for a target
};
}  // namespace VMatch3
