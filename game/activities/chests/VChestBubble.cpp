#include "game/activities/chests/VChestBubble.h"

#include "engine/ui/CanvasGroup.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/runtime/GameUtils/Scene.h"

TYPE_NAME(VChestBubble, "VChestBubble");

void VChestBubble::ShowRewardBubble(Vector3 pos, int chestId) {
    GameUtils::RemoveAllChildren(bubbleGrid);
    ChestRewards::FillCells(VChestUtils::AllThatMayCome(VTableManager::GetChestByID(chestId)), bubbleRewardTemplate,
                            bubbleGrid);
    object->SetActive(true);
    auto bubbleCanvasGroup = object->GetOrAdd<CanvasGroup>();
    bubbleCanvasGroup->alpha = 0;  // until its cells have their places
    SafeDelay(0.1, [this, bubbleCanvasGroup, pos] {
        bubbleCanvasGroup->alpha = 1;
        object->SetWorldPosition(pos);
        PlayObjectAnimation(rewardRoot, "A_qipao_appear");
    });
}
