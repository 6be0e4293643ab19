// Asks before a video is shown. NOT THERE YET: all but the switch for testers.
#pragma once

class VMainVideoConfirmDialog {
public:
    static inline bool IsRvDebug = false;  // rewards come without videos
};
