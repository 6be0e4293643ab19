// A room as the player sees it. NOT THERE YET.
#pragma once

class VRoomView {
public:
    static inline bool isDebugging = false;  // many rooms open at once: none shows it
};
