// Offers the membership: its price, what it brings, and the small print.
#pragma once
#include "game/tables/defs/VTableMembership.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainMembershipDetailPayDialog : public VGameDialogBase {
public:
    void SetScenario(MembershipIntroScenario scenario) { _scenario = scenario; }
    void HideBackground() { imgBackground->object->SetActive(false); }
    CLICK(OnBuy);
    CLICK(OnRestore) { Send<GameEvents::IAP_RestorePurchase>(); }
    CLICK(OnPrivacy);
    CLICK(OnProtocol);
    CLICK(OnUpDown);

private:
    void Start() override;
    void ShowPrice(Row<VTableMembership::Entry> terms);
    void ShowFirstReward(Row<VTableMembership::Entry> terms);

    NODE(SceneObject, firstReward);
    NODE(Text, btnBuyText, freeDesc, buyDescText, protocol, txtRewardGem);
    NODES(VSimpleRewardItem, rewards);
    NODE(Image, imgBackground);
    PROP(bool, up) = false;  // the small print is in view
    ProductOffer _membership;
    MembershipIntroScenario _scenario{};
};
