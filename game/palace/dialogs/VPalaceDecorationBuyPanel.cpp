#include "game/palace/dialogs/VPalaceDecorationBuyPanel.h"

#include "game/room/VFurnitureGroupView.h"

TYPE_NAME(VPalaceDecorationBuyPanel, "VPalaceDecorationBuyPanel");

VPalaceRoomHelper::Price VPalaceDecorationBuyPanel::Price() const {
    return VPalaceRoomHelper::PriceOf(_entry).value_or(VPalaceRoomHelper::Price{_entry->PriceNum});
}

void VPalaceDecorationBuyPanel::initialize(Ref<VFurnitureGroupView> view) {
    VDecorationBuyPanel::initialize(view);
    const auto price = _shownPrice = Price();
    goPriceCommon->SetActive(price.gems == 0);
    goPriceExpired->SetActive(price.gems > 0 && price.stars > 0);
    goPriceExpiredAndNoStar->SetActive(price.gems > 0 && price.stars == 0);
    txtPalaceStarNum->text = txtPalaceStarNumWhenExpired->text = std::to_string(price.stars);
    txtGemNumWhenExpired->text = txtGemNumOnlyWhenExpired->text = std::to_string(price.gems);
}

void VPalaceDecorationBuyPanel::onBuy() {
    if (_isClosing) return;
    if (_isPreiviewing) OnCancelPreivew();
    if (Price() != _shownPrice) return OfferAnew();
    Send(GameEvents::PlaySound::Create("ui_furniture_to_buy"));
    Send(PalaceEvents::TryBuyPalaceFurnitureGroup::Create(true, m_view));
    PlayHideAnimation();
}
