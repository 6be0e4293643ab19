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

Moves VAiDecision::Narrow(Moves moves, std::span<const AiDecisionType> steps, AiLevel level, VEraseFlow& flow) {
    for (AiDecisionType step : steps) {
        Moves better = GetDecision(step, level)->MakeDecision(moves, flow);
        if (!better.empty()) moves = std::move(better);
        if (moves.size() == 1) break;
    }
    return moves;
}

Moves VAIMergeOrTarget::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    using enum AiDecisionType;
    static constexpr std::array early{BOOSTER_TARGET, MERGE_COLOR_ERASE, LINK_SPECIAL, MERGE_SPECIAL, TARGET};
    static constexpr std::array late{BOOSTER_TARGET, TARGET, MERGE_COLOR_ERASE, LINK_SPECIAL, MERGE_SPECIAL};
    return Narrow(moves, BotScoring::IsEarly(*flow.runtime) ? early : late, level_, flow);
}
}  // namespace VMatch3
