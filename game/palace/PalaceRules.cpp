#include "game/palace/PalaceRules.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"

// Who is new to the palace earns these events by winning levels in his first days there.
static bool isForNewcomers(Row<VTableEvent::Entry> event) {
    return VActivityHelper::CheckOwnerEventParamForActivityType(VActivityHelper::TagOf(event),
                                                                VActivityType::PalaceBeginner) ||
           VActivityHelper::CheckOwnerEventParamForActivityType(event->ConflictEventParam,
                                                                VActivityType::PalaceBeginner);
}

bool PalaceRules::CheckEventCanOpen(Row<VTableEvent::Entry> eventEntry) {
    if (!eventEntry) return false;
    if (!isForNewcomers(eventEntry)) return true;
    const VPalaceData& palace = SavedPalace::PalaceData();
    const VPalaceTimeData& season = palace.CurPalaceTime();
    if (palace.NewPlayerData.GetNewPlayerEndCountDown() > 0 ||
        palace.NewPlayerData.GetNewPlayerEndCoolingCountDown() > 0)
        return false;
    if (season.UniqueId() <= season.CloseUniqueId() || !palace.NewPlayerData.CheckInitNewPlayer()) return false;
    return std::ranges::none_of(VUserData::Current()->calenderData->runningEvents(), [&](auto& running) {
        auto row = VTableManager::GetEventByID(running->eventId);
        return row && VActivityHelper::TypeOf(row) == VActivityType::PalaceBeginner &&
               VActivityHelper::TagOf(row) == VActivityHelper::TagOf(eventEntry);
    });
}
