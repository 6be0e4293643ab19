// Giving and taking: what all kinds of items have in common.
#include "game/activities/pet/VPetHelper.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserDataUtils.h"

// ---- grants ----

std::string VUserDataLogic::ResolveItemInfo(VItemType& type, int& itemId) {
    if (type != VItemType::INVALID && itemId != 0) return {};
    if (itemId == 0) itemId = ItemKind::Of(type).itemId;
    auto item = VTableManager::GetItemByID(itemId);
    if (!item) return {};
    type = VUserDataUtils::GetSubType(item);
    return item->TypeParam;
}

static void reportGrant(const VUserData& user, VItemType type, const ItemGrant& grant) {
    std::string param = type == VItemType::FURNITURE_PACKAGE ? "" : grant.param;  // a package's is a long list
    Send(BiEvents::VGB_SendAddItemBi::Create(static_cast<int>(type), grant.count, param, grant.slot, grant.chestId));

    VTrackingArgs args("gt_get_item", VTrackingArgTypes::Empty);
    args.Add("lev", user.GetLevel()).Add("item_type", NameOf(type));
    if (auto item = VTableManager::GetItemByID(grant.itemId)) args.Add("item_name", item->Name);
    VTrackingProviderLUX::CustomEvent(args.Add("method", grant.slot).Add("item_num", grant.count));
}

void VUserDataLogic::ApplyAddResource(VItemType type, const ItemGrant& grant) {
    if (grant.count == 0) return;
    if (type == VItemType::INVALID) Log::Error("nobody can be given the item {0}, for {1}", grant.itemId, grant.slot);
    reportGrant(*userData(), type, grant);
    if (auto give = ItemKind::Of(type).grant) give(*userData(), grant);
}

void VUserDataLogic::On(GameEvents::UserAddItem& e) {
    std::string param = ResolveItemInfo(e.itemType, e.itemId);
    ApplyAddResource(e.itemType, {e.itemId, param, e.count, e.slot, e.delayed, e.chestId});
}

static void flyToCounter(const FlyingReward& reward, Vector3 from, const Callback<>& onFinish) {
    auto landed = loose([=] {
        if (auto merge = ItemKind::Of(reward.type).mergeFromDelay) (*VUserData::Current().*merge)(false);
        reward.Release();
        if (reward.count == 0) FlyingReward::SyncCounters(reward.type);  // it was granted earlier
        onFinish();
    });
    reward.Fly(from, landed);
}

void VUserDataLogic::On(GameEvents::UserAddItemWithAnim& e) {
    std::string param = ResolveItemInfo(e.itemType, e.itemId);
    FlyingReward reward(e.itemType, e.itemId, e.count);
    reward.sound = e.soundName;
    if (e.count != 0) reward.HoldCounters();
    ApplyAddResource(e.itemType, {e.itemId, param, e.count, e.slot, false, e.chestId});
    Delay(0.1, [reward, from = e.startPos, onFinish = e.onFinish] { flyToCounter(reward, from, onFinish); });
}

// ---- balances ----

void VUserDataLogic::On(GameEvents::UserResNotify& e) {
    if (auto announce = ItemKind::Of(e.type).announce) announce();
}

void VUserDataLogic::On(GameEvents::GetCurrencyCount& e) {
    const ItemKind& kind = ItemKind::Of(e.itemType);
    auto item = VTableManager::GetItemByID(e.itemId);
    bool isNamed = item || e.itemType != VItemType::FESTIVAL_CURRENCY;  // each festival has its own
    e.callBack(kind.isCurrency && isNamed ? kind.owned(*userData(), item ? item->TypeParam : "") : 0);
}

static int64_t askBalance(VItemType type, int itemId) {
    int64_t balance = 0;
    Callback<int64_t> answer = loose([&](int64_t count) { balance = count; });  // comes during the send
    if (itemId > 0)
        Send(GameEvents::GetCurrencyCount::Create(itemId, answer));
    else
        Send(GameEvents::GetCurrencyCount::Create(type, answer));
    return balance;
}

// ---- costs ----

void VUserDataLogic::ShowItemShop(VItemType type) {
    if (auto offer = ItemKind::Of(type).offer) engine::guard("ShowItemShop", offer);  // who asked still gets an answer
}

void VUserDataLogic::On(GameEvents::ShowItemShop& e) { ShowItemShop(e.itemType); }

static void offerWhatIsShort(VItemType type) {
    if (type == VItemType::PET_COIN) VPetHelper::ShowPetCoinGetDialog();  // no shop has them
    VUserDataLogic::ShowItemShop(type);
}

void VUserDataLogic::On(GameEvents::UserCheckCurrencyEnough& e) {
    bool covered = askBalance(e.itemType, e.itemId) >= e.priceNum;
    if (!covered && e.isCheckShowShop) offerWhatIsShort(e.itemType);
    e.callBack(covered);
}

void VUserDataLogic::On(GameEvents::UserCheckAndCostItem& e) {
    const ItemKind& kind = ItemKind::Of(e.itemType);
    if (!kind.spend) throw Error("nothing can be paid in " + NameOf(e.itemType));
    if (e.count < 0) return e.callback(false);  // it would pay the player
    const int64_t left = kind.owned(*userData(), e.typeParam) - e.count;
    if (left < 0) {
        offerWhatIsShort(e.itemType);
        return e.callback(false);
    }
    const bool paysWithWhatFlies = left < FlyingReward::AmountOnTheWay(e.itemType, e.typeParam);
    if (paysWithWhatFlies) FlyingReward::SyncCounters(e.itemType);
    kind.spend(*userData(), {e.typeParam, e.count, e.slot, e.result});
    e.callback(true);
}
