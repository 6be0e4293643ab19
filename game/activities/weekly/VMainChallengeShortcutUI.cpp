#include "game/activities/weekly/VMainChallengeShortcutUI.h"

#include "game/activities/weekly/VChallengeHelper.h"

TYPE_NAME(VMainChallengeShortcutUI, "VMainChallengeShortcutUI");

void VMainChallengeShortcutUI::Start() {
    Listen<ChallengeProps::State>([this](auto& e) {
        Visible = e.state == VPeriodState::OPEN && VChallengeHelper::isRoomUnlock();
        roomGo->SetActive(Visible);
    });
}
