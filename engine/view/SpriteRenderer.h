#pragma once
#include "engine/view/Renderer.h"
#include "engine/view/ShownPicture.h"

// A picture in the world: pieces of the board, furniture, tokens that fly.
class SpriteRenderer : public Renderer {
public:
    PROP(std::string, sprite);
    PROP(Vector2, size);             // 0: as large as the picture itself
    PROP(float, pixelsPerUnit) = 1;  // divides that size
    PROP(Vector2, pivot) = { .5f, .5f };
    PROP(bool, flipX) = false;
    PROP(bool, flipY) = false;
    Box Area() const;  // in the object's own space
    Box WorldArea() const { return object->World().Around(Area()); }

private:
    void Draw(Pen& pen) override;
    ShownPicture picture_;
};
