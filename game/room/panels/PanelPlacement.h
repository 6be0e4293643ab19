// Where a decoration panel stands beside its group. All is in the space of the panel, which fills the screen.
#pragma once

namespace PanelPlacement {
enum class Side { Above, Below, Left, Right };  // of the group

struct Place {
    Side side;
    Vector2 center;       // of the panel's body
    float triangleX = 0;  // from the body's center to the triangle that points at the group
};

Place LeftOrRight(const Box& screen, const Box& group, Vector2 body);
Place AboveOrBelow(const Box& screen, Box group, Vector2 body);
// The place of a triangle that shall stand at x. One that would stick out of the body stands a whole width inside.
float KeepInside(float x, float triangleWidth, const Box& body);
// `tag` is the height of a mark that sticks out of the body.
Place AroundIcon(const Box& screen, const Box& group, Vector2 body, float tag = 0);
}  // namespace PanelPlacement
