#include "game/match3/bots/VAiDecision.h"

#include "game/match3/bots/DecisionSteps.h"
#include "game/match3/bots/Scoring.h"
#include "game/match3/bots/VAiTarget.h"

namespace VMatch3 {
using Moves = VAiDecision::Moves;

// A weak bot skips some steps, or runs them carelessly.
Own<VAiDecision> VAiDecision::GetDecision(AiDecisionType type, AiLevel level) {
    using enum AiDecisionType;
    using enum AiLevel;
    switch (type) {
        case SPECIAL_SWAP: return Own<VAiDecision>(new VAiSpecialSwap(level < Level_2));
        case LINK_SPECIAL: return Own<VAiDecision>(new VAiLinkSpecial());
        case MERGE_SPECIAL: return Own<VAiDecision>(new VAiMergeSpecial());
        case TARGET: return Own<VAiDecision>(new VAiTarget(level < Level_3));
        case MERGE_OR_TARGET: return Own<VAiDecision>(new VAIMergeOrTarget(level));
        case OBSTACLE: return Own<VAiDecision>(new VAiObstacle(level < Level_4));
        case FALL_BACK: return Own<VAiDecision>(new VAiFallback(level < Level_5));
        case MERGE_COLOR_ERASE: return Own<VAiDecision>(new VAiMergeColorErase());
        case BOOSTER_TARGET: return Own<VAiDecision>(new VAIBoosterTarget());
        default: throw Error("no such step: " + NameOf(type));
    }
}

void VAiDecisionFlow::Run(std::span<const VAiDecision::AiDecisionType> steps, AiLevel level) {
    for (VAiDecision::AiDecisionType step : steps) {
        Moves better = VAiDecision::GetDecision(step, level)->MakeDecision(moves_, eraseFlow_);
        if (!better.empty()) moves_ = std::move(better);
        if (moves_.size() == 1) return;
    }
}

Moves VAIMergeOrTarget::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    using enum AiDecisionType;
    static constexpr std::array early{BOOSTER_TARGET, MERGE_COLOR_ERASE, LINK_SPECIAL, MERGE_SPECIAL, TARGET};
    static constexpr std::array late{BOOSTER_TARGET, TARGET, MERGE_COLOR_ERASE, LINK_SPECIAL, MERGE_SPECIAL};
    VAiDecisionFlow decision(flow, moves);
    decision.Run(BotScoring::IsEarly(flow.runtime()) ? early : late, level_);
    return decision.moves();
}
}  // namespace VMatch3
