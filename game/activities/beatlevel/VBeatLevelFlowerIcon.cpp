#include "game/activities/beatlevel/VBeatLevelFlowerIcon.h"

#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VBeatLevelFlowerIcon, "VBeatLevelFlowerIcon");
static const HomeButton flowerButton("Button-flower", HomeColumn::Right, 20, "beat_level");

using Helper = VBeatLevelHelper;

void VBeatLevelFlowerIcon::Start() {
    VEventButton::Start();
    Listen<BeatLevelProp::State>([this](auto&) { UpdateUI(); });
}

bool VBeatLevelFlowerIcon::ShouldShowButton() const {
    return Helper::IsActivityOpen() && Helper::ShowIcon(Helper::GetBeatLevelType());
}

void VBeatLevelFlowerIcon::UpdateOtherUI() {
    Icon->sprite = Helper::GetIconPathForBeatLevelId(Helper::BeatLevelData().beatLevelId());
    TimeNode->SetActive(!Helper::IsFinished());
    finishFlag->SetActive(Helper::IsFinished());
}

void VBeatLevelFlowerIcon::OnClickButton() {
    if (!ShouldShowButton()) return;
    auto dialog = Helper::ShowBeatLevelOpenDialog(Helper::BeatLevelData().beatLevelId(), {}, true);
    if (!dialog) GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
}
