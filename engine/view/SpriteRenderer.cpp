#include "engine/view/SpriteRenderer.h"

#include "engine/scene/Template.h"
#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"

TYPE_NAME(SpriteRenderer, "SpriteRenderer");

Box SpriteRenderer::Area() const {
    Vector2 s = (size == Vector2() ? Pictures::SizeOf(sprite) : size) * (1 / pixelsPerUnit);
    return {-s.x * pivot.x, -s.y * pivot.y, s.x, s.y};
}

void SpriteRenderer::Draw(Pen& pen) {
    if (sprite.empty() || pen.tint.a <= 0) return;  // an effect that has faded wants no picture of its last size
    if (flipX || flipY) pen.at = pen.at * Matrix::Of({}, {}, {flipX ? -1.f : 1.f, flipY ? -1.f : 1.f, 1});
    picture_.Draw(pen, sprite, Area(), Sharpness(pen));
}
