// Starts the present level of the weekly challenge from its room.
#pragma once
#include "game/runtime/VComponentBase.h"

class VWeeklyChallengeStartLevelNode : public VComponentBase {
public:
    CLICK(OnClickStartLevel);
    CLICK(OnClickAllClear);
    CLICK(OnClickPreNotice);

private:
    void Start() override;
    NODE(SceneObject, activeNode, inactiveNode, preparationNode);
    NODE(SceneObject, inChallengeNode, allClearNode);
    NODE(Text, textCurrentLevel);
};
