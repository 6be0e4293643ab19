// Sells a look of a festival or its wheel. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalGetFurDialog : public VGameDialogBase {
public:
    void Init(Row<VTableFurnitureGroup::Entry> /*group*/, int /*look*/, Callback<> /*confirm*/, Callback<> cancel) {
        ClosedEvent += std::move(cancel);
    }
};
