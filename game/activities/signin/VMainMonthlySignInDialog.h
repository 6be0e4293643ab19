// The calendar of this month. It signs in for today by itself.
//
// NOT THERE YET: what a day's cell tells when it is tapped, and making up for missed days, which only members can.
#pragma once
#include "game/ui/VGameDialogBase.h"

class MonthlySignInDayItem : public VComponentBase {
public:
    void InitEmpty();  // belongs to another month
    void InitNormal(int day, bool claimed, int itemId, int count);
    void SetClaimed();

private:
    NODE(SceneObject, goDay, goToday, goClaimed, goReward);
    NODE(Text, txtCount, txtDay);
    NODE(Image, imgItem);
};

class VMainMonthlySignInDialog : public VGameDialogBase {
public:
    void Init();
    CLICK(ClaimBonus);
    void OnClose() override;

private:
    void Start() override;
    void SignInSoon();
    void RefreshBonus();
    void RefreshTimeLeft();
    static int Today();

    NODE(MonthlySignInDayItem, normalItemTemplate);
    NODE(SceneObject, goDaysRoot, goClaimable, goClaimed);
    NODE(Text, txtTitle, txtUnclaimable, txtBonusCount, txtBonusClaimStat, txtTimeLeft);
    NODE(Image, imgBonus);

    List<Ref<MonthlySignInDayItem>> _thisMonthItems;
    int _currentMonth = 0;
    bool _closable = false;
};
