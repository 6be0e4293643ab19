// Gives the reward of a day in the month's calendar, and the month's own; opens the calendar once a day.
#pragma once
#include "game/runtime/VLogicBase.h"

class VMainMonthlySignInDialog;

class VMonthlySignInLogic : public VLogicBase {
public:
    static Ref<VMainMonthlySignInDialog> ShowDialog();
    static bool MonthlySignIn(int day);  // false: he has had it
    static bool ClaimMonthlySignInBonus();

private:
    void registerEvents() override;
    ON(GameEvents::MonthlySignIn, e) { MonthlySignIn(e.day); }
    ON(GameEvents::ClaimMonthlySignInBonus) { ClaimMonthlySignInBonus(); }
    ON(GameEvents::NewFeatureShown, e);
};
