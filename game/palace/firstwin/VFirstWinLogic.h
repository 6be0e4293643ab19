// Opens and closes the periods of the first-win event.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/palace/firstwin/VFirstWinData.h"
#include "game/palace/firstwin/VFirstWinHelper.h"

class VFirstWinLogic : public VBaseEventLogic<VFirstWinData> {
public:
    std::string ActivityTag() const override { return VFirstWinHelper::ActivityTag; }
    Ptr<VFirstWinData> EventData() const override { return &VFirstWinHelper::EventData(); }
    bool IsEventRunning() const override { return VFirstWinHelper::IsEventRunning(); }

private:
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    ON(LuckyDrawEvents::StartSpin);
    ON(FirstWinEvents::OpenEventDialog) { TryOpenEventMainDialog(); }
    static void TryOpenEventMainDialog();
};
