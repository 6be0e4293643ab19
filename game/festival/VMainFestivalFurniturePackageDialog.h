// Offers one or two packs of a festival's furniture. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalFurniturePackageDialog : public VGameDialogBase {
public:
    void Init(const std::string& /*festivalId*/, int packId, int secondPackId, int /*furnitureId*/,
              Callback<> closeCallback, const std::string& /*popSlot*/) {
        packIds = {packId, secondPackId};
        ClosedEvent += std::move(closeCallback);
    }
    void SetIntervalBeforePreview() {}
    List<int> packIds;
};
