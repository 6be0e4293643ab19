// What the gift wheel has given in one turn: one thing, or a grid that fills thing by thing. It is the player's
// already.
#pragma once
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainGiftWheelRewardDialog : public VGameDialogBase {
public:
    void Init(const List<FlyingReward>& rewards, const List<int>& placesOnWheel);
    void OnClose() override;  // not before all rewards are shown

private:
    void Frame() override;
    void ShowNext(const Ref<SceneObject>& parent);

    NODE(VSimpleRewardItem, itemTempObj);
    NODE(SceneObject, singleObj, items);
    List<FlyingReward> _rewards;
    List<int> _placesOnWheel;
    List<Ref<VSimpleRewardItem>> _items;
    double _nextAt = 0;
};
