// Asks before a video is shown. NOT THERE YET: all but the switch for testers, and the way back.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VFurnitureGroupView;

class VMainVideoConfirmDialog : public VGameDialogBase {
public:
    static inline bool IsRvDebug = false;  // rewards come without videos

    void Init(Ref<VFurnitureGroupView> view, int look);
};
