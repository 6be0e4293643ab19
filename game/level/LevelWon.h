// The moment in which a level is won: the last goal is reached, and nothing can take the win away. The modes and
// whoever counts wins book it now, as the game may end in the next frame. The celebration, the bonus and
// `EraseGameFinish` are still to come; what they add is booked then.
#pragma once
#include "game/events/VGameEvent.h"
#include "game/match3/game/VEraseRuntimeData.h"

namespace GameEvents {
EVENT(EraseLevelWon) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    CREATE(runtime);
};
}  // namespace GameEvents
