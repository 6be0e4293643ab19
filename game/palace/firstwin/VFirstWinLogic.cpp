#include "game/palace/firstwin/VFirstWinLogic.h"

#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/palace/firstwin/VMainFirstWinDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"

LOGIC(VFirstWinLogic, 1020);

// Its tickets are for the lucky draw: the first period waits until he knows that.
bool VFirstWinLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    const bool knowsTheDraw =
        EventData()->CloseUniqueId() > 0 || VUserData::Current()->LuckyDrawData->HasSpinnedForAtLeastOnce();
    return !knowsTheDraw || VBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState);
}

void VFirstWinLogic::On(LuckyDrawEvents::StartSpin&) {
    if (EventData()->CloseUniqueId() < 1) RefreshEventState();
}

void VFirstWinLogic::TryOpenEventMainDialog() {
    VUIManager::PushDialog<VMainFirstWinDialog>("Main_First_Win_Dialog", {.bundleName = VFirstWinHelper::BundleName()});
}
