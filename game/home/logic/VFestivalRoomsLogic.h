// The two rooms of the festival that runs, and what is left to settle of those that are over.
#pragma once
#include "game/runtime/VLogicBase.h"

class VFestivalRoomsLogic : public VLogicBase {
public:
    static void VerifyFestivalData();

private:
    ON(GameEvents::ForceCheckFestivalRoom) { TryUnlockFestivalRoom(); }
    ON(GameEvents::FestivalStart) { TryUnlockFestivalRoom(); }
    ON(GameEvents::FestivalStateUpdated, e);
    static void TryUnlockFestivalRoom();
};
