#include "game/room/panels/VDecorationPriceLine.h"

#include "game/festival/FestivalPrices.h"
#include "game/resources/VResourceManager.h"

TYPE_NAME(VCurrencyMarks, "VCurrencyMarks");
TYPE_NAME(VDecorationPriceLine, "VDecorationPriceLine");

void VCurrencyMarks::Show(PriceKind kind, int festivalItemId) {
    const std::pair<PriceKind, Ref<SceneObject>> marks[] = {
        {PriceKind::Coin, coinIcon},
        {PriceKind::Gem, gemIcon},
        {PriceKind::Ticket, ticketIcon},
        {PriceKind::PetCoin, petCoinIcon},
        {PriceKind::Festival, festivalIcon ? festivalIcon->object : nullptr}};
    for (auto& [its, mark] : marks)
        if (mark) mark->SetActive(its == kind);
    if (kind == PriceKind::Festival) SetFestivalImageIcon(festivalIcon, festivalItemId);
}

void VCurrencyMarks::SetFestivalImageIcon(const Ref<Image>& image, int itemId) {
    auto item = VTableManager::GetItemByID(itemId);
    if (image && item) image->sprite = VResourceManager::CreateSync<Sprite>(item->Icon);
}

void VDecorationPriceLine::Hide() {
    VCurrencyMarks::Show(PriceKind::Unknown);
    price->object->SetActive(false);
    festivalAndGemIcon->SetActive(false);
}

void VDecorationPriceLine::Show(const LookOffer& offer) {
    Hide();
    if (!offer.AsksPrice()) return;
    price->object->SetActive(true);
    price->text = std::to_string(offer.price);
    VCurrencyMarks::Show(offer.kind, offer.currencyItem);
    if (offer.kind == PriceKind::Festival) ShowFestivalPrice(offer);
}

void VDecorationPriceLine::ShowFestivalPrice(const LookOffer& offer) {
    auto [festivalAmount, gemAmount] = FestivalPrices::ConvertFestivalCurrency(offer.group, offer.index);
    if (FestivalPrices::CheckDecorationBuyTwoCurrency(offer.group, offer.index)) {
        Hide();
        festivalAndGemIcon->SetActive(true);
        SetFestivalImageIcon(festivalicon, offer.currencyItem);
        festivalnum->text = std::to_string(festivalAmount);
        gemnum->text = std::to_string(gemAmount);
    } else if (festivalAmount <= 0 && gemAmount > 0) {
        VCurrencyMarks::Show(PriceKind::Gem);
        price->text = std::to_string(gemAmount);
    }
}
