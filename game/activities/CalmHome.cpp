#include "game/activities/CalmHome.h"

#include "game/activities/weekly/VMainWeeklyChallengeDialog.h"
#include "game/ads/VAdLogic.h"
#include "game/room/VRoomView.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/story/VIntroManager.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/VUIManager.h"

bool IsHomeCalm() {
    auto top = VUIManager::GetTop();
    if (auto home = top.as<VMainDialog>()) {
        auto room = home->GetRoomView();
        if (home->HasDecorationShowing() || (room && room->IsDecorationMode())) return false;
    } else if (!top.as<VMainWeeklyChallengeDialog>()) {
        return false;
    }
    return !VStoryLogic::IsRunningOrDue() && !VIntroManager::Instance()->IsIntroRunning && !VAdLogic::ShowingAd &&
           !VPopDialogLogic::ShowingPopDialog();
}
