#include "game/activities/IsFestivalTime.h"

#include "game/festival/VFestivalHelper.h"

bool IsFestivalTime() {
    if (!VFestivalHelper::FestivalInfoInitedWhenLogin()) Send<GameEvents::ForceInitFesInfo>();
    return VFestivalHelper::IsDuringFestivalOTGenerally(VFestivalHelper::LatestFestival()) ||
           !VFestivalHelper::CurrentRunningFestival().empty();
}
