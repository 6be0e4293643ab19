// Gives the reward of a day in the month's calendar, and the month's own; opens the calendar until it has signed in.
#pragma once
#include "game/runtime/VLogicBase.h"

class VMainMonthlySignInDialog;

class VMonthlySignInLogic : public VLogicBase {
public:
    static bool IsUnlocked();
    static Ref<VMainMonthlySignInDialog> ShowDialog();
    static bool MonthlySignIn(int day);  // false: he has had it
    static bool ClaimMonthlySignInBonus();

    // ---- missed days, for gems ----
    static int DayToMakeUp();  // the earliest missed one; 0: there is none, or he may not
    static int SupplementPrice();

private:
    void registerEvents() override;
    ON(GameEvents::MonthlySignIn, e) { MonthlySignIn(e.day); }
    ON(GameEvents::ClaimMonthlySignInBonus) { ClaimMonthlySignInBonus(); }
    ON(GameEvents::MonthlySupplement, e);
    ON(GameEvents::NewFeatureShown, e);
    static bool PayOwedBonus();
};
