// Opens the weekend's chests with their event, and shows them once after a start of the game.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/signin/VWeekendRewardHelper.h"
#include "game/runtime/VLogicBase.h"

class VWeekendRewardLogic : public VLogicBase {
    ON(GameEvents::OpenWeekendRewardDialog);

    void registerEvents() override;
    void CheckWeekendRewardState(const EventNow& now);
};
