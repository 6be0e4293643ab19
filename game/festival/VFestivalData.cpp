#include "game/festival/VFestivalData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"

void VFestivalData::notifyChange(const std::string& festivalId) {
    _userData->NotifyDataChange();
    _userData->NotifyFestivalDataChange(festivalId);
}

// ---- gifts ----
void VFestivalData::GiveIapFestivalGift(const std::string& festivalId, int productId) {
    if (festivalId.empty()) return;
    ++_iapBuyCountInFestivals[festivalId][productId];
    notifyChange(festivalId);
}

int VFestivalData::GetFestivalGiftGiveCount(const std::string& festivalId, int productId) const {
    auto counts = _iapBuyCountInFestivals.Find(festivalId);
    return counts ? counts->Get(productId) : 0;
}

// ---- currency ----
void VFestivalData::RecordCurrencyAddNum(const std::string& festivalId, int amount) {
    if (amount <= 0 || festivalId.empty()) return;
    int& earned = _getCurrencyNums[festivalId];
    earned = LimitedSum(earned, amount);
    notifyChange(festivalId);
}

void VFestivalData::RecordCurrencyEnoughId(const std::string& festivalId) {
    if (festivalId.empty()) return;
    _currencyEnoughIds.Add(festivalId);
    notifyChange(festivalId);
}

void VFestivalData::RecordRoomCurrencyEnoughId(int roomId, bool notify) {
    const std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(roomId);
    if (festivalId.empty()) return;
    _roomCurrencyEnoughIds.Add(roomId);
    if (notify) notifyChange(festivalId);
}

void VFestivalData::ForgetCurrencyEnough(const std::string& festivalId) {
    bool wasTold = _currencyEnoughIds.Remove(festivalId);
    for (auto& room : VFestivalHelper::GetFestivalAllUnlockRooms(festivalId))
        wasTold |= _roomCurrencyEnoughIds.Remove(room->id());
    if (wasTold) notifyChange(festivalId);
}

void VFestivalData::ClearCurrencyDataAndReward(const std::string& festivalId) {
    if (festivalId.empty()) return;
    if (_getCurrencyNums.Has(festivalId)) _getCurrencyNums[festivalId] = 0;
    _receiveCompleteRewardIds.Remove(festivalId);
    _currencyEnoughIds.Remove(festivalId);
    for (auto& room : VFestivalHelper::GetFestivalAllUnlockRooms(festivalId)) _roomCurrencyEnoughIds.Remove(room->id());
    notifyChange(festivalId);
}

// ---- the completion reward ----
void VFestivalData::ReceiveCompleteReward(const std::string& festivalId) {
    if (festivalId.empty()) return;
    _receiveCompleteRewardIds.Add(festivalId);
    _userData->ModifyFestivalCurrencys(festivalId, -_userData->GetFestivalCurrencys(festivalId));
    notifyChange(festivalId);
}

void VFestivalData::ClearReceiveReward(const std::string& festivalId) {
    _receiveCompleteRewardIds.Remove(festivalId);
    notifyChange(festivalId);
}

// ---- overtime ----
void VFestivalData::ActivateOvertime(int festivalRowId) {
    auto festival = VTableManager::GetFestivalByID(festivalRowId);
    if (!festival) return;
    const GameDate saleEnd =
        VFestivalHelper::GetFestivalEndTime(festival->PlatformId).AddSeconds(festival->OvertimeIapHours * 3600.0);
    if (GameDate::Now() <= saleEnd) ActivatePaidOvertime(festivalRowId);
}

// A payment may be confirmed after the sale has ended: he gets all the same what he has paid for. When the next
// festival has begun by then, the pass prolongs that one.
void VFestivalData::ActivatePaidOvertime(int festivalRowId) {
    auto festival = VTableManager::GetFestivalByID(festivalRowId);
    if (!festival) return;
    const GameDate end = VFestivalHelper::GetFestivalEndTime(festival->PlatformId);
    const GameDate expiry = std::max(GameDate::Now(), end).AddDays(festival->OvertimeDays);
    _overtimePackExpireTime = expiry.Stamp();
    _userData->NotifyDataChange();
}

void VFestivalData::ExpireOvertime() {
    _overtimePackExpireTime = 0;
    _userData->NotifyDataChange();
}

