// What others ask about the wheel that purchases turn.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/playerdata/AnotherPlayer.h"

class VGiftWheelData;
class VMainGiftLuckyWheelDialog;

class VGiftWheelHelper {
public:
    static constexpr const char* ActivityTag = "gift_wheel";

    static VGiftWheelData& GiftWheelData();
    static VGiftWheelState State();
    static int CountDown();  // seconds until the period ends

    // Its period is over, but the player still has spins: he may use them until he leaves the game.
    static bool IsStageOpen();
    static void SetStageOpen(bool isOpen) { _isStageOpen = isOpen; }
    static bool CanBeTurned();  // in its period or after it

    static Ref<VMainGiftLuckyWheelDialog> ShowWheelDialog(VGiftWheelOpenScene openScene);  // none while it is shut

private:
    static inline bool _isStageOpen = false;
    static inline const EndsWithPlayer _ends{_isStageOpen};
};
