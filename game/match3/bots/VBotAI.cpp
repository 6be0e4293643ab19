#include "game/match3/bots/VBotAI.h"

#include "game/match3/bots/VAiDecision.h"
#include "game/match3/engine/Forecast.h"
#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSwapOverUtil.h"

namespace VMatch3 {
using AIMove = VBotAI::AIMove;

bool AIMove::Hits(VCoordinate co) const {
    return std::ranges::any_of(msgRsp.patterns, [&](const MsgPtr& message) { return message->elements.Contains(co); });
}

void VBotAI::SetAiLevel(int level) { level_ = static_cast<AiLevel>(std::clamp(level, 1, 5) - 1); }

// ---- all moves ----
static Shared<AIMove> forecastTap(VCoordinate co, VEraseFlow& flow) {
    VEraseElement* target = flow.eraseMap().GetCell(co)->MsgTarget(MSG_DOUBLE_TAP);
    if (!target) return nullptr;
    auto move = Shared<AIMove>::Make();
    move->type = VBotAI::AIMoveType::TAP;
    move->coFrom = co;
    move->nameFrom = target->name;
    VMsgUtil::SendMsg(*target, *VPatternHelper::DoubleTapPattern(flow.eraseMap(), co), flow, move->msgRsp);
    return move;
}

// Who stands beside a match hears of it too: many obstacles fall that way. The last match tells first, as a careless
// choice looks at the last message.
static void addNotices(Msgs& matches, const VEraseMap& map) {
    Msgs notices;
    for (auto last = matches.rbegin(); last != matches.rend(); ++last) {
        const MsgPtr& match = *last;
        if (!VMsgUtil::ShouldNotifyNeighbor(match->msg)) continue;
        VPatternHelper::Neighbors neighbors(map);
        for (VCoordinate co : match->elements) {
            const VEraseCell* cell = map.GetCell(co);
            const VEraseElement* target = cell ? cell->MsgTarget(match->msg) : nullptr;
            if (target) neighbors.AddBeside(*cell, *target);
        }
        if (MsgPtr notice = neighbors.Notice(*match)) notices.push_back(notice);
    }
    matches.insert(matches.end(), notices.begin(), notices.end());
}

// The two have changed places already: what was dragged from `from` lies at `to`.
static Shared<AIMove> forecastSwap(VCoordinate from, VCoordinate to, Msgs& matches, VEraseFlow& flow) {
    VEraseElement &dragged = *flow.eraseMap().GetElementOrEmpty(to, VElementLayer::OBJECT),
                  &other = *flow.eraseMap().GetElementOrEmpty(from, VElementLayer::OBJECT);
    auto move = Shared<AIMove>::Make();
    move->coFrom = from;
    move->coTo = to;
    move->nameFrom = dragged.name;
    move->nameTo = other.name;
    VSwapOverUtil::DoSwap(dragged, other, matches, flow, move->msgRsp);
    return move;
}

static void addSwaps(VCoordinate from, VCoordinate to, VPatternUtil::MoveFinder& finder, VEraseFlow& flow,
                     VBotAI::Moves& moves) {
    using enum VEraseMsgResponse::SwapType;
    VEraseMap& map = flow.eraseMap();
    VPatternUtil::Elements matching;
    if (finder.WouldMatch(from, to)) matching.push_back(map.GetElement(from, VElementLayer::OBJECT));
    if (finder.WouldMatch(to, from)) matching.push_back(map.GetElement(to, VElementLayer::OBJECT));
    map.SwapElement(from, to);
    Msgs matches = VPatternHelper::PatternMsgs(map, VPatternUtil::FindErasePatterns(map, matching));
    addNotices(matches, map);
    auto move = forecastSwap(from, to, matches, flow);
    const auto type = move->msgRsp.swapType;
    if (type != INVAILD) moves.push_back(move);
    if (type == IRREVERSIBLE) moves.push_back(forecastSwap(to, from, matches, flow));
    map.SwapElement(from, to);
}

VBotAI::Moves VBotAI::AllPossibleMoves() const {
    const VEraseMap& map = flow_->eraseMap();
    const Forecast forecast(*flow_);  // puts back what the questions leave behind
    VPatternUtil::MoveFinder finder(map);
    Moves moves;
    for (VCoordinate co : map.currentSubArea().Columns()) {
        if (!map.GetCell(co)) continue;
        if (auto tap = forecastTap(co, *flow_)) moves.push_back(tap);
        for (VDirection direction : {VDirection::RIGHT, VDirection::TOP})
            if (finder.IsMove(co, co + direction)) addSwaps(co, co + direction, finder, *flow_, moves);
    }
    return moves;
}

// ---- the choice ----
Shared<AIMove> VBotAI::GetMove() const {
    using enum VAiDecision::AiDecisionType;
    static constexpr std::array decisionNormalMode{SPECIAL_SWAP, MERGE_OR_TARGET, OBSTACLE, FALL_BACK};
    static constexpr std::array decisionSuccessMode{SPECIAL_SWAP, TARGET, MERGE_SPECIAL, OBSTACLE, FALL_BACK};
    Moves moves = AllPossibleMoves();
    if (moves.empty()) {
        Log::Info("Ai can't find next move!");
        return nullptr;
    }
    VAiDecisionFlow decision(*flow_, std::move(moves));
    if (isSuccessMode_)
        decision.Run(decisionSuccessMode, level_);
    else
        decision.Run(decisionNormalMode, level_);
    return decision.moves()[0];
}
}  // namespace VMatch3
