#include "engine/motion/Property.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace engine {
static Numbers colorOf(SceneObject& o) {
    auto seen = o.Get<Renderer>();
    return seen ? Numbers{&seen->color.r, 4, seen} : Numbers();
}

Numbers numbersOf(SceneObject& o, Property p) {
    Ref<SceneObject> self = &o;
    switch (p) {
        case Property::position: return {&o.position.x, 3, self};
        case Property::rotation: return {&o.rotation.x, 3, self};
        case Property::scale: return {&o.scale.x, 3, self};
        case Property::color: return colorOf(o);
        case Property::alpha: {
            if (auto group = o.Get<CanvasGroup>()) return {&group->alpha, 1, group};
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
