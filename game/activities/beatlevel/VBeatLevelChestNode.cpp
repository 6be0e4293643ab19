#include "game/activities/beatlevel/VBeatLevelChestNode.h"

#include "engine/ui/CanvasGroup.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"

TYPE_NAME(VBeatLevelChestNode, "VBeatLevelChestNode");

using Helper = VBeatLevelHelper;

void VBeatLevelChestNode::Init(bool clickOpenDialog) {
    _clickOpenDialog = clickOpenDialog;
    if (!clickOpenDialog) object->GetOrAdd<CanvasGroup>()->blocksRaycasts = false;
    timeRoot->Init(&Helper::ActivityCountDown);
    timeRoot->object->SetActive(!Helper::Is(Helper::BEATLEVEL_NEWER));
    ShowPoints(Helper::BeatLevelData().passNum());
    PlayAppearAnimation();
}

void VBeatLevelChestNode::OnClick() {
    if (_clickOpenDialog) Helper::ShowBeatLevelOpenDialog(Helper::BeatLevelData().beatLevelId(), {}, false);
}

void VBeatLevelChestNode::PlayAppearAnimation() { PlayAnimation(aniAppear); }
void VBeatLevelChestNode::PlayDisappearAnimation() { PlayAnimation(aniDisappear); }

void VBeatLevelChestNode::ShowPoints(int points) { Write(points, Helper::GetBeatLevelTotalCount()); }

void VBeatLevelChestNode::Write(int points, int size) { progress->text = Format("{0}/{1}", points, size); }

void VBeatLevelChestNode::SetBeforeProcess(bool) {
    const VBeatLevelData& run = Helper::BeatLevelData();
    ShowPoints(run.passNum() - run.lastAddNum());
}

bool VBeatLevelChestNode::SyncProcess(bool) {
    PlayAnimation(addAniName);
    Delay(CLIP_UNTIL_NUMBER, [this, points = Helper::BeatLevelData().passNum()] { ShowPoints(points); });
    Helper::BeatLevelData().ResetLastAdd();
    return Helper::IsFinished();
}
