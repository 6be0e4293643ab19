// Where a decoration panel stands beside its group. All is in the space of the panel, which fills the screen.
#pragma once

namespace PanelPlacement {
enum class Side { Above, Below, Left, Right };  // of the group

struct Place {
    Side side;
    Vector2 center;       // of the body
    float triangleX = 0;  // from there, so that it points at the group
};

Place LeftOrRight(const Box& screen, const Box& group, Vector2 body);
Place AboveOrBelow(const Box& screen, Box group, Vector2 body);
float KeepInside(float x, float triangleWidth, const Box& body);  // a triangle that stands at x

// What stands out of a buy panel takes room too.
struct BuyExtras {
    float previewShift = 0, previewLean = 0, tag = 0;
};
Place AroundIcon(const Box& screen, const Box& group, Vector2 body, BuyExtras extras = {});
}  // namespace PanelPlacement
