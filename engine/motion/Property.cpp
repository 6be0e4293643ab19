#include "engine/motion/Property.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace engine {
static Numbers colorOf(SceneObject& o) {
    if (auto image = o.Get<Image>()) return {&image->color.r, 4, image};
    if (auto text = o.Get<Text>()) return {&text->color.r, 4, text};
    return {};
}

Numbers numbersOf(SceneObject& o, Property p) {
    Ref<SceneObject> self = &o;
    switch (p) {
        case Property::position: return {&o.position.x, 3, self};
        case Property::rotation: return {&o.rotation.x, 3, self};
        case Property::scale: return {&o.scale.x, 3, self};
        case Property::color: return colorOf(o);
        case Property::alpha: {
            Numbers color = colorOf(o);
            return color.first ? Numbers{color.first + 3, 1, color.owner} : color;
        }
        case Property::fill:
            if (auto image = o.Get<Image>()) return {&image->fill, 1, image};
            return {};
        default: return {};
    }
}
}  // namespace engine
