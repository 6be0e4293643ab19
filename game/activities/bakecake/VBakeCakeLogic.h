// The event in which won levels bake cakes: it takes them in, exchanges groups of them for chests, and turns what is
// left at the end into energy. Until that is done no other period begins.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"

class VBakeCakeLogic : public VBaseEventLogic<VBakeCakeEventData> {
public:
    std::string ActivityTag() const override { return VBakeCakeHelper::ActivityTag; }
    bool IsEventRunning() const override { return VBakeCakeHelper::IsEventRunning(); }
    Ptr<VBakeCakeEventData> EventData() const override { return VBakeCakeHelper::EventData(); }

private:
    void Init() override;

    // ---- the period ----
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    bool IsLastPeriodUnsettled() const;
    void OpenNewEvent(int uniqueId, int eventId) override;
    List<std::string> GetEventManuallyBundleNames() override;

    // ---- its stories ----
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override;
    List<StoryTimingData> GetCorrectStoryTimings() const override;
    bool CheckStoryTriggerEventPushDialog(const std::string& storyId) const override;
    ON(BakeCakeEvents::CloseBakeCakeDialog, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    ON(GameEvents::StoryEnd, e);
    ON(BakeCakeEvents::BakeCakeSettlement, e) { SettlementBakeCake(e.storyId); }
    void SettlementBakeCake(const std::string& storyId);
    void OnConvertCakeIntoEnergy();

    // ---- cakes ----
    ON(BakeCakeEvents::CollectCake, e);
    ON(BakeCakeEvents::DebugSendCake, e) { EventData()->ReceiveCake(e.CakeId, e.CakeNum); }
    ON(BakeCakeEvents::TakeAllBakeCakeReward, e);
    List<int> ExchangeFullGroups();  // the chests that they are worth
    ON(BakeCakeEvents::OpenBakeCakeDialog, e);
    bool IsDialogDue() const;
};
