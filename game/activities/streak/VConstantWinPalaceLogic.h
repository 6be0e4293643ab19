// Opens and closes the palace's win streak, and takes it from who quits the game in a level.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/streak/VConstantWinPalaceHelper.h"

class VConstantWinPalaceLogic : public VBaseEventLogic<VConstantWinPalaceData> {
public:
    std::string ActivityTag() const override { return VConstantWinPalaceHelper::ActivityTag; }
    Ptr<VConstantWinPalaceData> EventData() const override { return VConstantWinPalaceHelper::EventData(); }
    bool IsEventRunning() const override { return VConstantWinPalaceHelper::IsEventRunning(); }

private:
    void Init() override;
    ON(GameEvents::ShowInGameConstantWin, e);
    ON(GameEvents::CurrentlyEnterHome);
    ON(ConstantWinEvents::ShowDetailDialog) { VConstantWinPalaceHelper::ShowConstantWinDetailDialog(); }
};
