#include "game/shop/festivalsale/VHalloweenExtraSale.h"

#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/ShopCells.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VHalloweenSalePackageItem, "VHalloweenSalePackageItem");
TYPE_NAME(VMainHalloweenExtraSalePackageDialog, "Main_Festival_Halloween_Cur_Pck_Dailog");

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

// It must not stay on the stack unseen.
bool VMainHalloweenExtraSalePackageDialog::RefreshLeftTime() {
    const int left = VFestivalHelper::FestivalActive() ? ToInt(VFestivalHelper::CurrentRunningFestivalLeftSecs()) : 0;
    if (txtLeft) txtLeft->text = GameUtils::DurationToHMSOrDayUnified(std::max(0, left));
    if (left < 1) OnClose();
    return left < 1;
}

// ---- its button at home ----

namespace GameEvents::view::widget {
TYPE_NAME(VHalloWeenExtraSalePackButton, "VHalloWeenExtraSalePackButton");

void VHalloWeenExtraSalePackButton::Start() {
    Listen<FestivalStateUpdated>([this](auto&) { InitEntry(); });
    Listen<FestivalResLoadSuccess>([this](auto&) { InitEntry(); });
    Listen<RefreshHalloweenButton>([this](auto&) { InitEntry(); });
    InitEntry();
    PlayObjectAnimation(animRoot, "UI_main_beginnerpack_idle");
}

void VHalloWeenExtraSalePackButton::InitEntry() {
    object->SetActive(false);
    const bool isItsFestival =
        VFestivalHelper::FestivalActive() && VFestivalHelper::CurrentRunningFestival() == "halloween_2018";
    if (!isItsFestival) return;
    if (!VFestivalHelper::IsResourceLoaded("")) return Send(LoadFesivalResAndDo::Create());
    auto user = VUserData::Current();
    const bool hasSalePackage = user->iapData->GetProductBoughtTime(salePackageProduct) > 0;
    if (!user->halloWeenExtraSaleValid || !hasSalePackage || GetInterval() >= 0) return;
    object->SetActive(true);
    ShopCells::SetSprite(Icon, "Festival/halloween_2018/Icon/icon_festival_package_2");
    CheckButton();
    if (_tick.Running()) return;
    _tick = VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(
        1, loose([self = Ref(this)] { return !self || self->CheckButton(); }));
}

// Eight hours after the sale package, or in the festival's last two days.
double VHalloWeenExtraSalePackButton::GetInterval() {
    const int wait = 8 * GameUtils::ONE_HOUR, lastDays = 2 * GameUtils::ONE_DAY;
    const int bought = VUserData::Current()->iapData->GetProductBoughtTime(salePackageProduct);
    return std::min<double>(bought + wait - VTimeUtils::GetLocalStableTime(),
                            VFestivalHelper::CurrentRunningFestivalLeftSecs() - lastDays);
}

bool VHalloWeenExtraSalePackButton::CheckButton() {
    const int left = ToInt(VFestivalHelper::CurrentRunningFestivalLeftSecs());
    leftTimeLabel->text = GameUtils::DurationToHMSOrDayUnified(std::max(0, left));
    if (left < 0) object->SetActive(false);
    return left < 0 || !VFestivalHelper::FestivalActive();
}

void VHalloWeenExtraSalePackButton::OnShowFestivalExtraSalePackDialog() {
    if (VFestivalHelper::IsResourceLoaded("")) return Send<HalloweenExtraSalePackShowDialog>();
    GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
}
}  // namespace GameEvents::view::widget
