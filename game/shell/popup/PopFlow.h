#pragma once
#include "game/ui/VGameDialogBase.h"

// For OfferPopDialog: several dialogs, or steps between them, in place of one. The flow begins with the next frame, and
// the queue waits until it calls back, or has failed. A flow that leads away from the home drops `next`: that ends the
// run.
//
//   OfferPopDialog(this, VPopEvent::x, [this] { return PopFlow(own([this](Callback<> next) { PayAll(next); })); });
Ref<VGameDialogBase> PopFlow(Callback<Callback<>> flow);
