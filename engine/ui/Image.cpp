// NOT THERE YET: pictures
#include "engine/ui/Image.h"

#include "engine/scene/Template.h"
#include "engine/view/Pen.h"

TYPE_NAME(Image, "Image");

Vector2 Image::PreferredSize() const { return texture ? texture->Size() : Vector2{100, 100}; }
void Image::SetNativeSize() { Frame().SetSize(PreferredSize()); }
bool Image::Hit(Vector2) const { return true; }
void Image::Draw(Pen& pen) {
    if (texture) pen.Draw(*texture, Frame().Area());
}
