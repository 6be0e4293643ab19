// The quests of the day beside the puzzle, with their rewards to claim.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/tables/defs/VTablePalaceQuest.h"
#include "game/ui/widgets/ComponentEasyCache.h"

class VMainPalacePuzzleDialogListItem : public VComponentBase {
public:
    void Init(int questId);
    CLICK(OnClaim);

private:
    void UpdateItemStatus();
    void FlyEffect(int count);

    NODE(SceneObject, rewardAvailable, rewardDone);
    NODE(Text, progress, description, pieces);
    NODE(Image, mainIcon);
    Row<VTablePalaceQuest::Entry> cfg;
};

class VMainPalacePuzzleDialogList : public VComponentBase {
public:
    void Init();

private:
    NODE(VMainPalacePuzzleDialogListItem, questTemplate);
    ComponentEasyCache<VMainPalacePuzzleDialogListItem, int> _itemPool;
};
