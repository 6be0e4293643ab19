// The lucky draw of the palace. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainPalaceLuckyDrawDialog : public VGameDialogBase {
public:
    void SetCloseCallback(Callback<> callback) { ClosedEvent += std::move(callback); }
};
