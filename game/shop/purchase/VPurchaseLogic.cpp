#include "game/shop/purchase/VPurchaseLogic.h"

#include "engine/data/Json.h"
#include "engine/scene/Application.h"
#include "game/account/VAccountManager.h"
#include "game/account/VChannelInfo.h"
#include "game/events/Ask.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/PayCN.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/GrowingPause.h"
#include "game/runtime/VGameConfig.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/PurchaseMessage.h"
#include "game/shop/purchase/VMainShopPayTypeDialog.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/shop/ui/VShopShowItems.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VPurchaseLogic, 80);

static VUserSubscriptionData& subscriptionsOfPlayer() { return *VUserData::Current()->subscriptionData; }

static void noteRefusal(const std::string& reason) { Send(GameEvents::DebugSetValue::Create("iap failed", reason)); }

void VPurchaseLogic::registerEvents() {
    using Property = GameEvents::IAP_InDurationSubscriptions;
    DefineProperty<Property>([] { return Property::Create(subscriptionsOfPlayer().GetInDurationSubscriptions()); });
    Listen(Application::paused, [this](bool isPaused) { OnPause(isPaused); });
}

// ---- the connection ----

void VPurchaseLogic::InitIAP(const std::string& userId) {
    if (VIAP::Instance()->IsIniting())
        return Log::Info("IAP >> InitIAP is already inited, ignore it, uid: {0}", userId);
    Log::Info("IAP >> InitIAP, start init iap with user: {0}", userId);
    List<StoreProductDefinition> definitions;
    for (Product product : VTableManager::GetIapStore().entries) {
        std::string id = IapTableEntryExtension::GetPlatformIdentifier(product);
        Log::Info("IAP >> Init IAP product: {0}", id);
        definitions.push_back({id, id, static_cast<StoreProductType>(product->ProductType)});
    }
    VIAP::Instance()->Init({.gameId = VGameConfig::GameNameForIAP,
                            .userId = userId,
                            .version = VGameConfig::NativeVersion,
                            .buildEnv = VGameConfig::BuildEnv,
                            .buildNo = VGameConfig::BuildNumber},
                           definitions);
}

void VPurchaseLogic::On(GameEvents::IAP_SetUserId& e) {
    VIAP::SetUserId(e.uid);
    UpdateSubscriptionStatus();
    _recovering.Stop();
    if (_hasComeHome) _recovering = StartRoutine(RecoverOrders());
}

void VPurchaseLogic::On(GameEvents::FirstEnterMain&) {
    _hasComeHome = true;
    VelSDK::PayCN::EnterMain();
    _recovering.Stop();
    _recovering = StartRoutine(RecoverOrders());
}

// Needs a token, not a whole login: whoever gets one gets what he has paid for.
Routine VPurchaseLogic::RecoverOrders() {
    for (GrowingPause afterRefusal;; co_await RealSeconds(afterRefusal.Next())) {
        co_await Until([] { return VIAP::Initialized() && Application::hasNetwork; });
        auto hasToken = Shared<std::optional<bool>>::Make();
        Send(GameEvents::LoginEnsureToken::Create(loose([hasToken](bool has) { *hasToken = has; })));
        co_await Until([hasToken] { return hasToken->has_value(); });
        if (**hasToken) break;
    }
    RefreshIapUserId();
    VIAP::Instance()->GetPendingOrderList();
}

void VPurchaseLogic::RefreshIapUserId() {
    Log::Info("IAP >> RefreshIapUserId uid:{0} iapUserId:{1}", VGameNetwork::uid(), VIAP::CommonField.userId);
    VIAP::CommonField.userId = VGameNetwork::uid();
}

void VPurchaseLogic::OnPause(bool isPaused) {
    Log::Info("IAP >> paused: {0}, before: {1}", isPaused, _isPaused);
    if (std::exchange(_isPaused, isPaused) && !isPaused) Delay(1, [] { VIAP::Instance()->StartTimeOut(); });
}

// ---- buying ----

void VPurchaseLogic::On(GameEvents::IAP_BuyProduct& e) {
    if (VChannelInfo::IsOfficial())
        return VUIManager::PushDialog<VMainShopPayTypeDialog>("Main_Shop_Pay_Type_Dialog")->Init(e.product, e.slot);
    if (auto stores = VChannelInfo::StoreNames(); !stores.empty())
        Send(GameEvents::IAP_BuyProductCN::Create(e.product, e.slot, stores.front()));
}

void VPurchaseLogic::BuyProduct(const ProductOffer& product, const std::string& slot, const std::string& storeName) {
    Log::Info("IAP >> BuyProduct: {0}", product ? product->Id : 0);
    if (std::string reason = WhyNotBuy(product); !reason.empty()) return noteRefusal(reason);
    const std::string productId = IapTableEntryExtension::GetPlatformIdentifier(product);
    Log::Info("IAP >> start buy product: {0} -> {1}", product->Id, productId);
    _waiting = VMainWaitingDialog::Wait();
    _awaitsToken = true;
    const OrderNote note = OrderNote::Of(product, product.Contents());
    Send(GameEvents::LoginEnsureToken::Create(own([=, this](bool hasToken) {
        _awaitsToken = false;
        if (hasToken) return BeginPurchase(product, slot, storeName, note);
        noteRefusal("no token");
        FinishPurchase(false, productId);
    })));
}