// ---- the size of currency packs ----
void VFestivalData::RecordCurrencyPackFesIdAndIndex(const std::string& festivalId) {
    if (festivalId.empty() || _currencyPackIndexMap.Has(festivalId)) return;
    const float highestPayment = VFestivalCurrencyHelper::GetSelectSinglePurchaseMaxMoney();
    const int index = VFestivalCurrencyHelper::TryGetFestivalRankPackIndexByMaxMoney(festivalId, highestPayment);
    Log::Info(Format("FestivalCurrency RecordCurrencyPackFesIdAndIndex payMaxMoney:{0} rankPackIndex:{1}",
                     highestPayment, index));
    if (index != -1) SetCurrencyPackIndex(festivalId, index);
}

void VFestivalData::SetCurrencyPackIndex(const std::string& festivalId, int index) {
    if (index == -1)
        _currencyPackIndexMap.Remove(festivalId);
    else
        _currencyPackIndexMap[festivalId] = index;
    _userData->NotifyDataChange();
}

// ---- the save ----
namespace {
struct BoughtProduct : PlainRecord<BoughtProduct> {
    SAVED(int, id) = 0;
    SAVED(int, count) = 0;
};
struct BoughtInFestival : PlainRecord<BoughtInFestival> {
    SAVED(std::string, id);
    SAVED(List<BoughtProduct>, packages);
};
struct EarnedInFestival : PlainRecord<EarnedInFestival> {
    SAVED(std::string, id);
    SAVED(int, num) = 0;
};
struct PackSizeOfFestival : PlainRecord<PackSizeOfFestival> {
    SAVED(std::string, fesId);
    SAVED(int, index) = -1;
};
struct FestivalSave : PlainRecord<FestivalSave> {
    SAVED_AS("boutghCountInFestivals", List<BoughtInFestival>, bought);  // spelt as in all saves there are
    SAVED(List<EarnedInFestival>, getCurrencyNums);
    SAVED(Set<std::string>, receiveCompleteRewardIds);
    SAVED(Set<std::string>, currencyEnoughIds);
    SAVED(Set<int>, roomCurrencyEnoughIds);
    SAVED(int, overtimePackExpireTime) = 0;
    SAVED(List<PackSizeOfFestival>, currencyPackIndexMap);
};
}  // namespace

void VFestivalData::ToJson(JsonWriter& to) const {
    FestivalSave save;
    for (auto& [festivalId, counts] : _iapBuyCountInFestivals) {
        BoughtInFestival& festival = save.bought.emplace_back();
        festival.id = festivalId;
        for (auto& [productId, count] : counts) {
            BoughtProduct& product = festival.packages.emplace_back();
            product.id = productId;
            product.count = count;
        }
    }
    for (auto& [festivalId, earned] : _getCurrencyNums) {
        EarnedInFestival& festival = save.getCurrencyNums.emplace_back();
        festival.id = festivalId;
        festival.num = earned;
    }
    save.receiveCompleteRewardIds = _receiveCompleteRewardIds;
    save.currencyEnoughIds = _currencyEnoughIds;
    save.roomCurrencyEnoughIds = _roomCurrencyEnoughIds;
    save.overtimePackExpireTime = _overtimePackExpireTime;
    for (auto& [festivalId, index] : _currencyPackIndexMap) {
        PackSizeOfFestival& festival = save.currencyPackIndexMap.emplace_back();
        festival.fesId = festivalId;
        festival.index = index;
    }
    save.ToJson(to);
}

void VFestivalData::FromJson(const Json& from) {
    _iapBuyCountInFestivals.Clear();
    if (!from.is_object() || !from.contains("boutghCountInFestivals")) return;  // no save of festivals: the rest stays
    FestivalSave save;
    save.overtimePackExpireTime = _overtimePackExpireTime;  // stays when the save does not tell it
    save.FromJson(from);
    for (const BoughtInFestival& festival : save.bought)
        for (const BoughtProduct& product : festival.packages)
            _iapBuyCountInFestivals[festival.id][product.id] = product.count;
    _getCurrencyNums.Clear();
    for (const EarnedInFestival& festival : save.getCurrencyNums) _getCurrencyNums[festival.id] = festival.num;
    _receiveCompleteRewardIds = save.receiveCompleteRewardIds;
    _currencyEnoughIds = save.currencyEnoughIds;
    _roomCurrencyEnoughIds = save.roomCurrencyEnoughIds;
    _overtimePackExpireTime = save.overtimePackExpireTime;
    _currencyPackIndexMap.Clear();
    for (const PackSizeOfFestival& festival : save.currencyPackIndexMap)
        if (festival.index != -1 && !_currencyPackIndexMap.Has(festival.fesId))
            _currencyPackIndexMap[festival.fesId] = festival.index;
}
