// The button of a rewarded video. NOT THERE YET: there is no video, so it hides.
#pragma once
#include "game/ads/AdTypes.h"
#include "game/runtime/VComponentBase.h"

class VRvComp : public VComponentBase {
public:
    VRvType RvType{};
    void OnUpdateInfo() { object->SetActive(false); }
};
