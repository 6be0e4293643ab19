// What a chest of a chapter's pack has brought, the best of it first and larger.
#pragma once
#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"

namespace Palace {
class MainPalacePurchaseSuccessDialog : public VMainPalaceChestRewardDialog {
public:
    static constexpr const char* Template = "Main_Palace_Purchase_Success_Dialog";
    static Ref<MainPalacePurchaseSuccessDialog> Show(int chestId, const ChestRewards::Items& contents);  // grants them

private:
    Ref<SceneObject> ShowReward(int itemId, int count) override;
    NODE(VSimpleRewardItem, majorItemTemplate);
    NODE(SceneObject, majorRoot);
};
}  // namespace Palace
