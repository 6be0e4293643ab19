#pragma once
#include "game/ui/widgets/ToggleCompBase.h"

// Its target has another scale while the toggle is on. No screen has one yet.
class ToggleScale : public ToggleCompBase {
public:
    PROP(Vector3, OffScale) = { 1, 1, 1 };
    PROP(Vector3, OnScale) = { 1, 1, 1 };

private:
    void OnToggle(bool isOn) override;
};
