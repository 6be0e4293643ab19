#include "game/shop/ProductFace.h"

#include "game/festival/FestivalNow.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/StorePrices.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

namespace ProductFace {
std::string Price(Product product) {
    if (!VIAP::Initialized()) return StorePrices::OfTable(product);
    return VIAP::GetLocalizedDisplayPriceWithStoreSpecificID(IapTableEntryExtension::GetPlatformIdentifier(product));
}

void ShowDiscount(const Ref<Text>& label, Product product) { ShowDiscount(label, product, product->ExtraPercent); }

void ShowDiscount(const Ref<Text>& label, Product product, float percent) {
    VLocalizeLabel::SetText(label, product->ExtraPercentType != 0 ? "TID_CODE_SALE_TIMES" : "TID_CODE_SALE",
                            GameUtils::ConvertExtraToOffByLanguage(percent, product->ExtraPercentType));
}

List<VRewardData> Boosters(Product product) {
    List<VRewardData> boosters;
    IapTableEntryExtension::ForAllBoosters(product, [&](const std::string& name, int count) {
        int itemId = name == "unlimited_energy" ? VGameTableTools::GetItemIdOfType(VItemType::UNLIMITED_ENERGY)
                                                : VGameTableTools::GetItemId(VItemType::BOOSTER, name);
        if (auto item = VTableManager::GetItemByID(itemId); item && count > 0) boosters.push_back({item, count});
    });
    return boosters;
}

VRewardData Gems(int count) {
    return {VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(VItemType::GEM)), count};
}

bool IsDoubledNow(Product product) {
    return product->FirstDouble == 1 && VUserData::Current()->iapData->GetProductBuyCount(product->Id) < 1;
}

int GrantedGems(Product product) {
    const auto note = VOrderNotes::OfPresentPlayer().BeingGranted(product);
    const bool wasFirst = VUserData::Current()->iapData->GetProductBuyCount(product->Id) <= 1;
    const bool isDoubled = note && note->isDoubled ? *note->isDoubled : product->FirstDouble == 1 && wasFirst;
    return isDoubled ? product->GemNum * 2 : product->GemNum;
}

Row<VTableFestival::Entry> RunningFestival() {
    if (!FestivalNow::FestivalActive()) return nullptr;
    return VGameTableTools::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
}

Row<VTableFestival::Entry> FestivalWithGiftFor(Product product) {
    auto festival = RunningFestival();
    return festival && !VGameTableTools::IsFestivalGiftGone(product, festival) ? festival : nullptr;
}
}  // namespace ProductFace
