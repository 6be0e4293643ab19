// Some dialogs must not be seen together: while one of them is open, others hide, as the table conflict_dialogs says.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VDialogConflictLogic : public VLogicBase {
    ON(VUIEvents::DialogPush, e);
    ON(VUIEvents::DialogPop, e);
    ON(VUIEvents::ClearDialog) { dialogStack.clear(); }  // the counts stay until their dialogs close
    void registerEvents() override;

    Dict<std::string, List<std::string>> conflictMap;  // what each one hides
    List<Ref<VGameDialogBase>> dialogStack;            // the hidden ones
    List<int> dialogCountStack;                        // how many of them each open conflicting dialog has hidden
};
