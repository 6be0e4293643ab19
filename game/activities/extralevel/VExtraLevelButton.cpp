#include "game/activities/extralevel/VExtraLevelButton.h"

TYPE_NAME(VExtraLevelButton, "VExtraLevelButton");

using Helper = VExtraLevelHelper;

void VExtraLevelButton::Start() {
    VEventButton::Start();
    Listen<GameEvents::ExtraLevelUpdated>([this](auto&) { UpdateUI(); });
}

bool VExtraLevelButton::ShouldShowButton() const {
    return Helper::IsEventRunning() && !Helper::IsEventCompleted() && Helper::IsOtaBundleReady();
}

void VExtraLevelButton::UpdateOtherUI() { ShowIconOf(Helper::EventEntry(), Icon); }
