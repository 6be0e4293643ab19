#pragma once
#include "engine/core/Vector.h"

namespace standin {
class Device;

// Of the phone or tablet that a desktop stands in for.
struct PhoneScreen {
    Vector2 pixels;
    int notch = 0;  // pixels that one covers at an end of the screen

    static std::optional<PhoneScreen> Read(const std::string& text);  // "2340,1080,90", "2048,1536"
    void PutInto(Device& device) const;                               // and into Screen; before a window opens
};
}  // namespace standin
