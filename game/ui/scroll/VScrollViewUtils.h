#pragma once
#include "engine/ui/ScrollRect.h"

namespace common::ui {
// Moves the content of a plain scroll view. Its positions count from the pivot of the content's parent.
class VScrollViewUtils : public Component {
public:
    NODE(ScrollRect, Scroll);
    Ref<Rect> Content() const { return Scroll ? Scroll->content : nullptr; }

    // From the beginning of the content, this point of it comes to the edge of the view.
    void ScrollTo(Vector3 targetContentPosition);
    virtual void SetContentPosition(Vector3 position);
};
}  // namespace common::ui
