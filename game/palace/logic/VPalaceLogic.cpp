#include "game/palace/logic/VPalaceLogic.h"

#include "game/playerdata/VUserData.h"

LOGIC(VPalaceLogic, 980);

void VPalaceLogic::registerEvents() {
    OfferPopUps();
    InitPalaceState();
    Repeat(1, [this] { UpdatePerSec(); });
    Repeat(0.5, [this] { UpdateEnergyState(); });
}

// The button may be hidden or gone before its clip ends. This logic lasts, and so does the clip.
void VPalaceLogic::ShowKeyOnButton(Ref<SceneObject> button, int levelId) {
    Send(GameEvents::PlaySound::Create("palace_extra_line_get_key_level"));
    PlayObjectAnimation(button, "button_palace_add", [levelId] {
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
        Send(GameEvents::PassedOneMainLevel::Create(levelId));
    });
}
