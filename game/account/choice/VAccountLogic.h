// Asks the player which save he wants when two conflict. The login waits for his answer.
#pragma once
#include "game/runtime/VLogicBase.h"

class VAccountLogic : public VLogicBase {
    ON(GameEvents::UserProfilesMergeConflict);
    Routine AskUntilChosen();
    RoutineHandle _asking;
};
