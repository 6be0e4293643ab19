#include "game/ui/ProtectScreen.h"

static int protections = 0;

bool IsScreenProtected() { return protections > 0; }

Hold ProtectScreen() {
    using Protect = GameEvents::VGH_ProtectMainDialogFromInterrupting;
    ++protections;
    Send(Protect::Create(true));  // each time: the home screen may be a new one
    return Hold([] {
        if (--protections == 0) Send(Protect::Create(false));
    });
}
