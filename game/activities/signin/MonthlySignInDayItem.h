// A day in the month's calendar: its reward, and a mark when a festival or an event is on. A tap asks for more.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VComponentBase.h"

class MonthlySignInDayItem : public VComponentBase {
public:
    void InitEmpty(int day);  // of a neighbouring month
    void InitNormal(int day, bool claimed, int itemId, int count);
    void SetClaimed(Action callback);
    void SetNeedSupplement(bool canBeMadeUp) { supplementRoot->SetActive(canBeMadeUp); }
    CLICK(OnClick);

private:
    void InitForFestival();
    void InitForActivity();
    GameDate Date() const;
    bool IsOver() const;

    NODE(SceneObject, goDay, goToday, goClaimed, goReward, supplementRoot);
    NODE(Text, txtCount, txtDay);
    NODE(Image, imgItem, festivalImage, activityImage);
    int _day = 0;
    std::string _festivalId;  // empty without a festival, and once the day is over
};
