#pragma once
#include "game/events/Ask.h"
#include "game/shell/popup/VPopEvent.h"

// What the queue of dialogs that open by themselves would get for it.
inline Ref<VGameDialogBase> Pop(VPopEvent event, VPopCondition condition = VPopCondition::enter_home) {
    return Ask<PopDialogEvents::TryPopDialog, Ref<VGameDialogBase>>(condition, event, 0);
}
