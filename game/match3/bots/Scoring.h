// How the steps of the bot's choice compare moves by the cells that their messages hit.
#pragma once
#include "game/match3/bots/VBotAI.h"
#include "game/runtime/GameUtils/Random.h"

namespace VMatch3::BotScoring {
using AIMove = VBotAI::AIMove;
using Moves = VBotAI::Moves;

inline bool IsSwap(const AIMove& move) { return move.type == VBotAI::AIMoveType::SWAP; }
inline const VEraseElement& ObjectAt(const VEraseMap& map, VCoordinate co) {  // the placeholder where there is none
    return *map.GetElementOrEmpty(co, VElementLayer::OBJECT);
}

// The moves with the highest value, in their order: none when all are below the least.
template <class Value> Moves Highest(const Moves& moves, double least, Value value, double tolerance = 0) {
    std::vector<double> values;
    for (auto& move : moves) values.push_back(value(*move));
    double best = least;
    for (double v : values) best = std::max(best, v);
    Moves highest;
    for (size_t i = 0; i < moves.size(); ++i)
        if (values[i] >= best - tolerance) highest.push_back(moves[i]);
    return highest;
}

// Calls f while the board is as the swap leaves it, since that is what the messages of the move will meet.
template <class F> auto AfterSwap(const AIMove& move, VEraseMap& map, F f) {
    if (!IsSwap(move)) return f();
    map.SwapElement(move.coFrom, move.coTo);
    auto result = f();
    map.SwapElement(move.coFrom, move.coTo);
    return result;
}

// The value of a move is the sum of what its messages do in each cell: value(message, cell).
template <class Value> double SumOfCells(const AIMove& move, VEraseMap& map, Value value) {
    return AfterSwap(move, map, [&] {
        double sum = 0;
        for (auto& message : move.msgRsp.patterns)
            for (VCoordinate co : message->elements) sum += value(*message, co);
        return sum;
    });
}

// How a careless player chooses: any move of which the last cell that it hits is a good one.
template <class IsGood> Moves AnyWithGoodLastCell(const Moves& moves, VEraseMap& map, IsGood isGood) {
    Moves good;
    for (auto& move : moves) {
        const auto& messages = move->msgRsp.patterns;
        auto last = std::find_if(messages.rbegin(), messages.rend(), [](auto& m) { return !m->elements.empty(); });
        if (last == messages.rend()) continue;
        if (AfterSwap(*move, map, [&] { return isGood(**last, (*last)->elements.back()); })) good.push_back(move);
    }
    if (good.empty()) return {};
    return {GameUtils::RandomElement(good)};
}

inline bool IsEarly(const VEraseRuntimeData& runtime) { return runtime.GetMoveOrTimeProcess() > 0.3f; }
}  // namespace VMatch3::BotScoring
