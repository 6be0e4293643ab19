// The player record. NOT THERE YET: there is no player.
#pragma once
#include "engine/core/Object.h"

class VUserData : public Object {
public:
    static Ref<VUserData> Current() { return nullptr; }
    int GetLevel() const { return 1; }
    std::string GetUserName() const { return {}; }
    std::string PetName() const { return {}; }
    void SetRencentLocalStableTime(int) {}
};
