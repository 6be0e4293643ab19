// Where a player without a club finds, joins or founds one. NOT THERE YET: it has no pages and no template.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainBrandDialog : public VGameDialogBase {
public:
    void Init(int /*tabIndex*/) {}
};
