// Shows what a level of the weekly challenge pays. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

class VM3WeeklyLevelCompleteDialog : public VGameDialogBase {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData>, Callback<> callback) { ClosedEvent += callback; }
};
