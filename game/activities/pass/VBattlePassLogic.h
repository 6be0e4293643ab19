// The rules of the battle pass: its seasons open and close with the calendar, won levels score, rewards are claimed or
// bought, and what is left at the end is paid.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/IEventHandle.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/level/LevelWon.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VBattlePassLogic : public VLogicBase, public IEventHandle {
public:
    using BattlePassType = VBattlePassType;

    std::string ActivityTag() const override { return VBattlePassHelper::ActivityTag; }
    bool IsEventRunning() const override { return VBattlePassHelper::IsActivityOpen(); }
    int CurrentEventId() const override { return VBattlePassHelper::EventData()->eventId(); }

    void CheckState();  // opens or closes the season, as the calendar has it
    static void ShowFinishedDialog(Callback<> callback, VBattlePassHelper::EventRow event);
    static int GetNFromConfig() { return VBattlePassHelper::GetBattlePassEnergyAddSum(); }

private:
    using EventRow = VBattlePassHelper::EventRow;

    void registerEvents() override;

    // ---- VBattlePassLogic.cpp: seasons and score ----
    ON(GameEvents::BattlePassEnd) { Close(); }
    ON(GameEvents::DebugNormalTimeUpdated) { NotifyProperty<BattlePassProp::State>(); }
    ON(GameEvents::LoginFinished);
    ON(GameEvents::EraseStartGame, e);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::BattlePassAddScore, e);
    ON(GameEvents::UserDataLoaded) { NotifyHaveReward(); }
    ON(GameEvents::BattlePassUnlockAnimationDone) { RememberUnlocked(); }
    ON(GameEvents::ClickBattlePassIcon);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);

    static EventNow SeasonNow();
    void Open(int uniqueId, int eventId, bool isNew);
    void Close();
    static void TakePassOfLateOrder();
    static void GiveEnergyBack();
    void GoOnToNextSeason();
    void BeginSeason();
    Ref<VGameDialogBase> TryStartSeason();  // answers with its announcement, if that is due
    static void NotifyHaveReward();
    static void RememberUnlocked();

    // ---- VBattlePassRewards.cpp ----
    ON(GameEvents::OpenBattlePassStartDialog);
    ON(GameEvents::ClaimBattlePassReward, e);
    ON(GameEvents::BattlePassBuy);
    ON(GameEvents::IAP_PurchaseVerified, e);
    ON(GameEvents::CheckFlyExtraPaidChestReward, e);
    ON(GameEvents::FteStepFinishBi, e);

    Ref<VGameDialogBase> OfferFarewell();  // OfferFarewell and OfferDialog answer the queue at home
    Ref<VGameDialogBase> OfferDialog();
    static void PayReward(int chestId, bool showDialog);
    struct Farewell;
    bool SettleSeason();    // whether a season has ended that was still to be settled
    void ClaimAllReward();  // what he has left in the season that has ended
    void StopHoldingCounters();
    void SayFarewell(Callback<> callback);  // calls back when the last dialog of it has closed

    PerPlayer<Shared<Farewell>> _farewell;  // until he has been told
    PerPlayer<bool> _awaitsSeason = false;  // he has come home, and no season has begun
    PerPlayer<bool> _willPop = false;       // the queue that runs has not shown him his new level yet
};
