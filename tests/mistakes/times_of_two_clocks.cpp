// says: these times are of two clocks
#include "game/runtime/Clocks.h"
bool isOver(ServerTime end) { return StableTime::Now() > end; }
