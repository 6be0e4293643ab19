#include "game/activities/extralevel/VMainExtraLevelRewardProgress.h"

#include "engine/motion/Tween.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"

TYPE_NAME(VMainExtraLevelRewardProgress, "VMainExtraLevelRewardProgress");
TYPE_NAME(ProgressChest, "ProgressChest");

using Helper = VExtraLevelHelper;

// ---- a chest ----

void ProgressChest::Show(int index, int levelNum) {
    _index = index;
    descText->text = std::to_string(levelNum);
}

void ProgressChest::SetChestStatus(bool isOpen) {
    goClosedChest->SetActive(!isOpen);
    goOpenChest->SetActive(isOpen);
}

void ProgressChest::OnClick() { object->GetAbove<VMainExtraLevelRewardProgress>()->OnClickChest(_index); }

// ---- the way ----

float VMainExtraLevelRewardProgress::PartOf(int levelIndex) {
    return static_cast<float>(levelIndex) / static_cast<float>(std::max(1, Helper::MaxLevelNum()));
}

void VMainExtraLevelRewardProgress::Start() {
    auto edition = Helper::ExtraLevelEntry();
    if (!edition) return;
    const float length = progressImg->object->Get<Rect>()->Size().x;
    for (int i = 0; i < progressChests.Count(); ++i) {
        progressChests[i]->Show(i, edition->GetChestLevelByIndex(i));
        progressChests[i]->object->position = {length * (PartOf(edition->GetChestLevelByIndex(i)) - 0.5f), 0};
    }
}

void VMainExtraLevelRewardProgress::UpdateProgressUi(int levelIndex) {
    progressImg->fill = PartOf(levelIndex);
    UpdateChest();
}

void VMainExtraLevelRewardProgress::UpdateChest() {
    auto edition = Helper::ExtraLevelEntry();
    if (!edition) return;
    for (int i = 0; i < progressChests.Count(); ++i)
        progressChests[i]->SetChestStatus(Helper::EventData()->IsProcRewardClaimed(edition->GetChestIdByIndex(i)));
}

Routine VMainExtraLevelRewardProgress::MoveTo(int levelIndex) {
    constexpr float seconds = 0.5f;
    const Ref<Image> bar = progressImg;
    Tween::Value(bar, bar->fill, PartOf(levelIndex), seconds, [bar](float part) { bar->fill = part; });
    co_await Seconds(seconds);
    bar->fill = PartOf(levelIndex);
}

void VMainExtraLevelRewardProgress::OnClickChest(int chestIndex) {
    if (auto edition = Helper::ExtraLevelEntry())
        bubble->ShowChest(chestIndex, edition->GetChestIdByIndex(chestIndex),
                          progressChests[chestIndex]->object->WorldPosition());
}
