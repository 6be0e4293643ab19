/*
 * Pins the object's corners to its parent's each frame, moved by the safe area's distance from the
 * screen's corners, which fits a parent that covers the screen.
 */
#include "engine/ui/SafeArea.h"

#include "engine/scene/Template.h"
#include "engine/ui/Rect.h"
#include "engine/view/Screen.h"

TYPE_NAME(SafeArea, "SafeArea");

void SafeArea::LateFrame() {
    Ref<Rect> rect = object->GetOrAdd<Rect>();
    rect->SetAnchors({0, 0}, {1, 1});
    rect->SetOffsets(Screen::safeArea.Min() - Screen::world.Min(), Screen::safeArea.Max() - Screen::world.Max());
}
