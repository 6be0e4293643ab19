#include "game/activities/beatlevel/VFlowerRewardItem.h"

#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"

TYPE_NAME(VFlowerRewardItem, "VFlowerRewardItem");

using Helper = VBeatLevelHelper;

void VFlowerRewardItem::Init(int index, const Ref<VSimpleRewardItem>& cellTemplate) {
    auto run = Helper::GetCurBeatLevelEntry();
    const bool isOfRun = run && index < run->LevelPointNumCount && run->LevelPointNum[index] > 0;
    object->SetActive(isOfRun);
    if (!isOfRun) return;
    const bool isReached = Helper::ReachRewardCount(index);
    flowerFinish->SetActive(isReached);
    flowerUnfinish->SetActive(!isReached);
    gotRewardFlag->SetActive(Helper::BeatLevelData().IsChestGranted(index));
    const auto chest = VTableManager::GetChestByID(Helper::GetBeatLevelChestId(index));
    ChestRewards::FillCells(VChestUtils::AllThatMayCome(chest), cellTemplate, rewardGrid);
}
