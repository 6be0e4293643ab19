// While it is protected the home screen takes no touches: every way out has to end that.
#pragma once

inline void ProtectScreen(bool isProtected) {
    Send(GameEvents::VGH_ProtectMainDialogFromInterrupting::Create(isProtected));
}
