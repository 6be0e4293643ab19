#include "game/shop/membership/VUserMemberShipData.h"

#include "engine/data/Codec.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

static int today() { return VTimeUtils::TimeToDateInt(GameDate::Now()); }

bool VUserMemberShipData::RefreshMemberShip(const List<int>& ids) {
    const bool isSame = ids.Count() == _memberIds.Count() &&
                        std::ranges::all_of(ids, [this](int id) { return _memberIds.Contains(id); });
    if (isSame) return false;
    _memberIds = ids;
    NotifyDataChange();
    return true;
}

// ---- what members are given ----

void VUserMemberShipData::CollectFirstReward() {
    if (std::exchange(_isFirstRewardCollected, true)) return;
    NotifyDataChange();
}

void VUserMemberShipData::DebugClearFirstRewardFlag() {
    _isFirstRewardCollected = false;
    NotifyDataChange();
}

// Neither claim marks the save as changed: the gift that follows does so.
bool VUserMemberShipData::HaveDailyReward() const { return isMember() && _dailyRewardId != today(); }
void VUserMemberShipData::GetDailyReward() { _dailyRewardId = today(); }
bool VUserMemberShipData::HaveDailyGem() const { return isMember() && _dailyGemId != today(); }
void VUserMemberShipData::ClaimDailyGem() { _dailyGemId = today(); }

// ---- the booster of the day ----

void VUserMemberShipData::CheckDiscountBooster() {
    if (!VGameRuntime::HasLoggedIn()) return;
    const GameDate drawn = GameDate::FromStamp(_lastTimeBuyBooster);
    if (_lastTimeBoosterItemId == 0 || drawn.Date() < GameDate::Now().Date()) DrawDiscountBooster();
}

// The day is the seed, so that players get the same. Who had just that the last time draws again, a few times at most.
void VUserMemberShipData::DrawDiscountBooster() {
    constexpr int mostRedraws = 10;
    const GameDate now = GameDate::Now();
    const int seedOfDay = now.Date().Stamp();
    _lastTimeBoosterBuyCount = 0;
    _lastTimeBuyBooster = now.Stamp();
    for (int redraw = 0; redraw <= mostRedraws; ++redraw) {
        const auto drawn =
            VChestUtils::GenerateChestItems(VGameRuntime::GameConfig()->MemDailySaleChest, seedOfDay + redraw);
        if (drawn.Count() != 1) break;
        const int itemId = drawn.front().ItemEntry->Id, count = drawn.front().Count;
        if (itemId == _lastTimeBoosterItemId && count == _lastTimeBoosterItemNum && redraw < mostRedraws) continue;
        _lastTimeBoosterItemId = itemId;
        _lastTimeBoosterItemNum = count;
        break;
    }
    NotifyDataChange();
}

int VUserMemberShipData::DiscountBoosterItemId() {
    CheckDiscountBooster();
    return _lastTimeBoosterItemId;
}

int VUserMemberShipData::DiscountBoosterItemCount() {
    CheckDiscountBooster();
    return _lastTimeBoosterItemNum;
}

int VUserMemberShipData::DiscountBoosterItemBuyCount() {
    CheckDiscountBooster();
    return _lastTimeBoosterBuyCount;
}

void VUserMemberShipData::CountDiscountBoosterPurchase() {
    ++_lastTimeBoosterBuyCount;
    NotifyDataChange();
}

// Who is no member sees it too, and what he is missing.
bool VUserMemberShipData::ShouldShowBoosterDiscountObjForM3(const std::string& boosterId) {
    if (!VGameTableTools::MembershipEnabled()) return false;
    auto booster = VGameTableTools::GetBoosterForItem(DiscountBoosterItemId());
    if (!booster || booster->Id != boosterId || !VGameRuntime::HasLoggedIn()) return false;
    return !isMember() || _lastTimeBoosterBuyCount < VGameRuntime::GameConfig()->MemDailySaleMax;
}
