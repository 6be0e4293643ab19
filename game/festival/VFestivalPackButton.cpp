#include "game/festival/VFestivalPackButton.h"

#include "game/festival/VFestivalHelper.h"

TYPE_NAME(VFestivalOvertimePackButton, "VFestivalOvertimePackButton");

using Helper = VFestivalHelper;

void VFestivalPackButton::Start() {
    initOn<GameEvents::FestivalStateUpdated, GameEvents::FestivalResLoadSuccess,
           GameEvents::FestivalIapPackageStateChanged, GameEvents::IAP_PurchaseSuccessFinal, UserDataProps::Level>();
    VTimedPackButton::Start();
}

VFestivalPackButton::Festival VFestivalPackButton::festival() const {
    return Helper::FestivalActive() ? HouseQueries::GetFestivalByFestivalId(Helper::CurrentRunningFestival()) : nullptr;
}

bool VFestivalPackButton::isOffered() const {
    Festival shown = festival();
    return shown && hasPack(shown);
}

bool VFestivalPackButton::isLoaded() const { return Helper::IsResourceLoaded(""); }
bool VFestivalPackButton::isDownloaded() const { return Helper::IsResourceDownloaded(); }
std::string VFestivalPackButton::icon() const { return iconOf(festival()); }
int VFestivalPackButton::secondsLeft() const { return ToInt(Helper::CurrentRunningFestivalLeftSecs()); }

// ---- the overtime ----
VFestivalPackButton::Festival VFestivalOvertimePackButton::festival() const {
    return VTableManager::GetFestivalByID(Helper::LatestFestivalId());
}
bool VFestivalOvertimePackButton::hasPack(Festival) const { return Helper::ShouldDisplayOvertimeSalePack(true); }
int VFestivalOvertimePackButton::secondsLeft() const { return Helper::FestivalOverTimePackCountdown(); }
void VFestivalOvertimePackButton::showPack() const { Helper::ShowFestivalOvertimePack(true, "click"); }
