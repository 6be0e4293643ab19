// A level on the map of the weekly challenge.
#pragma once
#include "game/activities/weekly/VWeeklyNodeBase.h"

class VWeeklyLevelNode : public VWeeklyNodeBase {
public:
    void Init(int position, const VChallengeNode& node) override;
    void UpdatePosition(int position, Reason reason) override;
    CLICK(OnTapLevel) { Send(GameEvents::ChallengeOpenNode::Create(_nodeData)); }

private:
    void UpdateNode(int position, bool needsMoves);
    void CheckOpenLv();
    void GuideStory();

    NODES(Text, levelLabels);
    NODE(SceneObject, enableNode, disableNode, currentNode, stopNode, effectNode, levelLimitNode);
    NODE(Text, levelLimitLabel);
    OPTIONAL_NODE(SceneObject, storyNode);
    OPTIONAL_NODE(Rect, storyHighlight);
};
