// What tutorials want to know of the level that is being played.
#pragma once
#include "game/match3/game/PlayTypes.h"
#include "game/palace/NodeKey.h"

struct RunningLevel {
    static std::optional<RunningLevel> Now();   // none outside a level
    static bool HasBoard();                     // with cells on it
    static Vector2 MiddleOfCell(Vector2 cell);  // in the world

    int id = 0;
    VMatch3::VGameMode mode{};
    bool isCoinLevel = false;
    std::optional<Palace::NodeKey> palaceNode;
};
