// The gears of the event, a card for each. A claim shows the award, lets it fly and turns the card over. Then this
// dialog closes, unless the gear has no story and there is more to claim.
#pragma once
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainTotalRechargeDialog;

class VMainTotalRechargeItem : public VComponentBase {
public:
    void Init(Ref<VMainTotalRechargeDialog> dialog, int gearIndex);
    void UpdateButton();
    void FlipReward(Callback<> flipped);

private:
    CLICK(OnClickClaim);
    CLICK(OnClickCharge);
    CLICK(OnClickPreview);
    void PreviewFurniture();

    NODE(Text, txtGear, txtRemain, txtMinutes);
    NODE(SceneObject, goBefore, goCurrent, goAfter, goFurnitureAddOn, goUnlimitedAddOn);
    NODE(Image, imgAfter, imgReward);
    NODE(VSimpleRewardItem, rewardCell);
    Ref<VMainTotalRechargeDialog> _dialog;
    int _gearIndex = 0, _threshold = 0, _furnitureId = 0, _furnitureRoom = 0;
    double _nextPreviewTime = 0;
};

class VMainTotalRechargeDialog : public VGameDialogBase {
public:
    void Init(Callback<> closeCallback);  // leads back to where the player came from, unless a story follows
    void OnClose() override { OnClickClose(); }
    void OnClickClose();
    void OnClickShowPhoto(bool isFirstTime);
    Callback<> TakeCloseCallback() { return std::exchange(_closeCallback, nullptr); }  // the caller calls it then
    bool BlockClick() const { return _blockClick; }
    void SetBlockClick(bool blocks) { _blockClick = blocks; }

private:
    CLICK(OnFinalReward) { OnClickShowPhoto(false); }
    ON(TotalRechargeEvent::NotifyAddCharge);
    ON(TotalRechargeEvent::NotifyRechargeRewardBought, e);
    void Start() override;
    void Removed() override { _closeCallback = nullptr; }
    void OnAppearFinished() override;
    void Leave();  // closes, and calls the closeCallback
    void UpdateCountdown();
    void UpdateChargeNum();
    void UpdateFinalButton();

    NODE(VMainTotalRechargeItem, itemTemplate);
    NODE(Text, txtCountdown, txtCharge);
    NODE(SceneObject, goMiddle, goPayNotice, goFinalButton);
    Callback<> _closeCallback;
    List<Ref<VMainTotalRechargeItem>> _itemList;
    bool _blockClick = false;
    bool _owesFinalPhoto = false;
};

class VMainTotalRechargeAwardDialog : public VGameDialogBase {
public:
    void Init(int gearIndex, List<FlyingReward> paid);
    void OnClose() override { OnClickConfirm(); }
    CLICK(OnClickConfirm);

private:
    NODE(Image, imgAward);
    NODE(SceneObject, goAward, goFurnitureDesc);
    NODE(Text, txtButton, txtCount);
    NODE(VSimpleRewardItem, rewardCell);
    int _gearIndex = 0;
    List<FlyingReward> _paid;  // until they fly
};
