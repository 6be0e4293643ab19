// Follows the event's periods, counts purchases, and pays the gears.
#pragma once
#include "game/activities/EventNow.h"
#include "game/playerdata/FlyingReward.h"
#include "game/runtime/VLogicBase.h"

class VGameDialogBase;

class VTotalRechargeLogic : public VLogicBase {
public:
    static constexpr const char* KeyPopMainDialog = "key_pop_main_dialog";
    // What the last claim has paid, for whoever shows it and lets it fly; none when the claim was refused.
    std::optional<List<FlyingReward>> TakePaidRewards() { return std::exchange(_paid, std::nullopt); }

private:
    void registerEvents() override;
    void Follow(const EventNow& now);
    static void SettlePeriod();
    static bool GiveOwedChests();
    static Ref<VGameDialogBase> Announce();
    static Ref<VGameDialogBase> OpenDialog(Callback<> closed);

    ON(GameEvents::DebugNormalTimeUpdated) { NotifyProperty<TotalRechargeEvent::EventState>(); }
    ON(TotalRechargeEvent::CheckTotalRechargeState, e);
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);
    ON(TotalRechargeEvent::OpenTotalRechargeDialog, e);
    ON(TotalRechargeEvent::ClaimReward, e);
    ON(GameEvents::StoryEnd, e);

    std::optional<List<FlyingReward>> _paid;
};
