// The selected group breathes: its furniture glows and fades around its own colours.
#pragma once
#include "game/room/VFurnitureGroupPart.h"

class VFurnitureHighlight : public VFurnitureGroupPart {
public:
    void PlayImageBreathingAnim();  // nothing while no furniture is shown
    void StopImageBreathingAnim();

private:
    void Frame() override;
    void RefreshFurnitureBreathingAnim();
    double GenBreathingStartTime() const;
    void SetTint(float level);

    std::optional<double> _startBreathingTime;  // real time; none while it does not breathe
};
