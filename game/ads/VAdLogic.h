// Adverts. NOT THERE YET.
#pragma once
#include "game/ads/AdTypes.h"
#include "game/runtime/VLogicBase.h"

class VAdLogic : public VLogicBase {
public:
    enum class LeavingReason { Rating };
    void SetLeavingApplicationReason(LeavingReason) {}
};
