#pragma once
#include "game/activities/EventState.h"
#include "game/activities/VPeriodState.h"
#include "game/events/VGameEvent.h"
#include "game/home/HomeTypes.h"
#include "game/platform/PlatformTypes.h"
#include "game/shop/ProductOffer.h"
#include "game/shop/ShopTypes.h"

class PackageEntry;
class VGameDialogBase;
namespace VMatch3 {
class VEraseRuntimeData;
}

namespace MemberShipProps {
// Whether a member's gems of today are still to be collected.
EVENT(HaveMemberDailyGem) {
    bool have{};
    CREATE(have);
};
// Whether a member's things of today are still to be collected.
EVENT(HaveMemberDialyReward) {
    bool have{};
    CREATE(have);
};
EVENT(NotifyLoseMembership){};
EVENT(State) {
    bool isMember{};
    CREATE(isMember);
};
}  // namespace MemberShipProps

namespace PackageExtendShowEvents {
// Out of moves: which pack to offer beside the price?
EVENT(CheckShowPackageRegion) {
    int costGem{};
    Callback<Shared<PackageEntry>> callBack;
    Shared<VMatch3::VEraseRuntimeData> runtimeData;
    CREATE(costGem, runtimeData, callBack);
    UNHEARD(callBack(nullptr));
};
EVENT(ShowPackageDialog) {
    Shared<PackageEntry> packageEntry;
    std::string placeDialogName, levelFlag;
    CREATE(packageEntry, placeDialogName, levelFlag);
};
}  // namespace PackageExtendShowEvents

namespace PackageLineEvents {
EVENT(DumpPackageLineInfo){};
// The offer ended: on to the next of the line.
EVENT(PackageStateChanged) {
    PackageLineAction ChangeAction{};
    CREATE(ChangeAction);
};
EVENT(ShowPackageLineDialog) {
    std::string Slot;
    CREATE(Slot);
};
}  // namespace PackageLineEvents

namespace TotalRechargeEvent {
// Nobody asks this: EventNow tells it too.
EVENT(CheckTotalRechargeState) {
    ::Callback<bool> Callback;
    CREATE(Callback);
    UNHEARD(Callback(false));
};
// Each gear is a sum that the player has paid in all.
EVENT(ClaimReward) {
    int GearIndex{};
    CREATE(GearIndex);
};
EVENT(EventState) {
    VPeriodState State{};
    CREATE(State);
};
EVENT(NotifyAddCharge){};
EVENT(NotifyClaimReward){};
EVENT(NotifyNeedPlayStory) {
    int GearIndex{};
    CREATE(GearIndex);
};
EVENT(NotifyRechargeRewardBought) {
    int GearIndex{};
    CREATE(GearIndex);
};
EVENT(OpenTotalRechargeDialog) {
    Callback<> CloseCallback;
    CREATE(CloseCallback);
    UNHEARD(CloseCallback());
};
}  // namespace TotalRechargeEvent

