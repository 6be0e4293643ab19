// What is seen through windows.
#pragma once
#include "engine/view/paint/Sheet.h"

namespace paint {
enum class WindowView { Hills, Lake, Night };

// u and v are parts of the glass, from its upper left corner; aspect is its width by its height.
Color ViewThrough(WindowView view, float u, float v, float aspect);
}  // namespace paint
