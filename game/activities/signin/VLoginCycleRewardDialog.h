// The eight days of a cycle, and today's reward.
#pragma once
#include "game/tables/defs/VTable8daysLogin.h"
#include "game/ui/VGameDialogBase.h"

class VLoginCycleRewardItem : public VComponentBase {
public:
    void Init(Row<VTable8daysLogin::Entry> entry);
    void ShowClaim();

private:
    void SetForGotState();
    void UpdateRewardItem();
    void UpdateRewardState();
    void SetIsSpecial(bool isToday);

    NODE(SceneObject, normalObj, specialObj, claimedObj);
    NODE(Text, dayLabel, numLabel);
    NODE(Image, iconImg);
    Row<VTable8daysLogin::Entry> _entry;
};

class VLoginCycleRewardDialog : public VGameDialogBase {
public:
    void Init(bool isPopup);  // opened by itself
    CLICK(OnComfirm);

private:
    void Start() override;
    void Claim();

    NODES(VLoginCycleRewardItem, items);
    NODE(Text, buttonText);
    NODE(SceneObject, buttonObj);
    bool _isClaiming = false, _isPopup = false;
};
