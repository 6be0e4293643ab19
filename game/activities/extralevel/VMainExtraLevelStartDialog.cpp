#include "game/activities/extralevel/VMainExtraLevelStartDialog.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VMainExtraLevelStartDialog, "Main_Extra_Level_Start_Dialog");

using Helper = VExtraLevelHelper;

std::string VMainExtraLevelStartDialog::ActivityTag() const { return Helper::ActivityTag; }

void VMainExtraLevelStartDialog::Start() {
    Repeat(1, [this] { UpdateCountDownUi(); });
    UpdateCountDownUi();
}

void VMainExtraLevelStartDialog::UpdateCountDownUi() {
    if (const int left = Helper::GetCountDown(); left > 0) TxtTime->text = GameUtils::DurationToHMSOrDayUnified(left);
}

void VMainExtraLevelStartDialog::OnClick() {
    CloseAndPreserveMask([] { Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {})); });
}
