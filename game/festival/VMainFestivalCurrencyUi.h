// The home screen's counter of a festival's currency. NOT THERE YET.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainFestivalCurrencyUi : public VComponentBase {
public:
    void RefreshFestivalFestivalDataUi() {}
};
