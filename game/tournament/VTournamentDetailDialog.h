// Announces a tournament that has opened, and leads to the first level of it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VTournamentDetailDialog : public VGameDialogBase {
public:
    void Init();
    CLICK(OnClickLevel);
    CLICK(OnClickHelp);

protected:
    NODE(Text, CountdownTxt);
};
