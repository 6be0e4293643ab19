#include "game/palace/VPalaceKeyData.h"

#include "engine/data/Codec.h"
#include "game/runtime/VGameRuntime.h"

void VPalaceKeyData::IncreaseKeyNumber(int count) {
    if (count == 0) return;
    _keyNum = std::max(0, LimitedSum(_keyNum, count));
    NotifyDataChange();
}

bool VPalaceKeyData::DecreaseKey(int count) {
    if (count == 0 || _keyNum < count) return false;
    _keyNum -= count;
    NotifyDataChange();
    return true;
}

// ---- keys in his newest room ----
int VPalaceKeyData::RoomKeyRefreshRemainingTime() const { return _roomKeyRefreshTimeStamp - StableTime::Now(); }

void VPalaceKeyData::RefreshRoomTotalKeyNum(int count) {
    _roomTotalKeyNum = _roomRemainKeyNum = count;
    NotifyDataChange();
}

void VPalaceKeyData::RefreshRoomRemainKeyNum(int delta) {
    _roomRemainKeyNum = std::max(0, _roomRemainKeyNum - delta);
    if (_roomRemainKeyNum == 0) SetRoomKeyRefreshCD();
    NotifyDataChange();
}

void VPalaceKeyData::SetRoomKeyRefreshCD() {
    _roomKeyRefreshTimeStamp =
        std::max(_roomKeyRefreshTimeStamp, StableTime::Now()) + VGameRuntime::GameConfig()->PalaceExtraKeyCd;
    NotifyDataChange();
}

bool VPalaceKeyData::AddFurnitureByID(int groupId) {
    if (_keyBindFurnitures.Contains(groupId)) return false;
    _keyBindFurnitures.push_back(groupId);
    NotifyDataChange();
    return true;
}

bool VPalaceKeyData::RemoveFurnitureByID(int groupId) {
    if (!_keyBindFurnitures.Remove(groupId)) return false;
    NotifyDataChange();
    return true;
}

bool VPalaceKeyData::ClearBindFurnitures() {
    _keyBindFurnitures.clear();
    NotifyDataChange();
    return true;
}
