// The home screen's button that leads to the festival's room. NOT THERE YET: it never wants to be seen.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainFestivalShortcutUI : public VComponentBase {
public:
    bool Visible() const { return false; }
};
