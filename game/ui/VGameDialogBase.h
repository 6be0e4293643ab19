// The base of every dialog.
// NOT THERE YET: hooks, masks, animations; dialogs open and close at once.
#pragma once
#include "game/runtime/VComponentBase.h"

class VGameDialogBase : public VComponentBase {
public:
    Signal<> ClosedEvent, ClosedBeginEvent;
    std::string dialogName;
    CLICK(OnClose, virtual) { CloseDialog(); }
    void CloseDialog();

protected:
    PROP(int, openSound) = 1;
    PROP(int, closeSound) = 2;
};
