#pragma once
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
NAMED_ENUM(VEraseDropType, NORMAL, GENERATE, AIR, TRANS, ENTER_SUBAREA)

// The moves of a falling element that are still to be shown, oldest first. Without a board view nobody shows them: the
// flow clears them after each step.
struct VDropInfo {
    struct Move {
        VEraseDropType dropType{};
        VCoordinate from, to;
        // Through air or a worm hole an element makes two moves: 1 leaves its cell, 2 enters the next one. A new
        // element has 1 when a special generator made it. All else is 0.
        int state = 0;
        bool triggered = false;  // the view has begun to show it
        int sideOffset() const { return (from.x > to.x) - (from.x < to.x); }
    };
    Vector2 position;  // where the view is
    float fallingSpeed = 0;

    bool hasMove() const { return next_ < moves_.size(); }
    bool isFinalMove() const { return next_ + 1 == moves_.size(); }
    bool isGen() const { return hasMove() && moves_[next_].dropType == VEraseDropType::GENERATE; }
    Move& currentMove() { return moves_[next_]; }
    void AddDrop(VCoordinate from, VCoordinate to, int state, VEraseDropType type) {
        moves_.push_back({type, from, to, state});
    }
    void finishCurrentMove() {
        if (hasMove() && ++next_ == moves_.size()) Clear();
    }
    void Init(const VDropInfo& other) { *this = other; }
    void Clear() {
        moves_.clear();
        next_ = 0;
    }

private:
    std::vector<Move> moves_;
    size_t next_ = 0;
};
}  // namespace VMatch3
