// NOT THERE YET: no level runs.
#include "game/story/tutorials/RunningLevel.h"

std::optional<RunningLevel> RunningLevel::Now() { return std::nullopt; }
bool RunningLevel::HasBoard() { return false; }
Vector2 RunningLevel::MiddleOfCell(Vector2) { return {}; }
