#include "game/shop/purchase/VMainShopPayTypeDialog.h"

TYPE_NAME(VMainShopPayTypeDialog, "Main_Shop_Pay_Type_Dialog");

void VMainShopPayTypeDialog::Init(const ProductOffer& chosen, std::string openedFrom) {
    product = chosen;
    slot = std::move(openedFrom);
    UpdatePrice();
}

void VMainShopPayTypeDialog::UpdatePrice() {
    if (product) txtPrice->text = product.Price();
}

void VMainShopPayTypeDialog::OnClickPay(const std::string& store) {
    Send(GameEvents::IAP_BuyProductCN::Create(product, slot, store));
    CloseDialog();
}
