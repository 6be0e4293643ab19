// Grants what the store has been paid for, and opens the dialog that shows it.
#include "engine/data/Json.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/pass/VMainBattlePassGetDialog.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/VMainFestivalFurniturePackageAwardDialog.h"
#include "game/festival/packs/VMainFestivalOvertimePackDialog.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/level/dialogs/VGameBuyBoosterPackageDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/VMainJigsawPackagePurchaseSuccessDialog.h"
#include "game/shop/VMainPurchaseSuccessDialogCurrencyOrEnergy.h"
#include "game/shop/VMainPurchaseSuccessDialogPiggyBank.h"
#include "game/shop/purchase/Purchase.h"
#include "game/shop/purchase/VPurchaseLogic.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using Tools = VGameTableTools;
using SuccessDialog = Ptr<IIapPurchaseSuccessDialog>;

void VPurchaseLogic::On(GameEvents::UserAcceptIAP& e) {
    const auto note = VOrderNotes::OfPresentPlayer().Find(e.tranId);
    Product product = note ? note->Ordered() : nullptr;
    if (!product || product->Id != e.id) product = VTableManager::GetIapStoreByID(e.id);
    e.callback(product && AcceptIAP(product, e));
}

bool VPurchaseLogic::AcceptIAP(Product product, const GameEvents::UserAcceptIAP& paid) {
    auto type = static_cast<StoreProductType>(product->ProductType);
    if (type == StoreProductType::Consumable) return AcceptConsumbleIAP(product, paid.tranId, paid.storeName);
    if (type == StoreProductType::Subscription) return AcceptSubscriptionIAP(paid.id, paid.source, paid.data);
    Log::Error("product type {0} is not support!", NameOf(type));
    return false;
}

bool VPurchaseLogic::AcceptSubscriptionIAP(int id, VIAPSource source, const std::string& data) {
    const Json told = ParseJson(data);
    const Json& records = ChildOf(told, "subscriptions");
    if (!records.is_array()) return true;
    VUserSubscriptionData& subscriptions = *VUserData::Current()->subscriptionData;
    bool boughtBefore = subscriptions.IsSubscriptionPurchased(id), anyRuns = false;
    for (auto& record : records) anyRuns |= subscriptions.InsertRecord(record);
    bool firstPurchase = !boughtBefore && subscriptions.IsSubscriptionPurchased(id);
    if (anyRuns) Send(GameEvents::IAP_PurchaseSubscriptionSuccess::Create(id, firstPurchase, source));
    return true;
}

// Once the grant has begun the order is used up: neither a missing dialog nor an error may bring it again.
bool VPurchaseLogic::AcceptConsumbleIAP(Product product, const std::string& tranId, const std::string& storeName) {
    const std::string productId = IapTableEntryExtension::GetPlatformIdentifier(product);
    const OrderNote& note = VOrderNotes::OfPresentPlayer().NoteOf({productId, tranId, storeName});
    auto purchase = Shared<Purchase>::Make(note);
    purchase->Grant();

    if (note.isOwed)
        BringAlong(*purchase);
    else if (product->Type == "booster")
        ShowBoosters(*purchase);
    else
        engine::guard("the dialog of a purchase", [&] {
            SuccessDialog dialog = GetPurchaseDialogByType(*purchase);
            if (!dialog) return;
            dialog->SetBoxContents(purchase->BoxContents());
            dialog->SetGivingFestival(purchase->GivingFestival());
            dialog->Init(purchase->entry, loose([purchase] { purchase->OnDialogClosed(); }));
        });
    engine::guard("the end of a purchase", [&] { purchase->SettleFestival(); });
    return true;
}

// The player has seen it in the save that was given up, so it only flies to its counters.
void VPurchaseLogic::BringAlong(Purchase& purchase) {
    GameUtils::Prompt("TID_CODE_PURCHASES_KEPT");
    purchase.OnDialogClosed();
}

// The dialog that offers boosters in a level shows them itself and lets the player go on. Late ones only fly.
void VPurchaseLogic::ShowBoosters(Purchase& purchase) {
    auto offer = VUIManager::FindDialogByName("Game_Buy_Booster_Package_Dialog").as<VGameBuyBoosterPackageDialog>();
    if (offer && offer->Offers(purchase.buyEntry->Id)) return Send<GameEvents::IAP_PurchaseBoosterPackSuccess>();
    purchase.OnDialogClosed();
}

// ---- dialogs ----

template <class Dialog> static SuccessDialog push(const char* name, std::string bundle = {}) {
    return VUIManager::PushDialog<Dialog>(name, {.bundleName = std::move(bundle)}).get();
}

static SuccessDialog pushPlain() { return push<VMainPurchaseSuccessDialog>("Main_Purchase_Success_Dialog"); }
static SuccessDialog pushCurrency() {
    return push<VMainPurchaseSuccessDialogCurrencyOrEnergy>("Main_Purchase_Success_2_Dialog");
}

static SuccessDialog pushFurniturePackage(std::string bundle = {}) {
    return push<VMainFestivalFurniturePackageAwardDialog>("Main_Festival_Furniture_Package_Award_Dialog", bundle);
}

static SuccessDialog pushForFestival(const Purchase& purchase, const std::string& itemType) {
    if (purchase.buyEntry->GemNum >= 1) return pushPlain();
    if (itemType == "furniture_package") return VFestivalHelper::LoadUnlessThere() ? pushFurniturePackage() : nullptr;
    if (purchase.HasBox())
        return push<VMainJigsawPackagePurchaseSuccessDialog>("Main_Jigsaw_Package_Purchase_Success_Dialog");
    if (!purchase.OpensOvertime()) return pushPlain();
    std::string festival = VFestivalHelper::LatestFestival();
    if (!VFestivalHelper::LoadUnlessThere(festival)) return nullptr;
    return push<VMainFestivalOvertimePackSuccessDialog>("Main_Festival_Overtime_Package_Success_Dialog", festival);
}

SuccessDialog VPurchaseLogic::GetPurchaseDialogByType(const Purchase& purchase) {
    const Product product = purchase.buyEntry;
    const std::string& type = product->Type;
    auto item = VTableManager::GetItemByID(product->ItemId);
    std::string itemType = item ? item->Type : "";

    if (type == Tools::IAP_TYPE_GEM || type == "energy") return pushCurrency();
    if (itemType == "festival_currency" && product->GemNum < 1) return pushCurrency();
    if (itemType == "furniture" || itemType == "furniture_group")
        return push<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog");
    if (type == Tools::IAP_TYPE_SALE_PACKAGE) return pushForFestival(purchase, itemType);
    if (type == "bank") return push<VMainPurchaseSuccessDialogPiggyBank>("Main_Bank_open");
    if (type == Tools::IAP_TYPE_BATTLE_PASS && !purchase.OpensPass())
        return nullptr;  // the battle pass has shown already what it brings instead
    if (type == Tools::IAP_TYPE_BATTLE_PASS)
        return push<VMainBattlePassGetDialog>("Main_Battle_Pass_Get_Dialog",
                                              VBattlePassHelper::GetCurBattlePassBundleName());
    if (Purchase::IsReturningFurniture(product)) return pushFurniturePackage(VHouseReturnHelper::GetCurFestivalId());
    if (Purchase::IsReturningCoins(product)) return pushCurrency();
    return pushPlain();
}
