#include "game/room/panels/PanelPlacement.h"

namespace PanelPlacement {
Place LeftOrRight(const Box& screen, const Box& group, Vector2 body) {
    constexpr float margin = 20;
    float y = group.Center().y;
    if (screen.Max().x > group.Max().x + body.x + margin) return {Side::Right, {group.Max().x + body.x / 2, y}};
    return {Side::Left, {group.x - body.x / 2, y}};
}

// The group without what sticks out of one side of the screen, or without half of that when the group is all outside.
static Box trimmed(Box group, const Box& screen) {
    auto shrink = [&](float overflow) { group.w -= overflow > group.w ? overflow / 2 : overflow; };
    if (group.Max().x > screen.Max().x && group.x > screen.x) {
        shrink(group.Max().x - screen.Max().x);
    } else if (group.x < screen.x && group.Max().x < screen.Max().x) {
        shrink(screen.x - group.x);
        group.x = screen.x;
    }
    return group;
}

Place AboveOrBelow(const Box& screen, Box group, Vector2 body) {
    constexpr float gap = 50, smallestGap = 10;
    constexpr float floorMargin = 45, leftMargin = 40, rightMargin = 80;
    constexpr float ceilingMargin = 135;  // where the counters stay in view
    group = trimmed(group, screen);
    const float half = body.y / 2;
    Place place{Side::Below, {group.Center().x, screen.y + half + floorMargin}};
    if (group.y - body.y - floorMargin >= screen.y) {
        place.center.y = std::max(screen.y + half + gap, group.y - half - gap);
    } else if (group.Max().y + body.y + smallestGap <= screen.Max().y) {
        place.side = Side::Above;
        place.center.y = std::min(screen.Max().y - half - ceilingMargin, group.Max().y + half + gap);
    }

    const float x = place.center.x;
    const float leftmost = screen.x + leftMargin + body.x / 2;
    const float rightmost = screen.Max().x - rightMargin - body.x / 2;
    place.center.x = x > rightmost ? rightmost : std::max(x, leftmost);
    place.triangleX = x - place.center.x;
    return place;
}

float KeepInside(float x, float triangleWidth, const Box& body) {
    if (x + triangleWidth / 2 > body.Max().x) return body.Max().x - triangleWidth;
    if (x - triangleWidth / 2 < body.x) return body.x + triangleWidth;
    return x;
}

Place AroundIcon(const Box& screen, const Box& group, Vector2 body, float tag) {
    constexpr float gap = 40;
    const Vector2 middle = group.Center();
    const float neededAtSide = 2 * body.x / 3 + 10;
    const float neededBelow = 2 * body.y + tag;
    if (middle.y - screen.y < neededBelow) {
        constexpr float margin = 40;  // of which the close button takes a part
        const float half = body.x / 2 + margin;
        const float x = std::clamp(middle.x, screen.x + half, std::max(screen.x + half, screen.Max().x - half));
        return {Side::Above, {x, group.Max().y + body.y / 2 + gap}, middle.x - x};
    }
    if (middle.x - screen.x < neededAtSide) return {Side::Right, {group.Max().x + body.x / 2 + gap, middle.y}};
    if (screen.Max().x - middle.x < neededAtSide) return {Side::Left, {group.x - body.x / 2 - gap, middle.y}};
    return {Side::Below, {middle.x, group.y - body.y / 2 - gap}};
}
}  // namespace PanelPlacement
