// The player's cakes, in the groups that are worth a chest. What is new is shown first; then full groups become chests.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/bakecake/VBakeCakeItem.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainBakeCakeDialog : public VEventDialog {
public:
    static constexpr const char* TEMPLATE = "Main_Bake_Cake_Dialog";
    CLICK(OnPlay);
    CLICK(OnHelp);
    void OnAppearFinished() override;
    void OnBackKey() override;

private:
    std::string ActivityTag() const override;
    void ShowNewPeriod() override;
    void Start() override;
    void Removed() override;
    void UpdateChestCount();
    void OnTips(VBakeCakeItem::Recipe recipe, const Ref<SceneObject>& chest);
    Routine PlayAnimations();
    void OnRewardTaken(bool hasChests);

    NODE(VBakeCakeItem, ItemTemplate);
    NODE(VCountdownLabel, TxtTime);
    NODE(Text, TxtRewardTakeCount);
    NODE(SceneObject, FlyTarget, Mask);
    NODE(VSimpleRewardBubble, RewardBubble);

    List<Ref<VBakeCakeItem>> _items;
    bool _goToMatch3 = false, _hasTakenChests = false;
};
