#include "game/activities/pass/VBattlePassData.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/ProductFace.h"

VBattlePassData::VBattlePassData(Ref<VUserData> userData) : SaveRecord(userData) {}

// ---- the season ----

void VBattlePassData::Open(int uniqueId, int battlePassId, int eventId, bool isNew) {
    _state = State::OPEN;
    if (isNew) {
        _id = uniqueId;
        _battlePassId = battlePassId;
        _eventId = eventId;
        Reset();
    }
    NotifyDataChange();
}

void VBattlePassData::GoOnWith(int battlePassId, int eventId) {
    _battlePassId = battlePassId;
    _eventId = eventId;
    NotifyDataChange();
}

void VBattlePassData::RememberSeason(int level) {
    _last.id = _id;
    _last.battlePassId = _battlePassId;
    _last.level = level;
    _last.isBought = isBoughtCredit;
}

void VBattlePassData::MarkLastBought() {
    _last.isBought = true;
    NotifyDataChange();
}

void VBattlePassData::Reset() {
    for (auto flag : {&isBoughtCredit, &canOpenBattlePass, &alreadyShowStartDialog, &isReachNewLevel, &Poped,
                      &isNormalLevelShowTip, &isFinished, &NeedSendBrandGiftMsg})
        *flag = false;
    for (auto number : {&score, &currentLevelPlayCount, &unlockRewardLevel, &BattlePassGemGetNum}) *number = 0;
    _freeRewardClaimed.clear();
    _bigRewardClaimed.clear();
    _paidChests.Clear();
    _tranId = "";
    _claimedUserIds.RemoveWhere([this](int eventId, auto&) { return eventId != _eventId; });
}

void VBattlePassData::Close() {
    _state = State::CLOSE;
    NotifyDataChange();
}

// ---- attempts ----

int VBattlePassData::GetPlayCountByLevel(int level) {
    const int ofStreak = _userData->m3UserData->GetPlayCount(level);
    if (ofStreak < currentLevelPlayCount) currentLevelPlayCount = ofStreak;
    return currentLevelPlayCount;
}

// ---- rewards ----

void VBattlePassData::ClaimReward(int rewardLevel, bool isFree, int chestId) {
    if (!isFree) _paidChests[rewardLevel] = chestId;
    (isFree ? _freeRewardClaimed : _bigRewardClaimed).push_back(rewardLevel);
    NotifyDataChange();
}

bool VBattlePassData::IsRewardClaimed(int rewardLevel, bool isFree) const {
    return (isFree ? _freeRewardClaimed : _bigRewardClaimed).Contains(rewardLevel);
}

bool VBattlePassData::IsRewardLeft(int rewardLevel, bool isFree) const {
    const bool isPaidFor = isFree || (rewardLevel >= 1 && isBoughtCredit);
    return isPaidFor && !IsRewardClaimed(rewardLevel, isFree);
}

// ---- gems for the buyer's club ----

bool VBattlePassData::CheckClaimed(int eventId, const std::string& userId) const {
    return _claimedUserIds.Get(eventId).Contains(userId);
}

void VBattlePassData::AddClaimedUserId(int eventId, const std::string& userId) {
    if (!CheckClaimed(eventId, userId)) _claimedUserIds[eventId].push_back(userId);
    NotifyDataChange();
}

void VBattlePassData::SetTranId(std::string tranId) {
    _tranId = std::move(tranId);
    NotifyDataChange();
}

std::string VBattlePassData::GetLocalizedPrice(Row<VTableIapStore::Entry> entry) { return ProductFace::Price(entry); }
