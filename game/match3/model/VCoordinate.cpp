#include "game/match3/model/VCoordinate.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"

namespace VMatch3 {
Vector2 VCoordinate::ToMapPosition() const {
    return {(static_cast<float>(x) + 0.5f) * CELL_SIZE, (static_cast<float>(y) + 0.5f) * CELL_SIZE};
}

std::string VCoordinate::ToString() const { return Format("<{0},{1}>", x, y); }

void VCoordinate::ToJson(JsonWriter& to) const {
    engine::writeKey(to, "x", x, JsonStyle::Plain);
    engine::writeKey(to, "y", y, JsonStyle::Plain);
}

void VCoordinate::FromJson(const Json& from) {
    engine::readKey(from, "x", x);
    engine::readKey(from, "y", y);
}

VDirection VCoordinate::MakeDirection(VCoordinate from, VCoordinate to) {
    VCoordinate d = to - from;
    VDirection vertical = d.y > 0 ? VDirection::TOP : d.y < 0 ? VDirection::BOTTOM : VDirection::NONE;
    VDirection horizontal = d.x > 0 ? VDirection::RIGHT : d.x < 0 ? VDirection::LEFT : VDirection::NONE;
    return vertical | horizontal;
}

VMapArea VMapArea::Combine(const VMapArea& a, const VMapArea& b) {
    VMapArea c;
    c.leftBottom = {std::min(a.leftBottom.x, b.leftBottom.x), std::min(a.leftBottom.y, b.leftBottom.y)};
    c.rightTop = {std::max(a.rightTop.x, b.rightTop.x), std::max(a.rightTop.y, b.rightTop.y)};
    return c;
}
}  // namespace VMatch3
