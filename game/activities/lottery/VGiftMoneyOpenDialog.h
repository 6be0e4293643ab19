// Shows what a draw of the lottery gave. NOT THERE YET.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VGiftMoneyOpenDialog : public VGameDialogBase {
public:
    void Init(List<Shared<VJson::reward>> /*rewards*/) {}
};
