// says: these dates are of two zones
#include "game/runtime/Clocks.h"
bool hasBegun(LocalDate start) { return GameDate::Now() >= start; }
