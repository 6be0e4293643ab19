#pragma once
#include "engine/ui/Rect.h"
#include "engine/ui/layout/LayoutElement.h"

NAMED_ENUM(LayoutFlow, Row, Column, Grid, Stack, Ring, Free)  // Free places only what is pinned
template <> const engine::Codec& engine::codec<LayoutFlow>();

// Places the children of its object. The outermost group lays out all that are nested in it in one pass, at the end of
// each frame in which something there has changed. Switched off, it leaves its children where they are.
//
// It writes Rect::place and never an object's position, which is 0 at rest and belongs to code, clips and tweens. A
// width or height that code sets counts from then on as if the template had said it.
class LayoutGroup final : public Component {
public:
    PROP(LayoutFlow, flow) = LayoutFlow::Column;
    PROP(Vector2, spacing) = { 18, 18 };
    PROP(Vector2, padding);               // at the sides, and above and below
    PROP(Vector2, lean);                  // the children are moved so far, where the padding differs from side to side
    PROP(Vector2, align) = { .5f, .5f };  // of the children in the room that is left
    PROP(float, margin) = 0;              // between its edges and what is pinned to them
    PROP(int, columns) = 1;               // of a grid, at most
    PROP(bool, even) = false;             // all as large as the largest
    PROP(bool, reverse) = false;

    // Now and not at the end of the frame: all that is laid out together with this object or below it, what is hidden
    // too. For code that has changed something and wants to know where things stand.
    static void Settle(SceneObject& object);
    void Rebuild();                                // settles this group; costs nothing when nothing has changed
    Vector2 PreferredSize(float width = 0) const;  // when it is so wide; 0: as wide as it likes

    static bool Places(const SceneObject& child);  // whether its parent gives it its place
    static int64_t Passes();                       // how often anything was laid out

private:
    struct All;
    void Enabled() override;
    void Disabled() override;
    bool follow();  // true when it had to lay out

    uint64_t laidOutAs_ = 0;
};
