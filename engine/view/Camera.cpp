#include "engine/view/Camera.h"

#include "engine/scene/Template.h"

TYPE_NAME(Camera, "Camera");

Box Camera::View() const {
    float halfWidth = target ? size * static_cast<float>(target->width) / static_cast<float>(target->height) : size;
    Vector2 at = object->WorldPosition();
    return {at.x - halfWidth, at.y - size, 2 * halfWidth, 2 * size};
}
