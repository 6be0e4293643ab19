// The rewards of a new player's first seven days. One button takes all that wait.
#pragma once
#include "game/activities/TurnEvents.h"
#include "game/tables/defs/VTable7daysLogin.h"
#include "game/ui/VGameDialogBase.h"

class VSevenDaysItem : public VComponentBase {
public:
    void Init(Row<VTable7daysLogin::Entry> row);
    void UpdateRewardState();
    void SetForGotState();

private:
    void ShowWhetherGot(bool isGot);

    NODE(SceneObject, normal, special, got);
    NODE(Text, title, num);
    NODE(Image, icon);
    Row<VTable7daysLogin::Entry> _entry;
};

class VSevenDaysRewardDialog : public VGameDialogBase {
public:
    void SetCloseCallback(Callback<> callback) { _closeCallback = callback; }
    CLICK(OnComfirm);
    void OnClose() override;

private:
    ON(GameEvents::ShowNewDay);
    void Start() override { ShowDays(); }
    void ShowDays();
    void Claim();
    void Finish();

    NODES(VSevenDaysItem, items);
    NODE(Text, buttonText);
    Callback<> _closeCallback;
    bool _isClaiming = false;
};
