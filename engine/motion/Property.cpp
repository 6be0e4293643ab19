#include "engine/motion/Property.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {
// A picture or a text fades by itself, anything else with all that is below it: so does the background of a layout,
// unless somebody named just that picture.
static Numbers alphaOf(SceneObject& o, Object* given) {
    auto group = dynamic_cast<CanvasGroup*>(given);
    Ref<Renderer> seen = group ? nullptr : o.Get<Renderer>();
    bool isBackground = !dynamic_cast<Renderer*>(given) && o.Get<LayoutGroup>() && o.ChildCount() > 0;
    if (seen && !isBackground) return {&seen->color.a, 1, seen};
    if (!group) group = o.GetOrAdd<CanvasGroup>().get();
    return {&group->alpha, 1, Ref<CanvasGroup>(group)};
}

Numbers numbersOf(SceneObject& o, Property p, Object* given) {
    Ref<SceneObject> self = &o;
    switch (p) {
        case Property::position: return {&o.position.x, 3, self};
        case Property::rotation: return {&o.rotation.x, 3, self};
        case Property::scale: return {&o.scale.x, 3, self};
        case Property::alpha: return alphaOf(o, given);
        case Property::color:
            if (auto seen = o.Get<Renderer>()) return {&seen->color.r, 4, seen};
            return {};
        case Property::fill:
            if (auto image = o.Get<Image>()) return {&image->fill, 1, image};
            return {};
        default: return {};
    }
}
}  // namespace engine
