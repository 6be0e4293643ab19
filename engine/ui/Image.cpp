#include "engine/ui/Image.h"

#include "engine/scene/Template.h"
#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"

TYPE_NAME(Image, "Image");

Vector2 Image::PreferredSize(float) const { return texture ? texture->Size() : Pictures::SizeOf(Shown()); }

void Image::SetNativeSize() {
    if (texture || Pictures::IsAdded(Shown())) Rectangle().SetSize(PreferredSize());
}

bool Image::Hit(Vector2 point) const {
    if (hitAlpha <= 0 || (!texture && Shown().empty())) return true;
    Box area = Rectangle().Area();
    Vector2 part{(point.x - area.x) / area.w, (point.y - area.y) / area.h};
    return (texture ? texture->ColorAt(part).a : Pictures::Get(Shown(), area.Size()).AlphaAt(part)) >= hitAlpha;
}

void Image::Draw(Pen& pen) {
    Box area = Rectangle().Area();
    if (area.w <= 0 || area.h <= 0 || fill <= 0) return;
    Shared<Texture> plain = !texture && material ? material->Get<Shared<Texture>>("_MainTex") : texture;
    if (plain)
        pen.Draw(*plain, {area.x, area.y, area.w * fill, area.h}, {0, 0, fill, 1});
    else if (!Shown().empty())
        Pictures::Draw(pen, Shown(), area, Sharpness(pen), fill);
}
