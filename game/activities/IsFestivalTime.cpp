#include "game/activities/IsFestivalTime.h"

#include "game/festival/VFestivalHelper.h"

bool IsFestivalTime() {
    // An event may open at the login before the festivals are decided.
    if (!VFestivalHelper::FestivalInfoInitedWhenLogin()) Send<GameEvents::ForceInitFesInfo>();
    return VFestivalHelper::IsDuringFestivalOTGenerally(VFestivalHelper::LatestFestival()) ||
           !VFestivalHelper::CurrentRunningFestival().empty();
}
