// A reward cell that shows a head picture as the profile would.
#pragma once
#include "game/ui/rewards/VSimpleRewardItem.h"

class VProfileRewardItem : public VSimpleRewardItem {
public:
    void SetIcon(bool setNative) override;

    OPTIONAL_NODE(SceneObject, ProfileRoot);
    OPTIONAL_NODE(Image, HeadSculptureIcon);
};
