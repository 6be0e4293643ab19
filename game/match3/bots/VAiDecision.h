// A step of the bot's choice: it keeps the moves that it likes best.
#pragma once
#include <span>

#include "game/match3/bots/VBotAI.h"

namespace VMatch3 {
class VAiDecision {
public:
    MEMBER_ENUM(AiDecisionType, NULL_, SPECIAL_SWAP, LINK_SPECIAL, MERGE_SPECIAL, TARGET, MERGE_OR_TARGET, OBSTACLE,
                FALL_BACK, MERGE_COLOR_ERASE, BOOSTER_TARGET)
    using AIMove = VBotAI::AIMove;
    using Moves = VBotAI::Moves;

    virtual ~VAiDecision() = default;
    virtual Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const = 0;  // empty: it likes none better

    static Own<VAiDecision> GetDecision(AiDecisionType type, AiLevel level);
};

// The moves that are still in question.
class VAiDecisionFlow {
public:
    VAiDecisionFlow(VEraseFlow& eraseFlow, VBotAI::Moves moves) : eraseFlow_(eraseFlow), moves_(std::move(moves)) {}
    void Run(std::span<const VAiDecision::AiDecisionType> steps, AiLevel level);  // until one is left
    const VBotAI::Moves& moves() const { return moves_; }

private:
    VEraseFlow& eraseFlow_;
    VBotAI::Moves moves_;
};

// Makes specials first and serves the targets when the level comes to its end.
class VAIMergeOrTarget : public VAiDecision {
public:
    explicit VAIMergeOrTarget(AiLevel level) : level_(level) {}
    Moves MakeDecision(const Moves& moves, VEraseFlow& flow) const override;

private:
    const AiLevel level_;
};
}  // namespace VMatch3
