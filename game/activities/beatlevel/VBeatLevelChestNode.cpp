#include "game/activities/beatlevel/VBeatLevelChestNode.h"

#include "engine/ui/CanvasGroup.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/WaitForTask.h"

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

// After a level the result opens first.
void VBeatLevelChestNode::Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData> runtime) {
    if (!runtime) return;
    SetBeforeProcess();
    Helper::BeatLevelData().MarkChestShown();
    object->SetActive(false);
    auto show = own([this] {
        if (!gone()) object->SetActive(true);
    });
    RoutineExtensions::DoDelay(show, 0.2);
}

bool VBeatLevelChestNode::GoesOnByItself() const {
    const bool isLast = Helper::GetBeatLevelTotalCount() == Helper::BeatLevelData().passNum();
    return Helper::HasBeatLevelChestToClaim() || (isLast && object->ActiveItself());
}

// After another guest's reward it would be one display too many: its items are in the save already.
std::optional<Routine> VBeatLevelChestNode::TakeReward(double&, bool isFirst) {
    if (!object->ActiveItself() || !SyncProcess() || !isFirst) return std::nullopt;
    return ShowReward();
}

Routine VBeatLevelChestNode::ShowReward() {
    co_await WaitForTask([this](const Callback<>& done) { Helper::ShowBeatLevelReward(this, done); });
}

void VBeatLevelChestNode::OnClick() {
    if (_clickOpenDialog) Helper::ShowBeatLevelOpenDialog(Helper::BeatLevelData().beatLevelId(), {}, false);
}

void VBeatLevelChestNode::PlayAppearAnimation() { PlayAnimation(aniAppear); }
void VBeatLevelChestNode::PlayDisappearAnimation() { PlayAnimation(aniDisappear); }

void VBeatLevelChestNode::ShowPoints(int points) { Write(points, Helper::GetBeatLevelTotalCount()); }

void VBeatLevelChestNode::Write(int points, int size) { progress->text = Format("{0}/{1}", points, size); }

void VBeatLevelChestNode::SetBeforeProcess() {
    const VBeatLevelData& run = Helper::BeatLevelData();
    ShowPoints(run.passNum() - run.lastAddNum());
}

bool VBeatLevelChestNode::SyncProcess() {
    PlayAnimation(addAniName);
    Delay(CLIP_UNTIL_NUMBER, [this, points = Helper::BeatLevelData().passNum()] { ShowPoints(points); });
    Helper::BeatLevelData().ResetLastAdd();
    return Helper::IsFinished();
}
