#include "game/shop/purchase/VMainShopPayTypeDialog.h"

#include "game/shop/ProductFace.h"

TYPE_NAME(VMainShopPayTypeDialog, "Main_Shop_Pay_Type_Dialog");

void VMainShopPayTypeDialog::Init(int productId, std::string openedFrom) {
    id = productId;
    slot = std::move(openedFrom);
    UpdatePrice();
}

void VMainShopPayTypeDialog::UpdatePrice() {
    if (auto product = VTableManager::GetIapStoreByID(id)) txtPrice->text = ProductFace::Price(product);
}

void VMainShopPayTypeDialog::OnClickPay(const std::string& store) {
    Send(GameEvents::IAP_BuyProductCN::Create(id, slot, store));
    CloseDialog();
}
