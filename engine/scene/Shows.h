// Routines that a player watches. Another screen may cover theirs at any time, also while they still wait for an
// answer: then they stand still, and go on when it is seen again. Any other routine ends with its object's being
// hidden.
//
//   StartShow(*this, ClimbToItsPlace(rows));
#pragma once
#include "engine/scene/Component.h"

RoutineHandle StartShow(Component& host, Routine show);
