#include "game/activities/VEventDialog.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"

// One that the new period itself has just opened shows that already.
void VEventDialog::On(GameEvents::ShowNewPeriod& e) {
    const bool isNew = Clock::frame == _firstFrame;
    if (e.activityTag == ActivityTag() && !isClosing && !isNew) ShowNewPeriod();
}

void VEventDialog::ShowNewPeriod() {
    if (VUIManager::GetTop().get() == this) GameUtils::Prompt("TID_UI_EVENT_FINISHED");
    OnClose();
}
