#include "game/level/dialogs/VM3GameBuyShopDialog.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/ProductFace.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VM3GameBuyShopDialog, "Game_Buy_Shop_Dialog");
using namespace LevelDialogs;

void VM3GameBuyShopDialog::Init(const Shared<PackageEntry>& packageEntry) {
    _product = ProductOffer(packageEntry->IapEntry);
    const bool isPackage = _product->Type == "package";
    packageObj->SetActive(isPackage);
    descText->object->Parent()->SetActive(isPackage);
    gemOnlyObj->SetActive(_product->Type == "gem");
    giveGemObj->SetActive(ProductFace::IsDoubledNow(_product));
    Translate(descText, _product->Title);
    for (auto& label : {gemText, giveGemText, packageGemText})
        Write(label, _product->GemNum > 0 ? Times(_product->GemNum) : "");
    ShowIf(boosterItem, false);
    IapTableEntryExtension::ForAllBoosters(_product, [&](const std::string& name, int count) {
        if (isPackage && count > 0) AddItem(name, count);
    });
    Write(txtPrice, _product.Price());
}

void VM3GameBuyShopDialog::AddItem(const std::string& itemId, int count) {
    auto item = VSimpleRewardItemExtension::Create(boosterItem, boosterItem->object->Parent());
    if (itemId == "unlimited_energy")
        item->Init(VGameTableTools::GetItemIdOfType(VItemType::UNLIMITED_ENERGY), count);
    else
        item->Init(itemId, count);
}
