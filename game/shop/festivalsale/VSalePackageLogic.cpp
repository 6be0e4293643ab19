#include "game/shop/festivalsale/VSalePackageLogic.h"

#include "engine/scene/Application.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/FestivalOffers.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/VCommonPurchaseSuccessDialog.h"
#include "game/shop/festivalsale/VMainSalePackageDialog.h"
#include "game/shop/festivalsale/VSalePackageData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

LOGIC(VSalePackageLogic, 430);

static std::string shownKey() { return "sale_package_pop_date_for " + VFestivalHelper::CurrentRunningFestival(); }

void VSalePackageLogic::registerEvents() {
    OfferFestivalDialog(this, VPopEvent::sale_package, [this](VPopCondition) -> Ref<VGameDialogBase> {
        if (!ShouldShowDialog()) return nullptr;
        Preferences.SetInt(shownKey(), VTimeUtils::TimeToDateInt(LocalDate::Now()));
        return ShowDialog(false);
    });
}

// ---- its dialog ----

static bool hasPackageOfFestival() {
    if (VSalePackageHelper::HaveSalePackage()) return true;
    Log::Info("There is no Sale Packages for " + VFestivalHelper::CurrentRunningFestival());
    return false;
}

bool VSalePackageLogic::ShouldShowDialog() {
    if (!Application::hasNetwork || !VFestivalHelper::FestivalActive() || Preferences.GetInt(shownKey()) != 0)
        return false;
    return hasPackageOfFestival() && !VSalePackageHelper::IsSalePackageSoldOut() && VFestivalHelper::LoadUnlessThere();
}

bool VSalePackageLogic::OnTryShowDialog(bool lackOfCurrency) {
    auto refuse = [](const char* tip) {
        GameUtils::Prompt(tip);
        return false;
    };
    if (!Application::hasNetwork) return refuse("TID_CODE_NETWORK_ERROR");
    if (!VFestivalHelper::FestivalActive()) return refuse("TID_CODE_PACK_TIME_OVER");
    if (!hasPackageOfFestival()) return false;
    if (!VFestivalHelper::LoadUnlessThere()) return refuse("TID_CODE_FESTIVAL_RES_DOWNLOADING");
    ShowDialog(lackOfCurrency);
    return true;
}

void VSalePackageLogic::On(GameEvents::OpenDialogIfPackageIsOnSale& e) {
    if (e.type != VFurnitureGroupGetWay::sale_pck || !e.callback) return;
    const auto callback = e.callback;
    callback(OnCheckSalePackage(e.packId, e.showDialog));
}

bool VSalePackageLogic::OnCheckSalePackage(int packId, bool showDialog) {
    auto package = VSalePackageHelper::GetCurrentSalePackage();
    const bool isOnSale = package && package->Id == packId;
    if (!showDialog) return isOnSale;
    if (isOnSale) return OnTryShowDialog(false);
    GameUtils::Prompt("TID_CODE_PACK_TIME_OVER");
    return false;
}

Ref<VMainSalePackageDialog> VSalePackageLogic::ShowDialog(bool lackOfCurrency) {
    Send(BiEvents::VGB_SendPackPop::Create("sale_pack"));
    auto opened = VUIManager::PushDialogIfNotExist<VMainSalePackageDialog>("Main_Sale_Package_Dialog");
    if (!opened) return nullptr;
    _dlg = opened;
    opened->Init(lackOfCurrency);
    return opened;
}

// ---- buying ----

void VSalePackageLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    auto product = VFestivalHelper::FestivalActive() ? VSalePackageHelper::GetCurrentIAPSalePackage() : nullptr;
    if (product && product->Id == e.id) Send<GameEvents::SalePackageStateChanged>();
}

void VSalePackageLogic::On(GameEvents::SalePackBuy& e) {
    auto package = VTableManager::GetSalePackageByID(e.Id);
    if (!package) return Log::Error("Sale Package id not found");
    if (int count = VGameTableTools::GetPurchaseCount(package); count >= 1)
        return Log::Info("Sale Package already buy :{0}", count);  // a second tap, before the button has gone
    auto currency = VTableManager::GetItemByID(package->CurrencyId);
    if (!currency) return Log::Error("Sale Package currency id not found");
    auto answered = [this, package](bool isPaid) {
        if (isPaid) OnPaid(package);
    };
    Send(GameEvents::UserCheckAndCostItem::Create(currency->Id, package->CurrencyNum, own(answered), "sale_package"));
}

void VSalePackageLogic::BuyPackage(Package package) {
    VUserData::Current()->salePackageData->BuyPackage(package->Id);
    Send<GameEvents::SalePackageStateChanged>();
}

static void reportPackage(VSalePackageHelper::Package package) {
    auto product = VTableManager::GetIapStoreByID(package->IapPckId);
    if (!product)
        return Log::Error("cant find iap package {0} with this salepackage {1}", package->IapPckId, package->Id);
    const int count = VGameTableTools::GetPurchaseCount(product), status = count > 0 ? 1 : 0;
    Send(BiEvents::VGB_SalePackageBuy::Create(package->Id, status));
    Log::Info("===iap status check buy count:{0}status:{1}", count, status);
}

// All that was paid for is his in this frame; the rest is show, which waits by the clock: entering the home ends
// flights.
void VSalePackageLogic::OnPaid(Package package) {
    constexpr double flight = 1, pause = 0.3;
    Log::Info("buy success");
    BuyPackage(package);
    const auto contents = VSalePackageHelper::ContentsOf(package);
    List<FlyingReward> rewards;
    for (const VRewardData& content : contents)
        rewards.push_back(FlyingReward::Grant(content.Item->Id, content.Count, "sale_package"));
    reportPackage(package);

    const Vector3 price = _dlg ? _dlg->commonItem->GetBuyButtonWorldPos() : Vector3();
    Send(GameEvents::FlyUserResourceAnim::Create(package->CurrencyId, price, package->CurrencyNum, {}, true));
    Delay(flight, [] { Send<GameEvents::SalePackageCostMoneySuccess>(); });
    Delay(flight + pause,
          [this, package, contents, rewards, screen = ProtectScreen()] { ShowBought(package, contents, rewards); });
}

static void showContents(const List<VRewardData>& contents, const std::string& title, Callback<> closed) {
    int furniture = 0;
    List<VExtraRewardData> others;
    for (const VRewardData& content : contents) {
        if (VUserDataUtils::GetSubType(content.Item) == VItemType::FURNITURE)
            furniture = content.Item->Id;
        else
            others.push_back({content.Item->Id, content.Count});
    }
    if (furniture != 0)
        VUIManager::PushDialog<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog")
            ->Init(furniture, others, std::move(closed));
    else
        VUIManager::PushDialog<VCommonPurchaseSuccessDialog>("Main_Purchase_Success_Fur_Dialog")
            ->Init(contents, title, std::move(closed));
}

void VSalePackageLogic::ShowBought(Package package, const List<VRewardData>& contents,
                                   const List<FlyingReward>& rewards) {
    if (_dlg) _dlg->OnClose();
    showContents(contents, package->CurrencyPckTitle, loose([rewards] { ChestRewards::FlyOneByOne(rewards, 0.3); }));
}
