#include "game/shop/membership/VMainMembershipBoosterDiscountItem.h"

#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMembershipBoosterDiscountItem, "VMainMembershipBoosterDiscountItem");

static VUserMemberShipData& dealOfPlayer() { return *VUserData::Current()->memberShipData; }

static int boostersLeftToday() {
    return std::max(0, VGameRuntime::GameConfig()->MemDailySaleMax - dealOfPlayer().DiscountBoosterItemBuyCount());
}

void VMainMembershipBoosterDiscountItem::Init() {
    boosterDiscountUI->SetActive(VGameRuntime::HasLoggedIn());
    boosterDiscountOfflineUI->SetActive(!VGameRuntime::HasLoggedIn());
    if (VGameRuntime::HasLoggedIn()) ShowDeal();
    imgButton->OwnMaterial().Set("_grayScale", boostersLeftToday() == 0 ? 1.f : 0.f);
}

void VMainMembershipBoosterDiscountItem::ShowDeal() {
    _itemId = dealOfPlayer().DiscountBoosterItemId();
    _itemCount = dealOfPlayer().DiscountBoosterItemCount();
    auto item = VTableManager::GetItemByID(_itemId);
    auto booster = VGameTableTools::GetBoosterForItem(_itemId);
    if (!item || !booster) return boosterDiscountUI->SetActive(false);

    const float factor = VGameRuntime::GameConfig()->MemDailySaleOff;
    const int fullPrice = _itemCount * booster->DailyOffOriPrice;
    _discountBoosterPrice = ToInt(std::ceil(static_cast<float>(fullPrice) * factor));
    VLocalizeLabel::SetText(txtBoosterDiscountOriginalPrice, "TID_CODE_DAILY_OFF_ORI_PRICE", fullPrice);
    VLocalizeLabel::SetText(txtBoosterDiscountOffPrice, "TID_CODE_DAILY_OFF_PRE_PRICE", _discountBoosterPrice);
    VLocalizeLabel::SetText(txtBoosterDiscountLeftCount, "TID_CODE_DAILY_OFF_BUY_NUM", boostersLeftToday());
    VLocalizeLabel::SetText(txtBoosterDiscountItemCount, "TID_CODE_DAILY_OFF_ITEM_NUM", _itemCount);
    VLocalizeLabel::SetText(txtBoosterDiscount, "TID_CODE_DAILY_OFF_NUM", GameUtils::GetDiscountIntDesc(factor));
    imgBoosterDiscountItem->sprite = VResourceManager::CreateSync<Sprite>(item->Icon);
}

void VMainMembershipBoosterDiscountItem::OnBuyDiscountBooster() {
    constexpr double pauseBetweenClicks = 0.5;
    if (boostersLeftToday() == 0) return GameUtils::Prompt("TID_UI_DAILY_OFF_SELLOUT");
    if (Clock::realTime - _lastTimeClicked <= pauseBetweenClicks) return;
    _lastTimeClicked = Clock::realTime;
    auto paid = own([this, itemId = _itemId, count = _itemCount, price = _discountBoosterPrice](bool isPaid) {
        if (!isPaid) return;
        dealOfPlayer().CountDiscountBoosterPurchase();
        Send(GameEvents::UserAddItem::Create(itemId, count, "membership_discount_booster"));
        GameUtils::Prompt(GameUtils::Localization("TID_CODE_DAILY_OFF_BUY_SUC", count,
                                                  GameUtils::Localization(VTableManager::GetItemByID(itemId)->Title)));
        if (gone()) return;
        _gemCost += price;
        Init();
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, _discountBoosterPrice, paid,
                                                  "membership_discount_booster"));
}
