#include "game/palace/dialogs/VPalaceDecorationBuyPanel.h"

#include "game/palace/VPalaceRoomHelper.h"
#include "game/room/VFurnitureGroupView.h"

TYPE_NAME(VPalaceDecorationBuyPanel, "VPalaceDecorationBuyPanel");

using Price = VPalaceRoomHelper::Price;

void VPalaceDecorationBuyPanel::initialize(Ref<VFurnitureGroupView> view) {
    VDecorationBuyPanel::initialize(view);
    const Price price = VPalaceRoomHelper::PriceOf(_entry).value_or(Price{_entry->PriceNum});
    goPriceCommon->SetActive(price.gems == 0);
    goPriceExpired->SetActive(price.gems > 0 && price.stars > 0);
    goPriceExpiredAndNoStar->SetActive(price.gems > 0 && price.stars == 0);
    txtPalaceStarNum->text = txtPalaceStarNumWhenExpired->text = std::to_string(price.stars);
    txtGemNumWhenExpired->text = txtGemNumOnlyWhenExpired->text = std::to_string(price.gems);
}

void VPalaceDecorationBuyPanel::onBuy() {
    if (_isClosing) return;
    if (_isPreiviewing) OnCancelPreivew();
    Send(GameEvents::PlaySound::Create("ui_furniture_to_buy"));
    Send(PalaceEvents::TryBuyPalaceFurnitureGroup::Create(true, m_view));
    PlayHideAnimation();
}
