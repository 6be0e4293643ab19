// What others ask about the wheel that purchases turn.
#pragma once
#include "game/activities/wheels/GiftWheelTypes.h"

class VGiftWheelData;
class VMainGiftLuckyWheelDialog;

class VGiftWheelHelper {
public:
    static constexpr const char* ActivityTag = "gift_wheel";

    static VGiftWheelData& GiftWheelData();
    static VGiftWheelState State();
    static int CountDown();  // seconds until the period ends

    static bool IsStageOpen();  // its period is over, but the player still has the spins that he has bought
    static bool CanBeTurned();  // in its period or after it

    static Ref<VMainGiftLuckyWheelDialog> ShowWheelDialog(VGiftWheelOpenScene openScene);  // none while it is shut
};
