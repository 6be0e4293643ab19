// Tells how coins or tickets are earned. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainGetCoinDialog : public VGameDialogBase {
public:
    void Init(bool ofCoins) { isCoin = ofCoins; }
    bool isCoin = true;
};
