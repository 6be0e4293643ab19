// The event in which won levels bring what dishes are cooked of: it cooks them, pays for each and for the day's target,
// and opens by itself what belongs to it.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/playerdata/AnotherPlayer.h"

class VSnackBarLogic : public VBaseEventLogic<VSnackBarEventData> {
public:
    // Preferences that hold the day on which each dialog last opened by itself.
    static constexpr const char *SnackBarDialogPopKey = "snack_bar_main", *RemindDialogPopKey = "snack_bar_remind";
    static bool HasShownToday(const char* key);
    static void MarkShownToday(const char* key);

    std::string ActivityTag() const override { return VSnackBarHelper::ActivityTag; }
    bool IsEventRunning() const override { return VSnackBarHelper::IsEventRunning(); }
    Ptr<VSnackBarEventData> EventData() const override { return VSnackBarHelper::EventData(); }

private:
    // ---- the period ----
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    bool Close() override;
    void Report(const char* reason) const;
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override;
    bool CheckStoryTriggerEventPushDialog(const std::string& storyId) const override;
    List<std::string> GetEventManuallyBundleNames() override;

    // ---- what opens ----
    ON(SnackBarEvents::OpenDialog, e);
    bool IsInvitationDue() const;
    static Ref<VGameDialogBase> TryShowDialog();
    static Ref<VGameDialogBase> TryShowRemindDialog();

    // ---- cooking ----
    ON(SnackBarEvents::CookRecipe, e);
    ON(SnackBarEvents::ShowRecipe, e);
    void PayTarget();
    int DayOfPeriod() const;
    void ShowTodayTargetReward(const ChestRewards::Items& items);

    PerPlayer<ChestRewards::Items> _targetReward;  // granted, and not shown yet
};
