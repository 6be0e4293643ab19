// Shows the present that came with bought furniture. It is the player's already.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalGetRewardDialog : public VGameDialogBase {
public:
    void Init(Row<VTableItem::Entry> item, int count);

private:
    NODE(Image, icon);
    NODE(Text, text);
};