// Whether the last order of a product that is sold only so often may be paid already.
static bool isCheckedAsLastOne(Row<VTableIapStore::Entry> product) {
    const std::string id = IapTableEntryExtension::GetPlatformIdentifier(product);
    const auto checked = VOrderNotes::OfPresentPlayer().BeingChecked();
    const int open = static_cast<int>(std::ranges::count(checked, id, &OrderNote::product));
    if (open == 0) return false;
    const bool isForAPeriod = product->Type == VGameTableTools::IAP_TYPE_BATTLE_PASS ||
                              product->ProductType == static_cast<int>(StoreProductType::Subscription);
    const bool isLimited = product->BuyLimitType != 0;
    return isForAPeriod || (isLimited && ShopQueries::GetPurchaseCount(product) + open >= product->BuyMaxNum);
}

std::string VPurchaseLogic::WhyNotBuy(Product product) {
    if (!Application::hasNetwork) {
        GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
        return "network";
    }
    if (!product) return "entry not found";
    if (!VIAP::Initialized()) {
        PromptInitFail(product);
        return "iap not init";
    }
    if (auto reason = Ask<GameEvents::CertificationVerifyPurchase, std::string>(product); !reason.empty())
        return reason;
    if (!VIAP::Instance()->IsPendingOrders()) {
        PromptInitFail(product);
        return "iap pendingOrder failed";
    }
    if (isCheckedAsLastOne(product)) {
        GameUtils::Prompt("TID_UI_SHOP_PAY_CHECKING");
        return "its last order is being checked";
    }
    return _awaitsToken || VIAP::Instance()->IsPurchasing() ? "iap is purchasing" : "";
}

void VPurchaseLogic::BeginPurchase(Product product, const std::string& slot, const std::string& storeName,
                                   const OrderNote& note) {
    RefreshIapUserId();
    const std::string productId = IapTableEntryExtension::GetPlatformIdentifier(product);
    const auto gems = static_cast<float>(VUserData::Current()->GetGems());
    VIAPGamePayout payout(productId, "gem", "", 0, slot, gems + static_cast<float>(product->GemNum), gems);
    if (!VIAP::Instance()->Purchase(productId, payout, storeName, note)) _waiting.End();
}

void VPurchaseLogic::PromptInitFail(Product product) {
    Log::Info("IAP >> PromptInitFail: prodId: {0}", IapTableEntryExtension::GetPlatformIdentifier(product));
    _waiting.End();
    ShowPurchaseMessage("TID_UI_PURCHASE_FAILED", "TID_CODE_PURCHASE_STORE_FAILED_DESC");
}

void VPurchaseLogic::FinishPurchase(bool success, const std::string& productId) {
    Log::Info("IAP >> FinishPurchase: {0}, prodId: {1}", success, productId);
    _waiting.End();
    if (!success) ShowPurchaseMessage("TID_UI_PURCHASE_FAILED", "TID_CODE_PURCHASE_FAILED_DESC");
}

// ---- the store's answers ----

void VPurchaseLogic::OnStorePurchaseDone(bool success, const std::string& productId, StorePurchaseFailure reason) {
    Log::Info("IAP >> OnStorePurchaseDone, prodId: {0}, reason: {1}", productId, NameOf(reason));
    if (!success) _waiting.End();
}

void VPurchaseLogic::On(GameEvents::IAP_PurchaseFailedCN& e) {
    if (e.result == VPayResult::PAY_WX_NOT_INSTALLED || e.result == VPayResult::PAY_WX_NOT_SUPPORT_PAY)
        GameUtils::Prompt("TID_UI_SHOP_PAY_NO_WECHAT");
    if (e.result == VPayResult::PAY_FAIL) GameUtils::Prompt("TID_UI_SHOP_PAY_CHECKING");
}

void VPurchaseLogic::On(GameEvents::IAP_PurchaseVerified& e) {
    Log::Info("IAP >> OnPurchaseSuccess, prodId: {0}, tranId: {1} data: {2}", e.productId, e.tranId, e.data);
    FinishPurchase(true, e.productId);
    const VelSDK::PendingOrder order{e.productId, e.tranId, e.paymentName};
    VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    Product product = notes.ProductOf(order);
    if (!product) return e.onExecuted(false);
    notes.NoteOf(order);  // whoever hears of the grant finds it by its id from now on
    engine::guard("the shop's order", [&] { VShopShowItems::AddPurchase(product->Id); });  // the grant must follow
    auto granted = own([this, product, source = e.source, executed = e.onExecuted](bool isGranted) {
        executed(isGranted);
        if (!isGranted) return;
        Log::Info("IAP >> GameEvents.IAP_PurchaseSuccessFinal, id: {0}", product->Id);
        Send(GameEvents::IAP_PurchaseSuccessFinal::Create(product->Id, source));
        if (product->ProductType == static_cast<int>(StoreProductType::Subscription)) PostSubscriptionUpdate();
    });
    Send(GameEvents::UserAcceptIAP::Create(product->Id, e.tranId, e.source, e.data, granted, e.paymentName));
}

