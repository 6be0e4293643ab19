#include "engine/view/MeshRenderer.h"

#include "engine/scene/Template.h"
#include "engine/view/Strokes.h"

TYPE_NAME(MeshRenderer, "MeshRenderer");

void MeshRenderer::Keep() {
    isKept_ = true;
    keptPixelsPerUnit_ = 0;
}

void MeshRenderer::Draw(Pen& pen) {
    const float scale = pen.at.x.x;
    const bool isUpright = pen.at.x.y == 0 && pen.at.y.x == 0 && pen.at.y.y == scale;
    const bool mayCopy = isKept_ && !corners.empty() && pen.Zoom() == 1 && Sharpness(pen) == scale && isUpright;
    if (mayCopy && keptPixelsPerUnit_ != scale) OrderKept(scale);
    if (const Painted* kept = mayCopy && kept_ ? kept_->Result() : nullptr)
        kept->Draw(pen, keptArea_);
    else
        pen.Mesh(texture.get(), corners, triangles);
}

void MeshRenderer::OrderKept(float pixelsPerUnit) {
    constexpr float mostPixels = 8 << 20;
    Vector2 min = corners[0].at, max = min;
    for (const Vertex& corner : corners) {
        min = {std::min(min.x, corner.at.x), std::min(min.y, corner.at.y)};
        max = {std::max(max.x, corner.at.x), std::max(max.y, corner.at.y)};
    }
    const Vector2 pixels{std::ceil((max.x - min.x) * pixelsPerUnit), std::ceil((max.y - min.y) * pixelsPerUnit)};
    keptPixelsPerUnit_ = pixelsPerUnit;
    keptArea_ = Box::Between(min, min + pixels * (1 / pixelsPerUnit));
    kept_ = nullptr;
    if (pixels.x * pixels.y < 1 || pixels.x * pixels.y > mostPixels) return;

    auto paint = [pixels, area = keptArea_, texture = texture, corners = corners, triangles = triangles]() -> Painted {
        const auto picture = Shared<Texture>::Make(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
        Strokes strokes;
        Pen(strokes, area, pixels).Mesh(texture.get(), corners, triangles);
        strokes.Paint(*picture);
        return {picture, pixels, {}, Painted::SolidPartOf(*picture)};
    };
    kept_ = Painting<Painted>::Order(Painters::OfPictures, paint);
}
