// Unlocks a new player's reward each day, shows them, and gives what he takes.
#pragma once
#include "game/runtime/VLogicBase.h"

class VSevenDaysRewardDialog;

class VSevenDaysRewardLogic : public VLogicBase {
public:
    static bool IsUnlocked();
    static bool IsAllClaimed();
    static bool IsButtonVisible();
    static bool ShouldShowDialog();  // true: it may open by itself
    static Ref<VSevenDaysRewardDialog> ShowDialog();

private:
    void registerEvents() override;
    void NotifyNewReward();
    void NotifyButtonVisible();
    void TryUnlockFeature();
    void UnlockNextDay();
    void ShowFurniture(int itemId);

    ON(GameEvents::LoginFinished);
    ON(GameEvents::NormalDayRefresh) { UnlockNextDay(); }
    ON(GameEvents::NormalDayNotRefreshWhenLogin) { TryUnlockFeature(); }
    ON(UserDataProps::Level) { TryUnlockFeature(); }
    ON(GameEvents::NewFeatureShown, e);
    ON(GameEvents::SevenShowDialog, e);
    ON(GameEvents::SevenRewardReceive, e);
};
