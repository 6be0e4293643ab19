#include "game/ui/VGameDialogBase.h"

#include "game/ui/VUIManager.h"

void VGameDialogBase::CloseDialog() {
    ClosedBeginEvent();
    VUIManager::PopDialog(this);
}
