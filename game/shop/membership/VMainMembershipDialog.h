// The member's page: his gems of the day, and a booster at a lower price.
#pragma once
#include "game/shop/membership/VMainMembershipBoosterDiscountItem.h"
#include "game/ui/VGameDialogBase.h"

class VMainMembershipItem : public VComponentBase {
public:
    void Init();
    CLICK(OnClickCollect);

private:
    void Start() override;
    NODE(SceneObject, goOnline, goOffline);
    NODE(Text, txtGemNum);
    NODE(Button, btnCollect);
    NODE(Image, txtCollected);
};

class VMainMembershipDialog : public VGameDialogBase {
public:
    void OnClose() override;

private:
    void Start() override;
    NODE(VMainMembershipItem, compDailyGemItem);
    NODE(VMainMembershipBoosterDiscountItem, boosterItem);
};

class VMainMembershipButton : public VComponentBase {
    CLICK(OnClickMembership) { Send<GameEvents::OpenMemberShipDialog>(); }
};
