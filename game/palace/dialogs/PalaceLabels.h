// The counters of the palace. NOT THERE YET: they keep the value that they start with.
#pragma once
#include "game/ui/counters/VUserResLabel.h"

class PalaceLabel : public VUserResLabel {
    void Start() override { Sync(object->Get<Text>(), _initValue.value_or(0)); }
};

class VUserPalaceStarLabel : public PalaceLabel {};
class VUserPalaceTicketLabel : public PalaceLabel {};
