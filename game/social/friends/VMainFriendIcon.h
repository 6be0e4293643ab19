// The friends' button on the home screen: a dot tells of news.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainFriendIcon : public VComponentBase {
    void Start() override;
    NODE(SceneObject, RedDot);
};

// The like button in a friend's home: whether he was liked today.
class VSendLikeButton : public VComponentBase {
    void Start() override;
    void UpdateStatus();
    NODE(SceneObject, IconYes, IconNo);
};
