/*
 * Shrinks one axis of an image's scale until the picture shows in its own proportions.
 */
#include "game/ui/widgets/KeepShape.h"

#include "engine/view/Pictures.h"

void KeepShape(const Ref<Image>& image) {
    Vector3& scale = image->object->scale;
    if (scale.x != scale.y) scale = {1, 1, 1};  // of the picture before
    const Vector2 room = image->Rectangle().Size(), own = image->PreferredSize();
    if (!Pictures::HasOwnSize(image->Shown()) || room.x <= 0 || room.y <= 0) return;
    // A picture of 200 by 100 in a square room gives 2: x stays at 1 and y becomes 0.5.
    const float stretch = own.x / own.y / (room.x / room.y);
    scale = {std::min(1.0f, stretch), std::min(1.0f, 1 / stretch), 1};
}
