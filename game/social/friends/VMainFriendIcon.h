// The friends' button on the home screen: a dot tells of news.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainFriendIcon : public VComponentBase {
    void Start() override;
    NODE(SceneObject, RedDot);
};
