#include "game/festival/gifts/VMainFestivalGetRewardDialog.h"

#include "game/shop/ShopCells.h"

TYPE_NAME(VMainFestivalGetRewardDialog, "VMainFestivalGetRewardDialog");

void VMainFestivalGetRewardDialog::Init(Row<VTableItem::Entry> item, int count) {
    icon->sprite = ShopCells::IconOf(item);
    text->text = std::to_string(count);
}
