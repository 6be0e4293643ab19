#include "game/palace/dialogs/VPalaceDecorationBuyPanel.h"

#include "game/palace/VPalaceRoomHelper.h"
#include "game/room/VFurnitureGroupView.h"

TYPE_NAME(VPalaceDecorationBuyPanel, "VPalaceDecorationBuyPanel");

auto VPalaceDecorationBuyPanel::PriceNow() const -> Price {
    const auto price = VPalaceRoomHelper::PriceOf(_entry).value_or(VPalaceRoomHelper::Price{_entry->PriceNum});
    return {price.stars, price.gems};
}

void VPalaceDecorationBuyPanel::initialize(Ref<VFurnitureGroupView> view) {
    VDecorationBuyPanel::initialize(view);
    const auto [stars, gems] = PriceNow();
    goPriceCommon->SetActive(gems == 0);
    goPriceExpired->SetActive(gems > 0 && stars > 0);
    goPriceExpiredAndNoStar->SetActive(gems > 0 && stars == 0);
    txtPalaceStarNum->text = txtPalaceStarNumWhenExpired->text = std::to_string(stars);
    txtGemNumWhenExpired->text = txtGemNumOnlyWhenExpired->text = std::to_string(gems);
}

void VPalaceDecorationBuyPanel::onBuy() {
    if (_isClosing) return;
    if (_isPreviewing) OnCancelPreivew();
    if (HasNewPrice()) return OfferAnew();
    Send(GameEvents::PlaySound::Create("ui_furniture_to_buy"));
    Send(PalaceEvents::TryBuyPalaceFurnitureGroup::Create(true, m_view));
    PlayHideAnimation();
}
