#include "standin/device/PhoneScreen.h"

#include "engine/core/Number.h"
#include "engine/core/Text.h"
#include "engine/view/Screen.h"
#include "standin/device/Device.h"

namespace standin {
std::optional<PhoneScreen> PhoneScreen::Read(const std::string& text) {
    const List<std::string> parts = Split(text, ',');
    PhoneScreen screen;
    const bool isSize = (parts.size() == 2 || parts.size() == 3) && TryParse(parts[0], screen.pixels.x) &&
                        TryParse(parts[1], screen.pixels.y) && screen.pixels.x > 0 && screen.pixels.y > 0;
    const bool hasNotch = parts.size() == 3;
    if (!isSize || (hasNotch && !TryParse(parts[2], screen.notch))) return std::nullopt;
    const bool leavesRoom = screen.notch >= 0 && 2.f * static_cast<float>(screen.notch) < screen.pixels.x;
    return leavesRoom ? std::optional(screen) : std::nullopt;
}

void PhoneScreen::PutInto(Device& device) const {
    device.notch = notch;
    Screen::TakeShapeOf(pixels);
    const auto side = static_cast<float>(notch);  // kept free at both ends, as the phone may be turned
    Screen::TakeSafeArea({side, 0, pixels.x - 2 * side, pixels.y});
}
}  // namespace standin
