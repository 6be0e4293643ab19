// The calendar of this month. It signs in for today by itself, and lets the player make up for missed days, the
// earliest first.
#pragma once
#include "game/activities/signin/MonthlySignInDayItem.h"
#include "game/activities/signin/MonthlySignInDetail.h"
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"

class VMainMonthlySignInDialog : public VGameDialogBase {
public:
    void Init();
    void InitForDailyTask(int /*dailyTaskId*/) override { Init(); }
    void ShowClaimed(int day, const FlyingReward& reward);
    void ShowBonusClaimed(const FlyingReward& bonus);
    CLICK(ClaimBonus);
    CLICK(OnClickSevenDays);
    CLICK(OnClickSupplement);
    void OnClose() override;
    void OnAppearFinished() override;

private:
    ON(GameEvents::ShowMonthlySignInDetail, e);
    ON(GameEvents::ShowMonthlySupplement) { OnClickSupplement(); }
    void Start() override;
    void FillDays();
    void SignInSoon();
    void SayThatHeIsOffline();
    void ShowReward(const FlyingReward& reward);
    void RefreshBonus();
    void RefreshTimeLeft();
    void RefreshSupplement();

    NODE(MonthlySignInDayItem, normalItemTemplate);
    NODE(MonthlySignInDetail, detailTemplate);
    NODE(SceneObject, goDaysRoot, goClaimable, goClaimed, goSevenDayButton, goSupplementButton);
    NODE(Text, txtTitle, txtUnclaimable, txtBonusCount, txtBonusClaimStat, txtTimeLeft);
    NODE(Image, imgBonus);

    List<Ref<MonthlySignInDayItem>> _thisMonthItems;
    int _currentMonth = 0;
    bool _closable = false;  // not before today's reward was shown
};
