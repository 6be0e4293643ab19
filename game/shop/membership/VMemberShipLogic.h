// The monthly membership: whoever has paid for it is a member and gets its gifts. Also opens its dialogs.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/tables/defs/VTableMembership.h"

class VMemberShipLogic : public VLogicBase {
public:
    static constexpr int DefaultMemberShipId = 1;
    static Row<VTableMembership::Entry> Terms() { return VTableManager::GetMembershipByID(DefaultMemberShipId); }

private:
    void registerEvents() override;

    // ---- who is a member ----
    ON(GameEvents::IAP_InDurationSubscriptions, e);
    ON(GameEvents::IAP_PurchaseSubscriptionSuccess, e);
    ON(GameEvents::MemberShipBuy, e) { Send(GameEvents::IAP_BuyProduct::Create(e.product, "pop_up")); }
    ON(MemberShipProps::NotifyLoseMembership);

    // ---- gifts ----
    ON(GameEvents::LoginFinished);
    ON(MemberShipProps::State) { PublishDailyGifts(); }
    ON(GameEvents::GetMemberShipDailyGem, e);
    ON(GameEvents::GetMemberShipDailyReward, e);
    ON(GameEvents::MemberCollectFirstReward, e);
    void UpdatePerSec();
    void PublishDailyGifts();
    void PublishDailyGem();
    void PublishDailyReward() { NotifyProperty<MemberShipProps::HaveMemberDialyReward>(); }

    // ---- dialogs ----
    ON(GameEvents::OpenMemberShipDialog);
    ON(GameEvents::OpenMemberShipBuyDialog, e);
    ON(GameEvents::ShowMembershipEnergyIntro);

    bool _haveDailyReward = false, _haveDailyGem = false;  // as last published
    MembershipIntroScenario _currentScenario{};            // of the offer that was opened last
};
