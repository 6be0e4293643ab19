#include "game/shop/ui/VShopItemBase.h"

#include "game/shop/VMainShopDialog.h"

void VShopItemBase::Init(Product product, Ref<VGameDialogBase> dialog, std::string openedFrom) {
    entry = ProductOffer(product);
    parent = dialog;
    slot = std::move(openedFrom);
    InitUI();
}

void VShopItemBase::OnBuy() {
    MarkShop();
    Send(GameEvents::IAP_BuyProduct::Create(entry, slot));
}

bool VShopItemBase::MarkShop() {
    auto shop = parent.as<VMainShopDialog>();
    if (shop) shop->hasPurchaseAction = true;
    return bool(shop);
}
