// What the dialogs of all wheels do: show six rewards in a new order, and turn to the one that was drawn.
//
// A spin is settled before the wheel moves: drawn, booked and granted in one call. What follows is show, so a dialog
// that is closed and a game that is killed neither take a reward nor allow another try. What has not flown by then
// flies when the dialog has gone.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/wheels/VMainLuckyWheelItemReward.h"
#include "game/activities/wheels/VPrizeWheel.h"
#include "game/activities/wheels/VWheelData.h"
#include "game/playerdata/FlyingReward.h"

class VBaseWheelDialog : public VEventDialog {
public:
    using FindWheel = Function<Ptr<VWheelData>()>;  // asked whenever it is needed: a login may replace the record
    CLICK(OnClickSpin, virtual) = 0;
    void OnClose() override;
    void ShowNewPeriod() override;

protected:
    using Slot = Ref<VMainLuckyWheelItemReward>;
    Ptr<VWheelData> Wheel() const { return _findWheel(); }
    virtual void RefreshButtons() = 0;
    virtual void OnFinishSpin(int index);

    void Build(FindWheel findWheel);
    bool IsBuilt() const { return static_cast<bool>(_findWheel); }

    // ---- a spin ----
    bool CanWin() const;
    using Price = VWheelData::Price;
    bool Win(int spins, const std::string& source, Price price);  // false: nothing is left, and nothing has changed
    bool WinOne(Price price);                                     // for one spin that no purchase has paid for
    void TurnTo(int rewardIndex, bool isMultipleWheel = false);
    virtual void EndOfShow() = 0;  // the reward was shown
    virtual const char* ClipOfMainReward() const { return "wheel_stop_dajiang"; }
    void SetTurning(bool isTurning);
    bool IsTurning() const { return goClickBlocker->ActiveItself(); }

    Slot SlotOf(int rewardIndex) const;
    void RefreshSlots(bool isAnimated);

    NODE(VPrizeWheel, prizeWheel);
    NODE(SceneObject, itemTemplate, separatorTemplate, knotTemplate, goClickBlocker);
    List<Slot> rewardObjs;           // as they stand on the wheel
    List<int> _wheelRewardIndexs;    // drawn in this turn
    List<FlyingReward> _wonRewards;  // what this turn has won, until it flies

private:
    List<WheelRewardItem> GetWheelRewardItems() const;
    void AddSlot(int place, const WheelRewardItem& item);
    void ShowMainSeparators() const;
    void ShowMainReward(const FlyingReward& reward);
    void PlayKnotSound(float volume);

    FindWheel _findWheel;
    double _lastKnotSound = 0;
};
