// Offers a newer client, or demands it.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

namespace VJson {
struct VersionUpdateContent;
}

class VMainVersionUpdateDialog : public VGameDialogBase {
public:
    void SetShowInfo(const VJson::VersionUpdateContent& content);
    CLICK(OnUpdate);

private:
    NODE(SceneObject, objWithReward, objWithoutReward);
    NODE(Text, infoShowTextWithReward, infoShowTestWithoutReward);
    NODE(VSimpleRewardItem, rewardItem);
    NODE(Text, title);
};
