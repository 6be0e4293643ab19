#pragma once
#include "engine/ui/ListView.h"

// What a VScrollRectLoop works with.
struct VParams {
    NODE(ListView, scrollRect);  // with its viewport and its content
    NODE(Rect, template_);       // of the rows
    PROP(int, NumberOfItems) = 0;
};
