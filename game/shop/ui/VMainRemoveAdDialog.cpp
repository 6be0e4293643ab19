#include "game/shop/ui/VMainRemoveAdDialog.h"

#include "game/shop/ProductFace.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainRemoveAdDialog, "Main_Remove_Ad_Dialog");

static ShopQueries::Products removingAdverts(size_t column) {
    auto place = [column](auto product) { return product->RemoveAdsOrder[column]; };
    auto products = Where(VTableManager::GetIapStore().entries, [&](auto product) { return place(product) != 0; });
    std::ranges::stable_sort(products, {}, place);
    return products;
}

void VMainRemoveAdDialog::Init() {
    constexpr size_t ofPacks = 0, ofGems = 1;
    Listen<GameEvents::IAP_PurchaseVerified>([this](auto&) { CloseDialog(); });
    auto pack = First(removingAdverts(ofPacks), VGameTableTools::IsProductActive);
    if (pack) _packItem->Init(pack, this, "pop_up");
    _packItem->object->SetActive(bool(pack));

    const auto gems = removingAdverts(ofGems);  // unlike packs, they are always on sale
    const bool hasGems = gems.Count() >= NUMBER_OF_GEM_ITEMS;
    for (int i = 0; i < NUMBER_OF_GEM_ITEMS; ++i) {
        _gemItems[i]->object->SetActive(hasGems);
        if (!hasGems) continue;
        _gemItems[i]->Init(gems[i], this, "pop_up");
        _gemItems[i]->InitFestivalUI(ProductFace::RunningFestival());
    }
}

void VMainRemoveAdDialog::OnShop() {
    VUIManager::PopDialog(this, [] { VMainShopDialog::Show("pop_up"); });
}
