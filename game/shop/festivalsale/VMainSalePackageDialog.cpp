#include "game/shop/festivalsale/VMainSalePackageDialog.h"

#include "game/festival/FestivalNow.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/popup/VMainGetCoinDialog.h"
#include "game/shop/ShopCells.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainSalePackageDialog, "Main_Sale_Package_Dialog");
TYPE_NAME(VSalePackageIapItem, "VSalePackageIapItem");

void VMainSalePackageDialog::Init(bool lackOfCurrency) {
    SetIgnoreMask(true);
    if (!RefreshLeftTime()) Repeat(1, [this] { return RefreshLeftTime(); });
    auto package = VSalePackageHelper::GetCurrentSalePackage();
    if (!package) return Log::Error("cant find salepackage ");
    commonItem->Init(package);
    InitIapItem(package, lackOfCurrency);
    if (!GameUtils::IsConfigStringNull(package->DialogAnimation))
        VResourceManager::CreateSync<SceneObject>(package->DialogAnimation, decorateRoot);
}

void VMainSalePackageDialog::InitIapItem(VSalePackageHelper::Package package, bool lackOfCurrency) {
    auto product = VTableManager::GetIapStoreByID(package->IapPckId);
    iapItem->object->SetActive(bool(product));
    if (!product) return;
    iapItem->Init(product, lackOfCurrency ? "no_candy" : "candy_pack");
    iapItem->RefreshBg(package);
}

// True when the festival is over.
bool VMainSalePackageDialog::RefreshLeftTime() {
    if (!FestivalNow::FestivalActive()) return true;
    const int left = std::max(0, ToInt(FestivalNow::CurrentRunningFestivalLeftSecs()));
    if (txtLeft) txtLeft->text = GameUtils::DurationToHMSOrDayUnified(left);
    return false;
}

void VMainSalePackageDialog::OnGem() { VMainShopDialog::Show(); }

void VMainSalePackageDialog::OnCoin() { VUIManager::PushDialog<VMainGetCoinDialog>("Main_Get_Coin_Dialog"); }

void VMainSalePackageDialog::OnClose() {
    if (isClosing) return;
    Send<GameEvents::SalePackDialogClosed>();
    VGameDialogBase::OnClose();
    uiGem->SetActive(false);
    uiCoin->SetActive(false);
    uiFestival->SetActive(false);
}

// ---- the part that the store sells ----

void VSalePackageIapItem::RefreshBg(VSalePackageHelper::Package package) {
    ShopCells::ShowBackground(imgBg, VGameTableTools::GetPurchaseCount(_entry) > 0,
                              {"IapPckBg", package->IapPckBgBefore, package->IapPckBgAfter, package->IapPckAnimation});
}

void VSalePackageIapItem::InitCurrencys() {
    VBeginnerPackItem::InitCurrencys();
    if (!festivalConin) return;
    auto item = VTableManager::GetItemByID(_entry->ItemId);
    festivalConin->SetActive(bool(item));
    if (item)
        ShopCells::Fill(festivalConin, item->Icon, GameUtils::FormatX(_entry->ItemNum));
    else
        Log::Error("can't find extra item in iapStoreEntry.ItemId:{0}", _entry->ItemId);
}
