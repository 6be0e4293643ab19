// Decides once a second in which state each row of the table event is, and tells the game what has changed.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VActivityLogic : public VLogicBase {
public:
    static void InitActivityData();
    static void UpdateEverySecond();
    // With includeNotWork a row that is switched off counts as if it were on.
    static VActivityState checkActivityState(Row<VTableEvent::Entry> row, bool includeNotWork = false);

private:
    void registerEvents() override;
    ON(GameEvents::RefreshActivityState, e) { e.callback(EventNow::Of(e.activityTag).State()); }
    ON(GameEvents::CalenderInitialized) { InitActivityData(); }
    ON(GameEvents::AnotherPlayer) { VActivityHelper::StateDict.Clear(); }
    ON(GameEvents::UserDataLoaded);
    ON(GameEvents::ForceUpdateActivityState) { UpdateEverySecond(); }
    ON(GameEvents::NewRoomUnlocked, e);
    ON(GameEvents::ActivityLoadBundleManually, e);
    ON(GameEvents::ActivityStoryTriggerEventEnd, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    ON(GameEvents::HookCheckStoryPushEventDialog, e);
    static void OnLevel(int level);
    static bool IsKnownAsLoaded(Row<VTableEvent::Entry> row);
    static void FollowBundle(Row<VTableEvent::Entry> row);
};
