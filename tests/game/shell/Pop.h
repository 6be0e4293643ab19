#pragma once
#include "game/events/Ask.h"
#include "game/shell/popup/VPopEvent.h"

// The dialog that a feature gives the queue for an event, as when it opens by itself.
inline Ref<VGameDialogBase> Pop(VPopEvent event, VPopCondition condition = VPopCondition::enter_home) {
    return Ask<PopDialogEvents::TryPopDialog, Ref<VGameDialogBase>>(condition, event, 0);
}
