// Keys, which open side lines of the palace. Some lie on the furniture of the player's newest room.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VPalaceKeyData : public SaveRecord<VPalaceKeyData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;

    int KeyNum() const { return _keyNum; }
    void IncreaseKeyNumber(int count);
    bool DecreaseKey(int count);

    // ---- keys in his newest room ----
    int RoomTotalKeyNum() const { return _roomTotalKeyNum; }
    int RoomRemainKeyNum() const { return _roomRemainKeyNum; }
    int RoomKeyRefreshRemainingTime() const;  // seconds; below 1: new ones may lie there
    void RefreshRoomTotalKeyNum(int count);
    void RefreshRoomRemainKeyNum(int delta);                                   // he has taken so many
    const List<int>& KeyBindFurnitures() const { return _keyBindFurnitures; }  // groups that hold keys
    bool AddFurnitureByID(int groupId);
    bool RemoveFurnitureByID(int groupId);
    bool ClearBindFurnitures();

private:
    void SetRoomKeyRefreshCD();

    SAVED(int, _keyNum) = 0;
    SAVED(StableTime, _roomKeyRefreshTimeStamp);
    SAVED(List<int>, _keyBindFurnitures);
    SAVED(int, _roomTotalKeyNum) = 0;
    SAVED(int, _roomRemainKeyNum) = 0;
};
