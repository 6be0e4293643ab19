#include "game/level/dialogs/VM3GameBuyShopDialog.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/ProductFace.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VM3GameBuyShopDialog, "Game_Buy_Shop_Dialog");
using namespace LevelDialogs;

void VM3GameBuyShopDialog::Init(Shared<PackageEntry> packageEntry) {
    _packageEntry = std::move(packageEntry);
    auto product = _packageEntry->IapEntry;
    const bool isPackage = product->Type == "package";
    packageObj->SetActive(isPackage);
    descText->object->Parent()->SetActive(isPackage);
    gemOnlyObj->SetActive(product->Type == "gem");
    giveGemObj->SetActive(ProductFace::IsDoubledNow(product));
    Translate(descText, product->Title);
    for (auto& label : {gemText, giveGemText, packageGemText})
        Write(label, product->GemNum > 0 ? Times(product->GemNum) : "");
    ShowIf(boosterItem, false);
    IapTableEntryExtension::ForAllBoosters(product, [&](const std::string& name, int count) {
        if (isPackage && count > 0) AddItem(name, count);
    });
    std::string price, originalPrice;
    VGameTableTools::GetSalePackPrice(product, price, originalPrice);
    Write(txtPrice, price);
}

void VM3GameBuyShopDialog::AddItem(const std::string& itemId, int count) {
    auto item = VSimpleRewardItemExtension::Create(boosterItem, boosterItem->object->Parent());
    if (itemId == "unlimited_energy")
        item->Init(VGameTableTools::GetItemIdOfType(VItemType::UNLIMITED_ENERGY), count);
    else
        item->Init(itemId, count);
}
