// Celebrates a festival's furnished house, and gives its reward. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalRoomCompleteDialog : public VGameDialogBase {
public:
    void Init(const std::string& /*festivalId*/) {}
};
