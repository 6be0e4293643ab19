// Sells a booster. NOT THERE YET: it sells nothing.
#pragma once
#include "game/ui/VUIManager.h"

class VM3BuyBooster2TypeDialog : public VGameDialogBase {
public:
    void Init(const std::string& /*id*/, Callback<bool, int> /*callback*/, bool /*hideGemBar*/) {}
};
