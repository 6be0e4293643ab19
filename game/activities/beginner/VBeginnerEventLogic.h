// Leads a new player through the events of his first days: opens and closes them, and pays the chest at their end.
#pragma once
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VBeginnerEventLogic : public VLogicBase {
public:
    static constexpr int RaceEvent = 5;  // the only one that veterans get

private:
    void registerEvents() override;
    ON(GameEvents::UserDataLoaded);

    // ---- events ----
    static void UpdateEventState();
    static void OpenBeginnerEvent(int eventId);
    static void CloseBeginnerEvent();
    static void CloseBeginnerEventUntil(int eventId);
    static void FinishAll();
    ON(BeginnerEvent::ManuallyOpenCurrentBeginnerEvent, e);
    ON(BeginnerEvent::ManuallyCloseCurrentBeginnerEvent);
    ON(BeginnerEvent::CloseBeginnerEventUntil, e);
    ON(BeginnerEvent::SetCurrentBeginnerEventRemainTime, e);

    void BeginNext();
    ON(PopDialogEvents::PopEnterOrExitCondition, e);  // begins the next one, whose dialog may have to wait

    // ---- what it shows ----
    Ref<VGameDialogBase> OfferNext();
    static Ref<VGameDialogBase> ShowBeginnerEventDialog(bool fromPopup);
    ON(BeginnerEvent::ShowMainBeginnerEventDialog, e) { ShowBeginnerEventDialog(e.FromPopup); }
    ON(BeginnerEvent::ForceCurrentBeginnerEventDialog) { _forceOpenDialog = true; }
    ON(BeginnerEvent::OpenCurrentBeginnerEventDetailDialog);

    PerPlayer<bool> _forceOpenDialog = false;  // for an event that has begun
};
