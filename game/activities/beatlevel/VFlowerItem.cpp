#include "game/activities/beatlevel/VFlowerItem.h"

#include "game/activities/beatlevel/VBeatLevelData.h"

TYPE_NAME(VFlowerItem, "VFlowerItem");

using Helper = VBeatLevelHelper;

void VFlowerItem::Init(int index) {
    _index = index;
    const Helper::Stage stage = Helper::StageOfChest(index, Helper::BeatLevelData().passNum());
    const bool isFull = stage.IsFull();
    waterGrid->Show(stage);
    icon->sprite = Helper::FlowerPicture(stage);
    progressText->text = Format("<color=#FF655D>{0}</color>/{1}", stage.points, stage.size);
    fullProgressText->text = Format("{0}/{0}", stage.size);
    progressText->object->SetActive(!isFull);
    fullProgressText->object->SetActive(isFull);
    chest->SetActive(!isFull);
    fx->SetActive(isFull);
    completeSign->SetActive(isFull);
    doingSign->SetActive(!isFull && (index == 0 || Helper::ReachRewardCount(index - 1)));
}

void VFlowerItem::OnClick() { Send(GameEvents::ClickFlowerItem::Create(_index, chest->WorldPosition())); }
