#pragma once
#include "engine/ui/ScrollRect.h"

namespace common::ui {
// Moves the content of a plain scroll view. Its positions count from the pivot of the content's parent.
class VScrollViewUtils : public Component {
public:
    NODE(ScrollRect, Scroll);
    Ref<Rect> Content() const { return Scroll ? Scroll->content : nullptr; }

    // Brings this point of the content to the edge of the view, while the content stands at its beginning; called again
    // it scrolls as far once more.
    void ScrollTo(Vector3 targetContentPosition);
    virtual void SetContentPosition(Vector3 position);
};
}  // namespace common::ui
