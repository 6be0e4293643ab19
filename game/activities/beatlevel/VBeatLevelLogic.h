// Opens and closes the runs of the event that pays points for won levels, counts the wins and grants the chests. A run
// comes from the calendar, from the events of new players, or greets somebody who was away for long.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/IEventHandle.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VBeatLevelLogic : public VLogicBase, public IEventHandle {
public:
    std::string ActivityTag() const override { return VBeatLevelHelper::activityTag; }
    bool IsEventRunning() const override { return VBeatLevelHelper::IsActivityOpen(); }
    int CurrentEventId() const override;

private:
    void registerEvents() override;

    // ---- runs ----
    ON(GameEvents::TryOpenRegressEvent, e);
    ON(GameEvents::CalenderTriggerEvent, e);
    void Follow(const EventNow& now);
    void Open(int uniqueId, int beatLevelId, bool isNew);
    void Close();
    static void LeaveNewcomersEvent();
    void EndLimitedRun();

    // ---- wins ----
    ON(GameEvents::BeatLevel, e);
    static int NextChest();
    void GrantChest(int chest);
    static void ShowPointsInDebugDialog();

    // ---- what opens by itself ----
    static Ref<VGameDialogBase> OfferFirstDialog();
    static Ref<VGameDialogBase> OfferFiveFlowers();
    Ref<VGameDialogBase> FlyRewards();
    ON(PopDialogEvents::PopDialogsFinish, e);

    PerPlayer<List<FlyingReward>> _toFly;  // until he is at home
};
