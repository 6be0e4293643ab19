#include "game/activities/extralevel/VExtraLevelButton.h"

#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VExtraLevelButton, "VExtraLevelButton");
static const HomeButton extraLevelButton("Button-extra-level", HomeColumn::Right, 160, "extra_level");

using Helper = VExtraLevelHelper;

void VExtraLevelButton::Start() {
    VEventButton::Start();
    Listen<GameEvents::ExtraLevelUpdated>([this](auto&) { UpdateUI(); });
}

bool VExtraLevelButton::ShouldShowButton() const {
    return Helper::IsEventRunning() && !Helper::IsEventCompleted() && Helper::IsOtaBundleReady();
}

void VExtraLevelButton::UpdateOtherUI() { ShowIconOf(Helper::EventEntry(), Icon); }
