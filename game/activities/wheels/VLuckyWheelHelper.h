// What others ask about the lucky wheel.
#pragma once
#include "engine/core/Pointers.h"

class VMainEventLuckyWheelDialog;
class VUserLuckyWheelData;

class VLuckyWheelHelper {
public:
    static constexpr const char* ActivityTag = "lucky_wheel";

    static VUserLuckyWheelData& LuckyWheelData();
    static int GetEndCountdown();
    static int GetNextFreeCountdown();                              // seconds until it can be turned again
    static int GetRemainWheelCount();                               // after the present one
    static Ref<VMainEventLuckyWheelDialog> OpenLuckyWheelDialog();  // none when it is open already, or has no wheel yet
};
