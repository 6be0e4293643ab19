#include "game/shop/packageline/VBeginnerPackItem.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VBeginnerPackItem, "VBeginnerPackItem");
TYPE_NAME(VBeginnerPackLineItem, "VBeginnerPackLineItem");
TYPE_NAME(VBeginnerPackSingleItem, "VBeginnerPackSingleItem");
TYPE_NAME(VIapLimitPackSingleItem, "VIapLimitPackSingleItem");

void VBeginnerPackItem::Init(Product entry, std::string slot) {
    _entry = ProductOffer(entry);
    _slot = std::move(slot);
    isClickBuy = false;
    _packActiveTime = VUserData::Current()->iapData->GetProductActiveTime(entry->Id);
    InitUI();
}

void VBeginnerPackItem::InitUI() {
    InitTitle();
    ShopCells::Show(txtTime, _entry->LimitedTime >= 1);
    InitCurrencys();
    InitItems();
    ShopCells::Show(txtExtra, _entry->ExtraPercent > 0);
    if (txtExtra) ProductFace::ShowDiscount(txtExtra, _entry);
    UpdatePrice();
    UpdateSoldOutStyle();
    _timer.Stop();
    if (!txtTime) return;
    UpdateTime();
    _timer = Repeat(1, [this] { UpdateTime(); });
}

void VBeginnerPackItem::InitTitle() { ShopCells::SetText(title, _entry->Title); }

void VBeginnerPackItem::InitCurrencys() {
    ShopCells::SetSprite(icon, _entry->IconRes);
    if (gemItem) gemItem->Init(VGameTableTools::GetItemIdOfType(VItemType::GEM), _entry->GemNum);
}

// ---- what it holds ----

void VBeginnerPackItem::InitItems() {
    boosterItem->object->SetActive(false);
    itemList.clear();
    for (const VRewardData& booster : ProductFace::Boosters(_entry)) AddBoosterItem(booster);
    auto item = VTableManager::GetItemByID(_entry->ItemId);
    if (item && item->Type == "booster")
        AddBoosterItem({item, _entry->ItemNum});
    else if (item)
        AddCommonItem({item, _entry->ItemNum});
    ShopCells::Show(noItemPic, itemList.empty() && !item);
}

Ref<VSimpleRewardItem> VBeginnerPackItem::AddCommonItem(const VRewardData& reward) {
    auto cell = ShopCells::Add(boosterItem->object)->Get<VSimpleRewardItem>();
    cell->Init(reward.Item->Id, reward.Count);
    if (auto button = cell->object->Get<Button>())
        button->interactable = reward.Item->Type == "booster";  // only boosters have a tip
    return cell;
}

void VBeginnerPackItem::AddBoosterItem(const VRewardData& booster) {
    auto cell = itemList.emplace_back(AddCommonItem(booster));
    auto tips = cell->object->FindBelow("tips");
    if (!tips) return;
    ShopCells::SetText(tips->GetBelow<Text>(true).front(), booster.Item->Title);
    tips->SetActive(false);
    if (auto button = cell->object->Get<Button>()) Listen(button->onClick, [this, cell] { ShowTip(cell); });
}

void VBeginnerPackItem::ShowTip(const Ref<VSimpleRewardItem>& boosterCell) {
    for (const auto& cell : itemList) ShopCells::Show(cell->object->FindBelow("tips"), cell == boosterCell);
}

// ---- price and time ----

void VBeginnerPackItem::UpdatePrice() {
    if (txtPrice) txtPrice->text = _entry.Price();
    if (!txtOrgPrice) return;
    txtOrgPrice->text = _entry.PriceWithoutDiscount();
    txtOrgPrice->object->SetActive(_entry->ExtraPercent > 0);
}

void VBeginnerPackItem::On(GameEvents::IAP_InitSuccess&) {
    if (_entry) UpdatePrice();
}

void VBeginnerPackItem::UpdateSoldOutStyle() {
    const bool isBought = VGameTableTools::GetPurchaseCount(_entry) >= 1;
    boughtButton->object->SetActive(!isBought);
    boughtButton->interactable = !isBought;
    boughtRoot->SetActive(isBought);
}

int VBeginnerPackItem::SecondsLeft() const {
    return std::max(0, _packActiveTime + _entry->LimitedTime - PhoneTime::Now());
}

void VBeginnerPackItem::UpdateTime() { txtTime->text = GameUtils::DurationToHMSOrDayUnified(SecondsLeft()); }

void VBeginnerPackItem::OnBuy() {
    if (VGameTableTools::IsSoldOut(_entry)) return Log::Info("[IapPackage is sold out]{0}", _entry->Id);
    isClickBuy = true;
    Send(GameEvents::IAP_BuyProduct::Create(_entry, _slot));
}

// ---- the others of the family ----

void VBeginnerPackLineItem::InitCurrencys() {
    ShopCells::Show(gemItem, _entry->GemNum > 0);
    if (gemItem) gemItem->TextNumber->text = GameUtils::FormatX(_entry->GemNum);
}

void VBeginnerPackLineItem::UpdateTime() { txtTime->text = GameUtils::DurationToHMS(SecondsLeft()); }

void VBeginnerPackSingleItem::InitTitle() {
    const bool showsIcon = VGameRuntime::Feature()->BeginnerPackShowIcon == 1;
    Title1->SetActive(showsIcon);
    Title2->SetActive(!showsIcon);
}

void VBeginnerPackSingleItem::InitCurrencys() {
    if (gemItem)
        gemItem->Init(VGameTableTools::GetItemIdOfType(VItemType::GEM), _entry->GemNum);
    else
        GemNum->text = GameUtils::FormatX(_entry->GemNum);
}

void VIapLimitPackSingleItem::InitCurrencys() { gemItem->TextNumber->text = std::to_string(_entry->GemNum); }
