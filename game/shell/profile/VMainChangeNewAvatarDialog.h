// Shows new head pictures and frames. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainChangeNewAvatarDialog : public VGameDialogBase {
public:
    void Init(List<Row<VTableItem::Entry>> newItems) { items = std::move(newItems); }
    List<Row<VTableItem::Entry>> items;
};
