// Sells a package of a booster. NOT THERE YET: it sells nothing.
#pragma once
#include "game/ui/VUIManager.h"

class VGameBuyBoosterPackageDialog : public VGameDialogBase {
public:
    void Init(const std::string& /*id*/, Callback<bool, int> /*callback*/, bool /*inM3*/, bool /*hideGemBar*/) {}
};
