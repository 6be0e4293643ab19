#include "game/room/dialogs/VMainAllUnlockingDialog.h"

#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainAllUnlockingDialog, "Main_Room_Completed_Dialog");

Ref<VMainAllUnlockingDialog> VMainAllUnlockingDialog::Push() {
    return VUIManager::PushDialog<VMainAllUnlockingDialog>("Main_Room_Completed_Dialog");
}

// Others wait for these clips, so their ends are timed apart from the dialog, which another may switch off.
void VMainAllUnlockingDialog::PlayStage(const std::string& clip, Callback<> then) {
    auto close = [this, then] {
        if (gone()) return;
        VUIManager::PopDialog(this);
        then();
    };
    RoutineExtensions::DoDelay(own(close), PlayAnimation(clip));
}

// Only the callback lets the home be used again. A Hold calls it also when another has closed the dialog, and no photo
// comes.
void VMainAllUnlockingDialog::PlayAnimDone(Callback<> callback) {
    auto showPhoto = [show = Hold(callback)] {
        Send(GameEvents::VGTP_ShowMainRoomPhotoDialog::Create(true, loose([show] { show.End(); }), false));
    };
    PlayStage("Main_all_unlocking_2", loose(showPhoto));
}
