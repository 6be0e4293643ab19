// What others ask about the rooms of a palace. NOT THERE YET: their events are over, unless a test says otherwise.
#pragma once

class VPalaceRoomHelper {
public:
    static inline int runningRoomId = -1;
    static bool IsEventExpired(int roomId) { return roomId != runningRoomId; }
};
