#include "engine/view/Camera.h"

#include "engine/scene/Template.h"

TYPE_NAME(Camera, "Camera");

Box Camera::View() const {
    float width = target ? size * static_cast<float>(target->width) / static_cast<float>(target->height) : size;
    Vector2 at = object->WorldPosition();
    return {at.x - width, at.y - size, 2 * width, 2 * size};
}
