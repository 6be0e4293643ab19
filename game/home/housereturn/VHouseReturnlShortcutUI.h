// The home screen's button that leads to the house that came back. NOT THERE YET: it never wants to be seen.
#pragma once
#include "game/runtime/VComponentBase.h"

class VHouseReturnlShortcutUI : public VComponentBase {
public:
    bool Visible() const { return false; }
};
