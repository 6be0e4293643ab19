#pragma once
#include "engine/core/Vector.h"

namespace standin {
class Device;

// Of the phone or tablet that a desktop stands in for.
struct PhoneScreen {
    Vector2 pixels;
    int notch = 0;  // so many of them lie beside one

    static std::optional<PhoneScreen> Read(const std::string& text);  // "2340,1080,90", "2048,1536"
    void PutInto(Device& device) const;                               // where no window is open
};
}  // namespace standin
