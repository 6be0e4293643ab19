// The lanes of a race. NOT THERE YET: its contents.
#pragma once
#include "game/tournament/UIRankData.h"
#include "game/ui/VGameDialogBase.h"

class VMainRaceRankDialog : public VGameDialogBase {
public:
    void Init(const Shared<UIRankData>& /*lastRankData*/) {}
};
