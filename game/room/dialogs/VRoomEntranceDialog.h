// A dialog through which the player enters a room. It covers the home screen while that changes.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VRoomEntranceDialog : public VGameDialogBase {
protected:
    // Gives the new room a moment to be drawn behind it. `then` runs when its closing clip has begun.
    float DisappearAfterPause(Callback<> callback, bool needDestroy, Action then = {});
};

// Goes there, and takes its mark of a new room away.
void GoToRoomAndClearHint(int roomId, bool showFade);
