#pragma once
#include "engine/ui/ScrollRect.h"

// Fades the edges of a vertical scroll view beyond which there is more to see. No screen has one yet.
class VScrollRectFadeController : public Component {
public:
    NODE(ScrollRect, Scroller);
    NODE(SceneObject, FadeTop, FadeBottom);

private:
    void Frame() override;
};
