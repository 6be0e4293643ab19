// Counts a festival's currency. NOT THERE YET: it keeps the value that it starts with.
#pragma once
#include "game/ui/counters/VUserResLabel.h"

class VUserFestivalCurrencyLabel : public VUserResLabel {
public:
    PROP(std::string, currencyType);

private:
    void Start() override;
};
