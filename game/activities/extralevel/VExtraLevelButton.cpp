#include "game/activities/extralevel/VExtraLevelButton.h"

#include "game/runtime/GameUtils/Data.h"

TYPE_NAME(VExtraLevelButton, "VExtraLevelButton");

using Helper = VExtraLevelHelper;

void VExtraLevelButton::Start() {
    VEventButton::Start();
    Listen<GameEvents::ExtraLevelUpdated>([this](auto&) { UpdateUI(); });
}

bool VExtraLevelButton::ShouldShowButton() const {
    return Helper::IsEventRunning() && !Helper::IsEventCompleted() && Helper::IsOtaBundleReady();
}

void VExtraLevelButton::UpdateOtherUI() {
    if (auto event = Helper::EventEntry(); event && !GameUtils::IsConfigStringNull(event->Icon))
        Icon->sprite = event->Icon;
}
