// A gift box on the map of the weekly challenge. It opens by itself when the player has reached it.
#pragma once
#include "game/activities/quests/VMainDailyQuestRewardItem.h"
#include "game/activities/weekly/VWeeklyNodeBase.h"
#include "game/tables/defs/VTableWeeklyChChest.h"

class VWeeklyGiftBoxNode : public VWeeklyNodeBase {
public:
    void Init(int position, const VChallengeNode& node) override;
    void UpdatePosition(int position, Reason reason) override;
    CLICK(OnTapGiftBox);
    CLICK(OnCloseFinalChest) { goFinalChestReward->SetActive(false); }

private:
    using Box = Row<VTableWeeklyChChest::Entry>;
    Box box() const { return VTableManager::GetWeeklyChChestByID(_nodeData.id); }
    void UpdateNode(int position);
    void UpdateMoveNodes(bool show, int moves, int tickets);
    void LayoutRewardItems();
    void FlyRewards();
    void GuideStory();

    NODE(SceneObject, closeNode, normalNode, opened);  // the box lies ahead; he stands at it; he has passed it
    NODES(SceneObject, moveNodes);
    NODES(Text, moveLabels);
    NODES(Text, ticketLabels);
    OPTIONAL_NODE(SceneObject, flag, storyNode);
    OPTIONAL_NODE(Rect, storyHighlight);
    OPTIONAL_NODE(VMainDailyQuestRewardItem, rewardItemTemplate);
    OPTIONAL_NODE(SceneObject, rewardItemRoot);
    NODE(SceneObject, goFinalChestReward);
    bool _isOpened = false;  // he has reached it
};
