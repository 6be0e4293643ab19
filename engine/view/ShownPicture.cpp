#include "engine/view/ShownPicture.h"

#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"

void ShownPicture::Draw(Pen& pen, const std::string& name, const Box& area, float sharpness, float fill) {
    if (pen.isNew || name.empty()) last_.clear();
    if (name.empty() || !pen.IsNear(area)) return;
    const Vector2 pixels = area.Size() * (sharpness * pen.Zoom());
    const Painted& picture = Pictures::Get(name, pixels);
    if (picture.texture) {
        last_ = name;
        return picture.Draw(pen, area, fill);
    }
    pen.isWhole = false;
    if (!last_.empty()) Pictures::AsItWas(last_, pixels).Draw(pen, area, fill);
}
