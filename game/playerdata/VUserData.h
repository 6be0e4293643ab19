// The player record. NOT THERE YET: there is no player.
#pragma once
#include "engine/core/Object.h"

class VUserData : public Object {
public:
    static Ref<VUserData> Current() { return nullptr; }
    void SetRencentLocalStableTime(int) {}
};