namespace GameEvents {
EVENT(BankIAPBought){};  // the piggy bank
// The gems do not suffice for a booster: offers a pack that does.
EVENT(BeginnerPackBuyBooster) {
    Callback<bool> onCallBack;  // when the offer closes: whether it was bought
    int buyPriceGem{};
    CREATE(buyPriceGem, onCallBack);
    UNHEARD(onCallBack(false));
};
EVENT(BeginnerPackClearPref){};  // neither sent nor heard yet
EVENT(BeginnerPackDialogClosed){};
EVENT(BeginnerPackShowDialog){};  // neither sent nor heard yet
EVENT(BeginnerPackageTrrigered){};
EVENT(BeginnerPackageTryRecommmend) {
    std::string reason;
    Callback<Ref<VGameDialogBase>> callback;  // the dialog that opened
    CREATE(reason, callback);
    UNHEARD(callback(nullptr));
};
EVENT(BeginnerPackageTryRecommmendWhenCloseShop){};  // neither sent nor heard yet
EVENT(FirstTimeBecomeMember){};
// Neither sent nor heard yet.
EVENT(Gem2Coin) {
    int64_t CurrentCoin{}, CurrentGem{};
    CREATE(CurrentCoin, CurrentGem);
};
EVENT(GetMemberShipDailyGem) {
    Vector3 position;
    CREATE(position);
};
// Nobody sends this: no dialog offers the things of the day yet, only the gems.
EVENT(GetMemberShipDailyReward) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(IAP_BuyProduct) {
    ProductOffer product;
    std::string slot;
    CREATE(product, slot);
};
EVENT(IAP_BuyProductCN) {
    ProductOffer product;
    std::string slot, storeName;
    CREATE(product, slot, storeName);
};
EVENT(IAP_DebugSubscription) {
    int id{}, duration{};
    CREATE(id, duration);
};
// Property: what is paid for now.
EVENT(IAP_InDurationSubscriptions) {
    List<std::string> products;
    CREATE(products);
};
EVENT(IAP_Init) {
    std::string uid;
    CREATE(uid);
};
EVENT(IAP_InitSuccess){};
EVENT(IAP_OpenMainShop){};
EVENT(IAP_PurchaseBoosterPackSuccess){};
EVENT(IAP_PurchaseFailed) {
    std::string productId;
    StorePurchaseFailure reason{};
    CREATE(productId, reason);
};
EVENT(IAP_PurchaseFailedCN) {
    VPayResult result{};
    CREATE(result);
};
EVENT(IAP_PurchaseSubscriptionSuccess) {
    int id{};
    bool firstPurchase{};
    VIAPSource source{};
    CREATE(id, firstPurchase, source);
};
// Neither sent nor heard yet.
EVENT(IAP_PurchaseSuccess) {
    int id{};
    CREATE(id);
};
// The player has what was paid for.
EVENT(IAP_PurchaseSuccessFinal) {
    int id{};
    VIAPSource source{};
    CREATE(id, source);
};
// Paid, not yet granted.
EVENT(IAP_PurchaseVerified) {
    std::string productId, tranId;
    std::string data;  // the store's reply
    VIAPSource source{};
    Callback<bool> onExecuted;
    std::string paymentName;
    CREATE(productId, tranId, source, data, onExecuted, paymentName);
    UNHEARD(onExecuted(false));
};
// The store says that it was paid.
EVENT(IAP_Purchase_Success) {
    std::string productID;
    CREATE(productID);
};
EVENT(IAP_RestoreFinish) {
    bool success{};
    List<std::string> products;
    CREATE(success, products);
};
EVENT(IAP_RestorePurchase){};
EVENT(IAP_RestoreTransaction_Success){};  // neither sent nor heard yet
EVENT(IAP_SetUserId) {
    std::string uid;
    CREATE(uid);
};
EVENT(IAP_UpdateSubscriptionStatus){};
EVENT(MemberCollectFirstReward) {
    List<Vector3> positions;
    CREATE(positions);
};
EVENT(MemberShipBuy) {
    ProductOffer product;
    CREATE(product);
};
EVENT(OnPurchaseSuccessDialogClose) {
    int IapId{};
    CREATE(IapId);
};
EVENT(OpenDialogIfPackageIsOnSale) {
    VFurnitureGroupGetWay type{};
    int packId{};
    Callback<bool> callback;  // whether it is on sale
    bool showDialog{};
    MAKER Create(VFurnitureGroupGetWay type, int packId, Callback<bool> callback, bool showDialog = true) {
        return FILL(type, packId, callback, showDialog);
    }
    UNHEARD(callback(false));
};
EVENT(OpenMemberShipBuyDialog) {
    MembershipIntroScenario scenario{};
    Callback<> appearCallback;  // when the dialog has appeared
    CREATE(scenario, appearCallback);
};
EVENT(OpenMemberShipDialog){};
EVENT(Package_EveryDayLimitCount_Refresh){};
EVENT(PiggyBankCurrentState) {
    PiggyBankState bankState{};
    CREATE(bankState);
};
EVENT(PiggyBankDebugRestBank){};
EVENT(PiggyBankRefreshTime) {
    int countTime{};  // seconds until the next one
    CREATE(countTime);
};
EVENT(SalePackBuy) {
    int Id{};
    CREATE(Id);
};
EVENT(SalePackDialogClosed){};
EVENT(SalePackShowDialog) {
    bool lackOfCurrency{};  // the player could not pay for something
    CREATE(lackOfCurrency);
};
EVENT(SalePackageCostMoneySuccess){};
EVENT(SalePackageStateChanged){};
// Neither sent nor heard yet.
EVENT(ShopBuyDone) {
    int id{}, index{};
    bool success{};
    CREATE(id, index, success);
};
// Neither sent nor heard yet.
EVENT(ShopBuyGold) {
    int id{}, price{};
    Ref<SceneObject> transform;
    CREATE(id, price, transform);
};
EVENT(ShopRefresh){};  // neither sent nor heard yet
EVENT(ShowMembershipEnergyIntro){};
}  // namespace GameEvents
