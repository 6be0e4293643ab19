// Who the player is, and the small lists that features keep of him.
#include "game/activities/wheels/VWheelData.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"

std::string VUserData::GetClientId() { return VPlatformUtils::Instance().GetUUID(); }
void VUserData::IncreaseRecordVersion() { versionMap->IncreaseVersion(); }
bool VUserData::isMemberShip() const { return memberShipData->isMember(); }

void VUserData::SetUserName(const std::string& name) {
    if (name == _userName) return;
    _userName = name;
    NameChangedEvent();
    NotifyDataChange();
}

void VUserData::UserChangedName(const std::string& name) {
    _userName = name;
    nameChangedTimes = nameChangedTimes + 1;
    NameChangedEvent();
}

void VUserData::SetAvatarUrl(const std::string& url) {
    _userAvatarUrl = url;
    AvatarUrlChangedEvent();
}

void VUserData::SetFacebookId(const std::string& id) {
    if (id.empty() || id == _facebookId) return;
    _facebookId = id;
    NotifyDataChange();
}

int VUserData::PlayerHeadIconId() {
    if (_playerHeadIconId < 1) {
        _playerHeadIconId = GameUtils::RandomDefaultHeadIcon(PhoneTime::Now().Stamp());
        NotifyDataChange();
    }
    return _playerHeadIconId;
}

void VUserData::SetPlayerHeadIconId(int id) {
    _playerHeadIconId = id;
    PlayerIconChange();
    NotifyDataChange();
}

void VUserData::SetPlayerHeadFrameId(int id) {
    _playerHeadFrameId = id;
    PlayerFrameChange();
    NotifyDataChange();
}

// ---- how long, how much ----

float VUserData::UserLocalLifeTimeDays() const {
    double seconds = LocalDate::Now() - LocalDate(VTimeUtils::TimeIntToDate(_localRecordDataCreateTime));
    return static_cast<float>(std::max(seconds, 0.0) / VTimeUtils::One_Day_Second);
}

int VUserData::UserLifetime() const { return PhoneTime::Now() - _localFirstLoginTime; }

float VUserData::GetSinglePurchaseMaxMoney() const {
    return std::max(iapData->GetMaxMoneyOfProducts(), subscriptionData->GetPurchaseSubscriptionMoney());
}

float VUserData::GetSinglePurchaseMaxMoneyByLatelyDays(int days) const {
    return std::max(iapData->GetMaxMoneyOfProductsByLatelyDays(days), subscriptionData->GetPurchaseSubscriptionMoney());
}

float VUserData::GetSinglePurchaseMaxMoneyByActiveDays(const List<int>& days) const {
    return std::max(iapData->GetMaxMoneyOfProductsByActiveDays(days), subscriptionData->GetPurchaseSubscriptionMoney());
}

// ---- lists ----

template <class T> void VUserData::addOnce(List<T>& list, const T& one) {
    if (!list.Contains(one)) {
        list.push_back(one);
        NotifyDataChange();
    }
}

void VUserData::AddPopedFeature(const std::string& id) { addOnce(_popedFeature, id); }
void VUserData::SetPassCommandId(const std::string& id) { addOnce(_passCommandIds, id); }
void VUserData::AddGiftClaimedFestival(const std::string& id) { addOnce(_giftClaimedFestival, id); }
void VUserData::AddCountDownFinishFurniture(int id) { addOnce(_countDownFinishtFurniture, id); }

int VUserData::PopCountDownFinishFurniture() {
    if (_countDownFinishtFurniture.empty()) return -1;
    NotifyDataChange();
    return _countDownFinishtFurniture.Take(0);
}

void VUserData::RemoveCountDownFinishFurniture(int id) {
    if (_countDownFinishtFurniture.Remove(id)) NotifyDataChange();
}

void VUserData::AddRedeemCodeId(const std::string& group, const std::string& code) {
    if (HasRedeemCodeGroupId(group) || HasRedeemCodeId(code)) return;
    _redeemGroupCodeIds[group] = code;
    NotifyDataChange();
}

bool VUserData::HasRedeemCodeId(const std::string& code) const {
    return std::ranges::any_of(_redeemGroupCodeIds, [&](auto& used) { return used.second == code; });
}

VWheelData& VUserData::GetSharedWheelData(int wheelId) {
    if (!_sharedWheelDatas.Has(wheelId)) _sharedWheelDatas[wheelId] = VWheelData(this, wheelId);
    return _sharedWheelDatas.At(wheelId);
}
