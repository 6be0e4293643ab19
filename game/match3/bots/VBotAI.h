// The automatic player of a board: it lists every move that the board would accept, learns what each would set off, and
// narrows the list down until one is left.
#pragma once
#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3 {
enum class AiLevel { Level_1, Level_2, Level_3, Level_4, Level_5 };

class VBotAI {
public:
    MEMBER_ENUM(AIMoveType, SWAP, TAP)
    struct AIMove {
        AIMoveType type{};
        VCoordinate coFrom, coTo;  // a tap has no target
        VElementName nameFrom{}, nameTo{};
        VEraseMsgResponse msgRsp;  // what it would do
        bool Hits(VCoordinate co) const;
    };
    using Moves = List<Shared<AIMove>>;

    // In success mode the targets of the level come before the making of specials.
    explicit VBotAI(bool isSuccessMode = false) : isSuccessMode_(isSuccessMode) {}
    void SetAiLevel(int level);  // from 1 to 5, the strongest
    void Init(VEraseFlow& flow) { flow_ = &flow; }

    // Only for a board that waits for input.
    Moves AllPossibleMoves() const;
    Shared<AIMove> GetMove() const;  // none when the board accepts no move

private:
    const bool isSuccessMode_;
    AiLevel level_ = AiLevel::Level_1;
    VEraseFlow* flow_ = nullptr;
};
}  // namespace VMatch3
