#pragma once
#include "game/ui/VGameDialogBase.h"

// Calls back once: when the dialog's closing clip is over, or else when it has closed. One that is covered, or has no
// such clip, never raises its DisappearEvent.
inline void AfterDisappearing(const Ref<VGameDialogBase>& dialog, Callback<> callback) {
    Callback<> once =
        loose([due = std::make_shared<Callback<>>(std::move(callback))] { std::exchange(*due, nullptr)(); });
    dialog->DisappearEvent += once;
    dialog->ClosedEvent += once;
}