void VPurchaseLogic::On(GameEvents::IAP_PurchaseVerifyIgnore& e) {
    Log::Info("IAP >> IAP_PurchaseVerifyIgnore: prodId: {0}", e.productId);
    Send(GameEvents::DebugSetValue::Create("iap verify ignore", e.data));
    _waiting.End();
}

// ---- when one of two saves is given up ----

// The player's choice drops one of two saves, and no store tells any more of what was bought with that one. It is found
// again as orders are (OrderRecovery). The player's own record hears of the choice after this.
void VPurchaseLogic::On(GameEvents::UserLoadRemote& e) {
    VUserData &here = *VUserData::Current(), &server = *VAccountManager::Instance()->userDataServer();
    const bool keepsServer = e.userChoice == VRecordMergeResult::UseServer;
    VOrderNotes& kept = *(keepsServer ? server : here).Get<VOrderNotes>();
    const VUserData& dropped = keepsServer ? here : server;
    if (e.isConflict)
        kept.TakeOver(dropped);
    else if (keepsServer && here.GetUserId() == VGameNetwork::uid())
        kept.TakeOverOpen(dropped);  // nobody is asked about a save that holds nothing else; others' stay theirs
}

// ---- restoring ----

void VPurchaseLogic::RestorePurchase() {
    if (!Application::hasNetwork) {
        GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
        return noteRefusal("network");
    }
    if (!VIAP::Initialized()) {
        ShowPurchaseMessage("TID_UI_RESTORE", "TID_UI_MEMBERSHIP_NO_CONNECT");
        return noteRefusal("iap not init");
    }
    if (VIAP::Instance()->IsPurchasing()) return noteRefusal("iap is purchasing");
    _waiting = VMainWaitingDialog::Wait();
    VIAP::Instance()->RestorePurchase();
}

void VPurchaseLogic::On(GameEvents::IAP_RestoreFinish& e) {
    _waiting.End();
    bool isRestored = e.success && !e.products.empty() && subscriptionsOfPlayer().HasInDurationSubscription();
    if (!isRestored) ShowPurchaseMessage("TID_UI_RESTORE", "TID_UI_RESTORE_FAIL");
}

// ---- subscriptions ----

// Only the server's word ends one: neither a broken reply nor a refusal is that.
static bool tellsSubscriptions(const std::string& text, Json& reply) {
    return TryParseJson(text, reply) && reply.is_object() && !Requests::IsRefusal(reply);
}

void VPurchaseLogic::UpdateSubscriptionStatus() {
    if (!VIAP::Initialized()) return;
    auto told = own([this](bool ok, std::string text) {
        Json reply;
        if (!ok || !tellsSubscriptions(text, reply)) return Log::Info("update subscription data error {0}!", text);
        if (gone()) return;
        subscriptionsOfPlayer().UpdateAll(ChildOf(reply, "subscriptions"));
        PostSubscriptionUpdate();
    });
    VGameNetwork::GetSubscriptionStatus(VIAP::CommonField.userId, told);
}

void VPurchaseLogic::PostSubscriptionUpdate() {
    NotifyProperty<GameEvents::IAP_InDurationSubscriptions>();
    Send(GameEvents::DebugSetValue::Create("subscription", subscriptionsOfPlayer().ToString()));
    _subscriptionCheck.Stop();
    if (int next = subscriptionsOfPlayer().GetNextRefreshTime(); next > 0)
        _subscriptionCheck = StartRoutine(SubscriptionChecker(ServerTime(next)));
}

Routine VPurchaseLogic::SubscriptionChecker(ServerTime end) {
    while (end >= ServerTime::Now()) co_await RealSeconds(std::max(1.0, (end - ServerTime::Now()) * 0.5));
    _subscriptionCheck = {};  // else the update would stop this routine
    PostSubscriptionUpdate();
}

void VPurchaseLogic::DebugSubscription(int id, int duration) {
    Send(GameEvents::IAP_PurchaseSuccessFinal::Create(id, VIAPSource::Purchase));
    const ServerTime now = ServerTime::Now();
    subscriptionsOfPlayer().InsertRecord(
        {{"platform", VIAPCommonField::STORE_ANDROID},
         {"product_id", IapTableEntryExtension::GetPlatformIdentifier(VTableManager::GetIapStoreByID(id))},
         {"start_time", std::to_string(now.Number())},
         {"expire_time", std::to_string((now + duration).Number())},
         {"auto_renewing", false},
         {"is_active", true},
         {"original_transaction_id", VPlatformUtils::GenUUID(10)},
         {"environment", "fake"}});
    PostSubscriptionUpdate();
}
