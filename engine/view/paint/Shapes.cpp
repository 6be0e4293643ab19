#include "engine/view/paint/Shapes.h"

#include <functional>
#include <numbers>

#include "engine/core/Error.h"
#include "engine/data/Json.h"

namespace paint {
float NumberIn(const Json& picture, const char* key, float otherwise) {
    return static_cast<float>(NumberOf(picture, key, otherwise));
}
Color ColorIn(const Json& picture, const char* key) { return ColorOf(TextOf(picture, key, "#FFFFFF")); }

namespace {
struct Outline {
    Box around;
    std::function<float(float x, float y)> away;
};

std::vector<Vector2> PointsOf(const Json& numbers) {
    std::vector<Vector2> points;
    for (size_t i = 0; i + 1 < numbers.size(); i += 2) points.push_back({numbers[i], numbers[i + 1]});
    return points;
}

std::vector<Vector2> StarOf(const Json& star) {
    const Vector2 middle{star.at(0), star.at(1)};
    const int corners = 2 * star.at(4).get<int>();
    std::vector<Vector2> points;
    for (int i = 0; i < corners; ++i) {
        const float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(corners);
        points.push_back(middle + Vector2{std::sin(turn), -std::cos(turn)} * star.at(i % 2 ? 3 : 2).get<float>());
    }
    return points;
}

Outline OutlineOf(const Json& shape) {
    const float round = NumberIn(shape, "round");
    auto boxOf = [&](const char* key) {
        return Box{shape[key].at(0), shape[key].at(1), shape[key].at(2), shape[key].at(3)};
    };
    if (shape.contains("box"))
        return {boxOf("box"), [=, box = boxOf("box")](float x, float y) { return FromRoundBox(x, y, box, round); }};
    if (shape.contains("oval"))
        return {boxOf("oval"), [box = boxOf("oval")](float x, float y) { return FromEllipse(x, y, box); }};
    if (shape.contains("line")) {
        const std::vector<Vector2> points = PointsOf(shape["line"]);
        return {Sheet::Around(points).Grown(round), [=](float x, float y) {
                    float nearest = 1e6;
                    for (size_t i = 1; i < points.size(); ++i)
                        nearest = std::min(nearest, FromLine(x, y, points[i - 1], points[i]));
                    return nearest - round;
                }};
    }
    if (!shape.contains("star") && !shape.contains("polygon")) throw Error("nobody can draw " + PrintJson(shape));
    const std::vector<Vector2> corners = shape.contains("star") ? StarOf(shape["star"]) : PointsOf(shape["polygon"]);
    return {Sheet::Around(corners).Grown(round), [=](float x, float y) { return FromPolygon(x, y, corners) - round; }};
}

void DrawShape(Sheet& onto, const Json& shape) {
    Outline outline = OutlineOf(shape);
    if (const float half = NumberIn(shape, "hollow") / 2; half > 0)
        outline.away = [half, solid = outline.away](float x, float y) { return std::fabs(solid(x, y) + half) - half; };
    const Json& fill = ChildOf(shape, "fill");
    const Color top = fill.is_array() ? ColorOf(fill.at(0).get<std::string>()) : ColorIn(shape, "fill");
    const Color bottom = fill.is_array() ? ColorOf(fill.at(1).get<std::string>()) : top, edge = ColorIn(shape, "edge");
    const float thick = shape.contains("edge") ? NumberIn(shape, "thick", 5) : 0, bevel = NumberIn(shape, "bevel");
    auto paint = [&](float x, float y, float away) {
        Color color = Mix(top, bottom, Clamp01((y - outline.around.y) / outline.around.h));
        if (bevel > 0 && away > -bevel - thick) {
            const float facesUp = (outline.away(x, y - 1) - outline.away(x, y + 1)) / 2;
            const float light = facesUp * Ease(-bevel - thick, -thick, away);
            color = light > 0 ? Lighter(color, 0.55f * light) : Darker(color, -0.35f * light);
        }
        return thick > 0 ? Mix(color, edge, Clamp01(away + thick + 0.5f)) : color;
    };
    onto.Shape(outline.around, outline.away, paint, NumberIn(shape, "soft", 1));
}
}  // namespace

void DrawShapes(Sheet& onto, const Json& shapes) {
    for (const Json& shape : shapes) DrawShape(onto, shape);
}

Sheet Halo(const Sheet& of, float reach) {
    Sheet halo = of.Blurred(reach / 2);
    for (Color& pixel : halo.pixels) {
        const float alpha = Ease(0.01f, 0.2f, pixel.a);
        pixel = {alpha, alpha, alpha, alpha};
    }
    return halo;
}
}  // namespace paint
