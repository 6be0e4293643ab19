#include "engine/data/Codec.h"
#include "game/palace/VPalaceData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

// ---- keys ----
void VPalaceData::IncreaseKeyNumber(int count) {
    if (count == 0) return;
    _keyNum = std::max(0, LimitedSum(_keyNum, count));
    NotifyDataChange();
}

bool VPalaceData::DecreaseKey(int count) {
    if (count == 0 || _keyNum < count) return false;
    _keyNum -= count;
    NotifyDataChange();
    return true;
}

// ---- those in his room ----
int VPalaceData::RoomKeyRefreshRemainingTime() const { return _roomKeyRefreshTimeStamp - StableTime::Now(); }

void VPalaceData::RefreshRoomTotalKeyNum(int count) {
    _roomTotalKeyNum = _roomRemainKeyNum = count;
    NotifyDataChange();
}

void VPalaceData::RefreshRoomRemainKeyNum(int delta) {
    _roomRemainKeyNum = std::max(0, _roomRemainKeyNum - delta);
    if (_roomRemainKeyNum == 0) SetRoomKeyRefreshCD();
    NotifyDataChange();
}

void VPalaceData::SetRoomKeyRefreshCD() {
    _roomKeyRefreshTimeStamp =
        std::max(_roomKeyRefreshTimeStamp, StableTime::Now()) + VGameRuntime::GameConfig()->PalaceExtraKeyCd;
    NotifyDataChange();
}

bool VPalaceData::AddFurnitureByID(int groupId) {
    if (_keyBindFurnitures.Contains(groupId)) return false;
    _keyBindFurnitures.push_back(groupId);
    NotifyDataChange();
    return true;
}

bool VPalaceData::RemoveFurnitureByID(int groupId) {
    if (!_keyBindFurnitures.Remove(groupId)) return false;
    NotifyDataChange();
    return true;
}

bool VPalaceData::ClearBindFurnitures() {
    _keyBindFurnitures.clear();
    NotifyDataChange();
    return true;
}

// ---- the pack of a chapter ----
void VPalaceData::ActivateNewChapterPackage(int chapterId, int endTime, int remain) {
    _iapPackagePalaceChapterId = chapterId;
    _iapPackageEndTime = endTime;
    _iapPackageEndStableTime = StableTime::Now() + remain;
    NotifyDataChange();
}

bool VPalaceData::GetChapterPackageActiveCountDown(int& cd) const {
    cd = _iapPackagePalaceChapterId < 0 ? 0 : CalcCountDown(_iapPackageEndTime, _iapPackageEndStableTime);
    return cd > 0;
}

bool VPalaceData::TryPopChapterIapPackageDialog() {
    const LocalDate now = LocalDate::Now();
    if (!Clocks::IsLaterDay(LocalDate::Of(_iapPackagePopStamp), now)) return false;
    _iapPackagePopStamp = PhoneTime::Of(now);
    NotifyDataChange();
    return true;
}

bool VPalaceData::SoldOutChest(int chestId) {
    if (IsSoldOut(chestId)) return false;
    _soldOutChestId.push_back(chestId);
    NotifyDataChange();
    return true;
}

std::string VPalaceData::LogPackage() const {
    return Format("palace package ## chapter:{0} end:{1} endStable:{2} pop:{3}", _iapPackagePalaceChapterId,
                  GameDate::FromStamp(_iapPackageEndTime).Text(), LocalDate::Of(_iapPackageEndStableTime).Text(),
                  LocalDate::Of(_iapPackagePopStamp).Text());
}
