// What a festival brings, and where its rooms and packs are. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalDetailDialog : public VGameDialogBase {
public:
    void Init() {}
};
