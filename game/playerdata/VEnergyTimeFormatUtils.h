// The two countdowns of energy, written on labels.
#pragma once
#include "engine/ui/Text.h"

class VEnergyTimeFormatUtils {
public:
    static void UpdateUnlimitedRemainTime(const Ref<Text>& label);
    static void UpdateHeartCdTime(const Ref<Text>& label);  // until the next energy comes
};
