// What clubs are, for players who cannot join one yet. NOT THERE YET: it has no template.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainBrandPreviewDialog : public VGameDialogBase {
public:
    void Init() {}
};
