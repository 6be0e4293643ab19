// The fanfare of a finished room. It is pushed for each of its stages, and goes when that is played.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAllUnlockingDialog : public VGameDialogBase {
public:
    VMainAllUnlockingDialog() { isIgnoreMask = true; }
    static Ref<VMainAllUnlockingDialog> Push();

    void PlayAllUnlockEffect(Callback<> callback) { PlayStage("Main_all_unlocking_1", callback); }
    void PlayAnimDone(Callback<> callback);  // leads to the photo, and calls back when that has gone
    // Nobody plays this one yet.
    void PlayFestivalReserveEffect(Callback<> callback) { PlayStage("Main_all_unlocking_festival", callback); }
    CLICK(OnClickMask) {}

private:
    void PlayStage(const std::string& clip, Callback<> then);
};
