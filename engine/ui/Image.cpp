#include "engine/ui/Image.h"

#include <numbers>

#include "engine/scene/Template.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"

TYPE_NAME(Image, "Image");

Vector2 Image::PreferredSize(float) const { return texture ? texture->Size() : Pictures::SizeOf(Shown()); }

void Image::SetNativeSize() {
    if (texture || Pictures::HasOwnSize(Shown())) Rectangle().SetSize(PreferredSize());
}

static bool isPinnedToScreen(const SceneObject& object) {
    const auto element = object.Get<LayoutElement>();
    return element && element->pin == LayoutPin::Screen;
}

// In whatever room it is given, a drawing keeps its shape, as painted pictures do. What lies behind a whole screen
// covers that, photos too: screens differ in their shapes.
static Box shapeOf(const std::string& picture, const Box& room, bool covers) {
    constexpr float unseen = 0.03f;
    const Vector2 own = Pictures::SizeOf(picture);
    const float across = room.w / own.x, up = room.h / own.y;
    if (std::fabs(across / up - 1) < unseen) return room;
    const Vector2 half = own * ((covers ? std::max(across, up) : std::min(across, up)) / 2);
    return Box::Between(room.Center() - half, room.Center() + half);
}

static Shared<Texture> plainTextureOf(const Image& image) {  // shown in place of any picture
    return !image.texture && image.material ? image.material->Get<Shared<Texture>>("_MainTex") : image.texture;
}

static Box drawnAreaOf(const Image& image, const Box& room) {  // of a picture
    if (!Pictures::HasOwnSize(image.Shown())) return room;
    const bool covers = isPinnedToScreen(*image.object);
    return covers || !Pictures::IsAdded(image.Shown()) ? shapeOf(image.Shown(), room, covers) : room;
}

bool Image::Hit(Vector2 point) const {
    const Box room = Rectangle().Area();
    const Shared<Texture> plain = plainTextureOf(*this);
    if (hitAlpha <= 0 || (!plain && Shown().empty())) return room.Contains(point);
    const Box area = plain ? room : drawnAreaOf(*this, room);
    const Vector2 part{(point.x - area.x) / area.w, (point.y - area.y) / area.h};
    if (plain) return plain->ColorAt(part).a >= hitAlpha;
    const Painted& seen = Pictures::AsItWas(Shown(), area.Size());  // sharp enough for what hangs over the area
    const Painted& picture = area.Contains(point) || !seen.texture ? Pictures::Get(Shown(), area.Size()) : seen;
    return picture.texture && picture.AlphaAt(part) >= hitAlpha;
}

// A fan to the border of the area. Along its two straight edges it fades out over one more pixel.
static void drawSector(Pen& pen, const Texture& texture, const Box& area, float part) {
    constexpr float turn = 2 * std::numbers::pi_v<float>;
    auto corner = [&](Vector2 at, float alpha) {
        return Vertex{at, {(at.x - area.x) / area.w, (at.y - area.y) / area.h}, Color().WithAlpha(alpha)};
    };
    auto onBorder = [&](float share) {
        const Vector2 way{std::sin(share * turn), std::cos(share * turn)};
        return area.At(Vector2{.5f, .5f} + way * (.5f / std::max(std::fabs(way.x), std::fabs(way.y))));
    };
    const Vector2 middle = area.Center();
    List<Vertex> corners{corner(middle, 1), corner(onBorder(0), 1)};
    for (float share : {0.125f, 0.375f, 0.625f, 0.875f})
        if (share < part) corners.push_back(corner(onBorder(share), 1));
    corners.push_back(corner(onBorder(part), 1));
    List<int> triangles;
    for (int i = 2; i < corners.Count(); ++i) triangles.insert(triangles.end(), {0, i - 1, i});

    const float pixel = 1.2f / std::max(0.01f, Vector2(pen.at.x).Length() * pen.Zoom());
    for (auto [end, side] : {std::pair{1, -1.f}, {corners.Count() - 1, 1.f}}) {
        const Vector2 way = corners[end].at - middle;
        const Vector2 outwards = Vector2{way.y, -way.x} * (side * pixel / way.Length());
        const int first = corners.Count();
        corners.push_back(corner(middle + outwards, 0));
        corners.push_back(corner(middle + way + outwards, 0));
        triangles.insert(triangles.end(), {0, end, first, end, first, first + 1});
    }
    pen.Mesh(&texture, corners, triangles);
}

void Image::Draw(Pen& pen) {
    const Box room = Rectangle().Area();
    if (room.w <= 0 || room.h <= 0 || fill <= 0) return;
    const Shared<Texture> plain = plainTextureOf(*this);
    const Box area = plain ? room : drawnAreaOf(*this, room);
    if (radial && fill < 1) {
        if (plain) return drawSector(pen, *plain, area, fill);
        if (Shown().empty()) return;
        const Painted& picture = Pictures::Get(Shown(), area.Size());
        const Box whole = Box::Between(area.Min() - picture.overhang, area.Max() + picture.overhang);
        if (picture.texture) return drawSector(pen, *picture.texture, whole, fill);
        pen.isWhole = false;
        return;
    }
    if (plain)
        pen.Draw(*plain, {area.x, area.y, area.w * fill, area.h}, {0, 0, fill, 1});
    else
        picture_.Draw(pen, Shown(), area, Sharpness(pen), fill);
}
