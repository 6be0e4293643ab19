#include "game/start/VLeavingLogic.h"

#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/notifications/VNotificationLogic.h"
#include "game/platform/analytics/VTrackingProvider.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"

LOGIC(VLeavingLogic, LogicPlace::last);  // what the others do when he leaves is kept too

void VLeavingLogic::registerEvents() {
    Listen(Application::paused, [](bool isAway) {
        if (isAway) KeepAll();
    });
    Listen(Application::quitting, [] { KeepAll(); });
}

// What would cost him most comes first. None of them may keep the others from it.
void VLeavingLogic::KeepAll() {
    engine::guard("keeping the save", &VUserDataLogic::SaveChanges);
    Preferences.Save();
    Secrets.Save();
    engine::guard("keeping the analytics", [] { VelSDK::VTracking::Instance().Keep(); });
    engine::guard("keeping the notifications",
                  [] { VGameRuntime::GetLogic<VNotificationLogic>()->HandleApplicationPause(true); });
    Files::Flush();
}
