// Announces a tournament that has opened. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VTournamentDetailDialog : public VGameDialogBase {
public:
    void Init() {}
};
