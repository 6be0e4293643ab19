#include "game/room/dialogs/VBlueprintTransitionDialog.h"

#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VBlueprintTransitionDialog, "Scene_change6");

void VBlueprintTransitionDialog::Play(const std::string& picture, Callback<> covered, Callback<> uncovered) {
    auto dialog = VUIManager::PushDialog<VBlueprintTransitionDialog>("Scene_change6");
    dialog->bg_0->sprite = picture;
    dialog->PlayClips(covered, uncovered);
}

// Others wait for these clips, so their ends are timed apart from the dialog, which another may switch off.
void VBlueprintTransitionDialog::PlayClips(Callback<> covered, Callback<> uncovered) {
    Callback<> leave = own([this, uncovered] {
        VUIManager::PopDialog(this);
        uncovered();
    });
    auto uncover = [this, covered, leave] {
        covered();
        RoutineExtensions::DoDelay(leave, gone() ? 0 : PlayAnimation("Scene_change6_disappear"));
    };
    RoutineExtensions::DoDelay(own(uncover), PlayAnimation("Scene_change6_appear"));
}
