#include "game/ui/ProtectScreen.h"

static int protections = 0;

bool IsScreenProtected() { return protections > 0; }

Hold ProtectScreen() {
    using Protect = GameEvents::VGH_ProtectMainDialogFromInterrupting;
    if (++protections == 1) Send(Protect::Create(true));
    return Hold([] {
        if (--protections == 0) Send(Protect::Create(false));
    });
}
