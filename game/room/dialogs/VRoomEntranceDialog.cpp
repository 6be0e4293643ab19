#include "game/room/dialogs/VRoomEntranceDialog.h"

#include "game/runtime/RoutineExtensions.h"

// The stack keeps all touches off until it hears of the end, so the pause must not depend on this dialog.
float VRoomEntranceDialog::DisappearAfterPause(Callback<> callback, bool needDestroy, Action then) {
    auto disappear = [=, this] {
        if (gone()) return callback();
        VGameDialogBase::Disappear(callback, needDestroy);
        if (!gone()) then();
    };
    RoutineExtensions::DoDelay(own(disappear), 0.22);
    return 0;
}

void GoToRoomAndClearHint(int roomId, bool showFade) {
    Send(GameEvents::GoToRoomForId::Create(roomId, false, showFade));
    Send(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom::Create(roomId));
}
