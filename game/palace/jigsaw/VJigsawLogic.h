// Opens and closes the palace's jigsaw with its periods, counts levels for its quests, and tells its news.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/IEventHandle.h"
#include "game/level/LevelWon.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/runtime/VLogicBase.h"

class VJigsawLogic : public VLogicBase, public IEventHandle {
public:
    std::string ActivityTag() const override { return VJigsawHelper::activityTag; }
    bool IsEventRunning() const override { return VJigsawHelper::IsActivityOpen(); }
    int CurrentEventId() const override;

private:
    void registerEvents() override;

    // ---- periods ----
    static void CheckState(const EventNow& now);
    static void Open(int uniqueId, Row<VTableEvent::Entry> event, bool isNew);
    static void Close();

    // ---- levels, of any mode ----
    ON(GameEvents::EraseStartGame);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::PrepareGameSuccess, e) { CountLevel(*e.runtime); }  // what came after the last goal
    void CountLevel(VMatch3::VEraseRuntimeData& play);

    // ---- what opens by itself ----
    static Ref<VGameDialogBase> OfferStart();
    static Ref<VGameDialogBase> OfferEnd();
    static Ref<VGameDialogBase> OfferQuestTips(VPopCondition condition);

    // ---- a bundle that the end still needs ----
    ON(GameEvents::LoginFinished) { TryManuallyLoadEventBundle(); }
    ON(GameEvents::ResourceManagerExPreloadReady) { TryManuallyLoadEventBundle(); }
    ON(GameEvents::ResourceManagerExInitForceDiffed) { TryManuallyLoadEventBundle(); }
    ON(GameEvents::ResourceManagerExInitResourceReady) { TryManuallyLoadEventBundle(); }
    static void TryManuallyLoadEventBundle();
};
