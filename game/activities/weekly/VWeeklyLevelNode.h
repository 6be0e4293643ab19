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
    NODE(SceneObject, enableNode, disableNode);  // the level is won; it lies ahead
    NODE(SceneObject, currentNode, stopNode);    // he stands at it, and can play it; he cannot any more
    NODE(SceneObject, effectNode, levelLimitNode);
    NODE(Text, levelLimitLabel);
    OPTIONAL_NODE(SceneObject, storyNode);
    OPTIONAL_NODE(Rect, storyHighlight);
};
