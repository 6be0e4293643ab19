#include "game/activities/weekly/VMainChallengeShortcutUI.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"

TYPE_NAME(VMainChallengeShortcutUI, "VMainChallengeShortcutUI");

void VMainChallengeShortcutUI::Start() {
    Listen<ChallengeProps::State>([this](auto&) { Refresh(); });
    Listen<ChallengeProps::RoomUnlocked>([this](auto&) { Refresh(); });
}

void VMainChallengeShortcutUI::Refresh() {
    Visible = VChallengeHelper::Data().IsOpen() && VChallengeHelper::isRoomUnlock();
    roomGo->SetActive(Visible);
}
