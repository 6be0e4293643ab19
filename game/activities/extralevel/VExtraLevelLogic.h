// Opens the editions of the extra levels, leads onto their screen and into a level, shows there what a level has
// changed, and lets the energy come back.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/playerdata/AnotherPlayer.h"

class VExtraLevelLogic : public VBaseEventLogic<VExtraLevelData> {
public:
    std::string ActivityTag() const override { return VExtraLevelHelper::ActivityTag; }
    bool IsEventRunning() const override { return VExtraLevelHelper::IsEventRunning(); }
    Ptr<VExtraLevelData> EventData() const override { return VExtraLevelHelper::EventData(); }
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override;

private:
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;

    ON(ExtraLevelEvents::EnterExtraLevel, e);
    ON(ExtraLevelEvents::CheckStartExtraLevel);
    ON(ExtraLevelEvents::ExtraLevelBackToMainRoom, e);
    ON(GameEvents::EraseStartGame, e);
    bool ShowScreen(VExtraLevelPositionReason reason) const;

    // ---- what the queue shows ----
    Ref<VGameDialogBase> ShowSettlement(bool checkPassLv);
    Ref<VGameDialogBase> OfferLastChests();
    Routine GiveLastChests(List<int> chests, Callback<> next);

    static void UpdateRecoveryFull();

    PerPlayer<int> _enterGameLevelIndex = 0;  // before the last level
};
