#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/view/Surroundings.h"

NAMED_ENUM(LayoutPin, None, Point, Fill, Screen)
NAMED_ENUM(LayoutWhen, Always, On, Off)
template <> const engine::Codec& engine::codec<LayoutPin>();
template <> const engine::Codec& engine::codec<LayoutWhen>();

// What an object says to the layout around it.
class LayoutElement final : public Component {
public:
    PROP(bool, ignoreLayout) = false;  // it stands where its position says
    PROP(bool, sizedOutside) = false;  // its place and size are what code says, as a list does for its rows

    PROP(Vector2, size);  // 0: as large as what it holds
    PROP(Vector2, least);
    PROP(float, most) = 0;        // of its width
    PROP(bool, taller) = false;   // as much higher as the screen is than a phone's
    PROP(bool, grow) = false;     // takes what is left along its group
    PROP(bool, stretch) = false;  // takes all there is across its group
    PROP(Vector2, given);         // the size that it last got: any other was set by code

    PROP(bool, keep) = false;                     // its room, while it is hidden
    PROP(bool, vital) = false;                    // its parent is seen only while it is
    PROP(LayoutWhen, when) = LayoutWhen::Always;  // it is seen only while the Toggle above it stands so

    // What is pinned takes no room. It covers its parent or the screen, or its point `pinBy` hangs on the parent's
    // point `pinAt`.
    PROP(LayoutPin, pin) = LayoutPin::None;
    PROP(Vector2, pinAt) = { .5f, .5f };
    PROP(Vector2, pinBy) = { .5f, .5f };
    PROP(float, out) = 0;   // it sticks out so far
    PROP(float, hold) = 0;  // its parent reaches at least so far beyond it on both sides
};

// Nothing at or below its object is seen or touched. Whether that is active stays the business of the code.
class Unseen final : public Surrounding {
    void Change(Surroundings& s) const override;
};
