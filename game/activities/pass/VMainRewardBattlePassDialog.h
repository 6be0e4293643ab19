// Shows a player without the pass the free reward that he got, and what the paid track would have added.
#pragma once
#include "game/activities/chests/ChestRewards.h"
#include "game/shell/profile/VProfileRewardItem.h"
#include "game/ui/VGameDialogBase.h"

class VMainRewardBattlePassDialog : public VGameDialogBase {
public:
    void InitReward(const std::string& passName, const ChestRewards::Items& rewards, const std::string& titleTID,
                    const List<int>& chestExtraList);
    CLICK(OnBuyPassport);

private:
    static void InitRewardItems(const ChestRewards::Items& rewards, const Ref<VProfileRewardItem>& cell,
                                const Ref<SceneObject>& parent);

    NODE(Text, title, content, buyLabel);
    NODE(Image, crown);
    NODE(SceneObject, rewardGrid, elementRoot1);
    NODE(VProfileRewardItem, rewardItem, elementObj1);
};
