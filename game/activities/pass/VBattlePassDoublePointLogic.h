// Opens a window of double points when the player comes home: at most one a day of the game, with a pause between two,
// and none when little of the season is left.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"

class VBattlePassDoublePointLogic : public VBaseEventLogic<VBattlePassDoublePointData> {
public:
    std::string ActivityTag() const override { return VBattlePassDoublePointHelper::ActivityTag; }
    Ptr<VBattlePassDoublePointData> EventData() const override { return VBattlePassDoublePointHelper::EventData(); }
    bool IsEventRunning() const override { return VBattlePassDoublePointHelper::IsActivityOpen(); }

private:
    void Init() override;
    void UpdateEverySecond();
    static Ref<VGameDialogBase> CheckAndShowMainDialog();

    // One period of the calendar has many windows.
    bool CheckNewEventOpenCondition(int eventId, int newUniqueId) override;
    bool IsVerifyCorrectCloseEvent() override { return false; }
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    void RefreshEventStateAfterHandle() override;
    bool IsInWindow() const;
    bool MayBeginWindow(const VTableBattlePassDoublePoints::Entry& config) const;
    bool _wasOpen = false;  // a second ago
};
