#include "game/activities/beatlevel/VBeatLevelFlowerIcon.h"

#include "game/activities/beatlevel/VBeatLevelData.h"

TYPE_NAME(VBeatLevelFlowerIcon, "VBeatLevelFlowerIcon");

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
    if (ShouldShowButton()) Helper::ShowBeatLevelOpenDialog(Helper::BeatLevelData().beatLevelId(), {}, true);
}
