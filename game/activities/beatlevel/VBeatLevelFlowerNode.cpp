#include "game/activities/beatlevel/VBeatLevelFlowerNode.h"

#include "engine/motion/Tween.h"
#include "game/activities/beatlevel/VBeatLevelData.h"

TYPE_NAME(VBeatLevelFlowerNode, "VBeatLevelFlowerNode");

using Helper = VBeatLevelHelper;

void VBeatLevelFlowerNode::ShowPoints(int points) {
    const Helper::Stage stage = Helper::StageOf(points);
    flowerIcon->sprite = Helper::FlowerPicture(stage);
    waters->Show(stage);
    for (int chest = 0; chest < chests.Count(); ++chest) chests[chest]->SetActive(chest == stage.chest);
    ShowPart(static_cast<float>(stage.points), stage.size);
}

void VBeatLevelFlowerNode::ShowPart(float points, int size) {
    Write(static_cast<int>(points), size);
    progressImage->fill = size > 0 ? points / static_cast<float>(size) : 0;
}

// It fills up to the chest that the win has reached, and only the next display begins the way to another one.
bool VBeatLevelFlowerNode::SyncProcess() {
    VBeatLevelData& run = Helper::BeatLevelData();
    const Helper::Stage before = Helper::StageOf(run.passNum() - run.lastAddNum());
    const int now = std::min(before.points + run.lastAddNum(), before.size);
    run.ResetLastAdd();
    PlayAnimation(addAniName);
    Delay(CLIP_UNTIL_NUMBER, [=, this] {
        Tween::Value(this, static_cast<float>(before.points), static_cast<float>(now), addDelayTime,
                     [=, this](float points) { ShowPart(points, before.size); });
    });
    return now == before.size || Helper::Look()->showsAnyWin;
}
