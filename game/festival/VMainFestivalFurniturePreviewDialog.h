// Shows furniture in its room before the player has it. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalFurniturePreviewDialog : public VGameDialogBase {
public:
    enum class OpenScene { TotalRecharge = 1 };
    void Init(const List<int>& /*furnitureIds*/, OpenScene, Callback<> closed) { ClosedEvent += closed; }
};
