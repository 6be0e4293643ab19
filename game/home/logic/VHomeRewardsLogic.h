// The chests on a room's way, and rewards of other features that fly to their counters in the home.
#pragma once
#include "game/runtime/VLogicBase.h"

class FlyingReward;
class VFurnitureGroupData;
class VRoomData;

class VHomeRewardsLogic : public VLogicBase {
public:
    static void KeepReachedChest(VRoomData& room);
    void PayReachedChests();  // after a load

private:
    void registerEvents() override;
    ON(GameEvents::FurDecoPanelClosed, e);
    ON(GameEvents::TryShowFurProgressEndTrigger, e);
    ON(GameEvents::HandleGiftCodeReward, e);
    ON(GameEvents::PauseUserAddItemFlyResourceAnim, e);
    enum class Shown { Look, Progress, ProgressAndChest };  // what has been shown since he chose a look
    void TryFurClosedCheckJob(Shown last, Ref<VFurnitureGroupData> furnitureGroupData, Callback<> callBack);
    bool ShowRoomProgress();
    Routine waitForPalaceReward(float delay, Ref<VFurnitureGroupData> group, Callback<> callBack);
    Routine flyChestRewards(List<FlyingReward> rewards, bool isBlock, Callback<> endCallBack);
    static void CheckRoomCompleteReward();  // pays every chest that is due and has not been shown

    Ref<VFurnitureGroupData> _steppedWith;  // its room's bar has yet to show this step
};
