// Adverts. NOT THERE YET.
#pragma once
#include "game/ads/AdTypes.h"
#include "game/runtime/VLogicBase.h"

class VAdLogic : public VLogicBase {
public:
    static inline bool ShowingAd = false;  // one that fills the screen
    enum class LeavingReason { Rating, ContactUs };
    void SetLeavingApplicationReason(LeavingReason) {}
    static bool IsValidRvType(VRvType) { return false; }
};
