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

Place AroundIcon(const Box& screen, const Box& group, Vector2 body, float tag = 0);  // which stands out of the body
}  // namespace PanelPlacement
