/*
 * Switches a button off at a click and on again after cdTime times timeScale, or as soon as it is
 * enabled anew.
 */
#include "game/ui/widgets/VButtonCoolDown.h"

TYPE_NAME(VButtonCoolDown, "VButtonCoolDown");

void VButtonCoolDown::Enabled() { object->Get<Button>()->SetEnabled(true); }

void VButtonCoolDown::Start() {
    Ref<Button> button = object->Get<Button>();
    Listen(button->onClick, [this, button] {
        button->SetEnabled(false);
        Delay(cdTime * timeScale, [button] { button->SetEnabled(true); });
    });
}
