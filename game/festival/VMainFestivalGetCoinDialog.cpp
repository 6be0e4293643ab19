#include "game/festival/VMainFestivalGetCoinDialog.h"

#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shop/festivalsale/VSalePackageHelper.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalGetCoinDialog, "Main_Festival_Get_Coin_Dialog");

using Festival = Row<VTableFestival::Entry>;
using PackType = VMainFestivalGetCoinDialog::ShowPackType;

// ---- the dearest offer that gives the currency ----
static float priceOf(int productId, Festival festival) {  // 0: it is none
    auto product = VTableManager::GetIapStoreByID(productId);
    const bool isOffer = product && product->ItemId == festival->CurrencyId && !ShopQueries::IsSoldOut(product);
    return isOffer ? product->PurchaseDollar : 0;
}

static Row<VTableSalePackage::Entry> salePackageOf(Festival festival) {
    const bool isOnSale = VSalePackageHelper::HaveSalePackage() && !VSalePackageHelper::IsSalePackageSoldOut();
    return isOnSale ? VTableManager::GetSalePackageByID(festival->SalePackageId) : nullptr;
}

static PackType bestPack(Festival festival) {
    PackType best = PackType::None;
    float highest = 0;
    auto offer = [&](PackType type, float price) {
        if (price <= highest) return;
        highest = price;
        best = type;
    };
    auto sale = salePackageOf(festival);
    if (sale) offer(PackType::Sale, priceOf(sale->IapPckId, festival));
    for (int productId : festival->IapGroupId) offer(PackType::Iap, priceOf(productId, festival));
    for (int index : {0, 1})
        offer(PackType::Currency,
              priceOf(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival, index), festival));
    const bool saleHoldsIt = sale && Holds(sale->ItemId, festival->CurrencyId);
    return best == PackType::None && saleHoldsIt ? PackType::Sale : best;
}

void VMainFestivalGetCoinDialog::Init(Festival festival, bool lackOfCurrency) {
    _lacksCurrency = lackOfCurrency;
    _packType = bestPack(festival);
    const std::string currency = FestivalCurrencyName(festival->PlatformId);
    VLocalizeLabel::SetText(textTitle, "TID_UI_MORE_CANDIES", currency);
    VLocalizeLabel::SetText(textBuyDesc, "TID_UI_PURCHASE_HL", currency);
    if (_packType == PackType::None)
        VLocalizeLabel::SetText(textDesc, "TID_CODE_MORE_CANDIES_DESC_2", currency);
    else
        VLocalizeLabel::SetText(textDesc, "TID_CODE_MORE_CANDIES_DESC_1",
                                GameUtils::Localization(festival->RoomButtonName), currency);
    // Only the pack of a house that returns has a button here. Any other one just changes the text.
    btnShowSalePack->SetActive(false);
    const bool isReturning = VHouseReturnHelper::GetCurState() == HouseReturn::HouseReturnState::Activting &&
                             VHouseReturnHelper::GetCurFestivalEntry() == festival;
    if (!isReturning) return;
    const bool hasPack = VHouseReturnHelper::CanOpenCoinPackageDialog(false);
    btnShowSalePack->SetActive(hasPack);
    _packType = hasPack ? PackType::houseReturn : PackType::None;
}

static void openPack(PackType type, bool lackOfCurrency) {
    switch (type) {
        case PackType::Sale: return Send(GameEvents::SalePackShowDialog::Create(lackOfCurrency));
        case PackType::Iap: return Send<GameEvents::ShowFestivalIapPackage>();
        case PackType::Currency: return Send(GameEvents::ShowFestivalCurrencyPackage::Create());
        case PackType::houseReturn: return Send<HouseReturnEvents::ShowHouseReturnCoinPackage>();
        case PackType::None: return;
    }
}

void VMainFestivalGetCoinDialog::OnShowSalePack() {
    if (!VGameRuntime::HasLoggedIn()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    CloseAndPreserveMask(loose([type = _packType, lack = _lacksCurrency] { openPack(type, lack); }),
                         !VEliteTournamentHelper::IsEventRunning());
}

void VMainFestivalGetCoinDialog::OnShowPlay() { VGameStartButton::CloseAndPrepareNextLevel(this); }

void VMainFestivalGetCoinDialog::OnClose() {
    Send<HouseReturnEvents::TryAutoShowReturnCoinPackage>();
    CloseDialog();
}
