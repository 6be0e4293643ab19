// NOT THERE YET: pictures
#include "engine/view/SpriteRenderer.h"

Box SpriteRenderer::Area() const {
    Vector2 s = size * (1 / pixelsPerUnit);
    return {-s.x * pivot.x, -s.y * pivot.y, s.x, s.y};
}
void SpriteRenderer::Draw(Pen&) {}
