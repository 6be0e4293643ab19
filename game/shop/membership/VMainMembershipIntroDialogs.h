// Two dialogs that lead to the offer of the membership.
#pragma once
#include "game/tables/defs/VTableMembership.h"
#include "game/ui/VGameDialogBase.h"

// Comes once, after a refill of the energy. When it closes the player goes on to his level.
class VMainMembershipEnergyIntroDialog : public VGameDialogBase {
public:
    CLICK(OnClickJoin);
    void OnClose() override;
};

// Shows the first reward of members. Nothing opens it yet.
class VMainMembershipIntroDialog : public VGameDialogBase {
public:
    void Init(MembershipIntroScenario scenario);
    CLICK(OnClickDetail);

private:
    void ShowFirstReward(Row<VTableMembership::Entry> terms);
    void OnOfferAppeared();

    static constexpr const char* AppearFirstTimeAnimation = "Main_Membership_Intro_appear";
    static constexpr const char* AppearNormalAnimation = "Main_Membership_Intro_appear2";
    NODE(Button, Detail);
    NODE(Text, ButtonText, Introduction);
    NODE(Image, Banner);
    NODE(SceneObject, MembershipReward, BoosterContainer, Booster, BlackBackground);
    MembershipIntroScenario _scenario{};
    bool _clickable = false;
};
