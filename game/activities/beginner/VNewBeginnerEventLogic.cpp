#include "game/activities/beginner/VNewBeginnerEventLogic.h"

#include "game/activities/VCalenderData.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"

LOGIC(VNewBeginnerEventLogic, 820);

using NewEvents = VNewBeginnerEventHelper;

// They begin before the queue asks for their own dialogs, and show none themselves. Not by the phone's date, which may
// be wrong: most other events wait for their end.
void VNewBeginnerEventLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::new_beginner_event, []() -> Ref<VGameDialogBase> {
        if (VTimeUtils::IsGetServerTime() && NewEvents::IsFeatureEnabled() && !NewEvents::IsFinished())
            OpenThoseThatAreDue();
        return nullptr;
    });
}

static bool isDue(int eventId) {
    const int level = NewEvents::OpenLevel(eventId);
    return level >= 0 && VUserData::Current()->GetLevel() >= level &&
           !VUserData::Current()->calenderData->IsEventRunning(eventId, false);
}
void VNewBeginnerEventLogic::OpenThoseThatAreDue() {
    if (isDue(NewEvents::BeatLevelId)) {
        if (VUserData::Current()->NewBeginnerEventEndTime < 1) NewEvents::CalculateEndTime();
        Open(NewEvents::BeatLevelId);
    }
    if (isDue(NewEvents::ConstantWinId) && NewEvents::EndCountdown() >= NewEvents::ConstantWinMinTime)
        Open(NewEvents::ConstantWinId);
}

void VNewBeginnerEventLogic::Open(int eventId) {
    const int duration = NewEvents::EndCountdown();
    const bool hasBegun = VUserData::Current()->calenderData->RunBeginnerEvent(eventId, duration);
    Log::Info("<NewBeginner> Open {0} for {1} seconds - {2}", eventId, duration, hasBegun ? "Success" : "Fail");
    if (hasBegun) Send<GameEvents::ForceUpdateActivityState>();
}
