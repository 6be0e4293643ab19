#pragma once
#include "engine/core/Vector.h"

namespace standin {
class Device;

// The screen of the phone or tablet that a desktop stands in for.
struct PhoneScreen {
    Vector2 pixels;
    int notch = 0;  // pixels that it covers at an end of the screen

    static std::optional<PhoneScreen> Read(const std::string& text);  // "2340,1080,90", "2048,1536"
    void PutInto(Device& device) const;                               // also into Screen, so before a window opens
};
}  // namespace standin
