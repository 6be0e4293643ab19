// Offers products with which the adverts end: a pack and two heaps of gems.
#pragma once
#include "game/shop/ui/VShopGemItem.h"
#include "game/shop/ui/VShopPackItem.h"

class VMainRemoveAdDialog : public VGameDialogBase {
public:
    static constexpr int NUMBER_OF_GEM_ITEMS = 2;
    void Init();
    CLICK(OnShop);

private:
    NODE(VShopPackItem, _packItem);
    NODES(VShopGemItem, _gemItems);
};
