// What others ask about the rooms of a palace. NOT THERE YET: their events are over, unless a test says otherwise.
#pragma once
#include "game/tables/VTableManager.h"

class VRoomData;

class VPalaceRoomHelper {
public:
    static inline int runningRoomId = -1;
    static bool IsEventExpired(int roomId) {  // false outside the palace
        auto room = VTableManager::GetRoomByID(roomId);
        return room && room->Type == "palace" && roomId != runningRoomId;
    }

    static constexpr int REPLACE_FURNITURE_IDX = 10001;  // the look that stands in for the first when it is over
    static bool ShouldReplaceSelectId(Row<VTableRoom::Entry> room, Row<VTableFurnitureGroup::Entry> group, int look) {
        return room && look == 1 && group->SelectShowReplace1 > 0 && IsEventExpired(room->Id);
    }
    static Ref<VRoomData> CheckReplacePlaceRoomData(Ref<VRoomData> /*room*/) { return nullptr; }
    static bool AnyPalaceFurnitureGroupUnlocked() { return false; }
};
