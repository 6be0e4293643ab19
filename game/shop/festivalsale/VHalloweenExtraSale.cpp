#include "game/shop/festivalsale/VHalloweenExtraSale.h"

#include "game/festival/FestivalNow.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shop/ShopCells.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VHalloweenSalePackageItem, "VHalloweenSalePackageItem");
TYPE_NAME(VMainHalloweenExtraSalePackageDialog, "Main_Festival_Halloween_Cur_Pck_Dailog");

// Rows of iap_store. The first is what the festival's sale package sells for money.
static constexpr int salePackageProduct = 20001, limitedProduct = 20002, commonProduct = 20003;

// ---- a pack ----

bool VHalloweenSalePackageItem::IsBoughtOnce() const {
    return packageEntry->BuyLimitType == 1 && VGameTableTools::GetPurchaseCount(packageEntry) >= 1;
}

void VHalloweenSalePackageItem::InitUI() {
    constexpr int onceMark = 3;
    VIapPackItemWithFestivalCurrency::InitUI();
    ShopCells::SetSprite(icon, packageEntry->IconRes);
    ShopCells::Show(markOnce, packageEntry->MarkType == onceMark);
}

void VHalloweenSalePackageItem::UpdateSoldOutStyle() {
    btnBuy->object->SetActive(!IsBoughtOnce());
    ShopCells::Show(boughtRoot, IsBoughtOnce());
}

void VHalloweenSalePackageItem::OnBuy() {
    if (IsBoughtOnce()) return GameUtils::Prompt("TID_UI_FESTIVAL_PACK_IS_BUY_DESC");
    VIapPackItemBase::OnBuy();
}

// ---- their dialog ----

void VMainHalloweenExtraSalePackageDialog::Init() {
    limitIapItem->Init(VTableManager::GetIapStoreByID(limitedProduct), "pop_up");
    commonIapItem->Init(VTableManager::GetIapStoreByID(commonProduct), "pop_up");
    if (!RefreshLeftTime()) Repeat(1, [this] { return RefreshLeftTime(); });
}

// True when the festival is over: then the dialog closes.
bool VMainHalloweenExtraSalePackageDialog::RefreshLeftTime() {
    const int left = FestivalNow::FestivalActive() ? ToInt(FestivalNow::CurrentRunningFestivalLeftSecs()) : 0;
    if (txtLeft) txtLeft->text = GameUtils::DurationToHMSOrDayUnified(std::max(0, left));
    if (left < 1) OnClose();
    return left < 1;
}

// ---- its button at home ----

namespace GameEvents::view::widget {
TYPE_NAME(VHalloWeenExtraSalePackButton, "VHalloWeenExtraSalePackButton");
static const HomeButton halloweenExtraSaleButton("Button-halloween-extra-sale", HomeColumn::Left, 50,
                                                 HomeButton::WithFestival);

bool VHalloWeenExtraSalePackButton::IsItsFestival() {
    return FestivalNow::FestivalActive() && FestivalNow::CurrentRunningFestival() == FestivalId;
}

bool VHalloWeenExtraSalePackButton::IsOffered() {
    constexpr int wait = 8 * GameUtils::ONE_HOUR, lastDays = 2 * GameUtils::ONE_DAY;
    auto user = VUserData::Current();
    const PhoneTime bought = user->iapData->GetProductBoughtTime(salePackageProduct);
    if (!IsItsFestival() || !user->halloWeenExtraSaleValid || bought == 0) return false;
    return PhoneTime::Now() > bought + wait || FestivalNow::CurrentRunningFestivalLeftSecs() < lastDays;
}
}  // namespace GameEvents::view::widget
