#include "engine/ui/Canvas.h"

#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/view/Screen.h"

TYPE_NAME(Canvas, "Canvas");

static bool passes(const SceneObject* o, Vector2 screenPoint) {
    for (; o; o = o->Parent().get())
        for (Component* c : o->Components()) {
            auto* filter = c->Running() ? c->As<RaycastFilter>() : nullptr;
            if (filter && !filter->IsRaycastLocationValid(screenPoint)) return false;
        }
    return true;
}

// An image that is touched by its outline is hit also where that hangs over its rectangle, as curtains do.
static bool isHit(Graphic& graphic, Vector2 inside) {
    const auto* image = graphic.As<Image>();
    const bool hasOutline = image && image->hitAlpha > 0;
    return (hasOutline || graphic.Rectangle().Area().Contains(inside)) && graphic.Hit(inside);
}

// The front first, and no more than are wanted: some have to paint their picture to know its outline.
static List<Ref<Graphic>> hitBy(Vector2 screenPoint, const List<engine::Seen>& all, size_t atMost) {
    Vector2 at = Screen::ToWorld(screenPoint);
    List<Ref<Graphic>> hits;
    for (size_t i = all.size(); i-- > 0 && hits.size() < atMost;) {
        auto* g = all[i].renderer->As<Graphic>();
        if (!g || !g->raycastTarget || !all[i].in.touchable || !all[i].in.clip.Contains(at)) continue;
        const Box covered = all[i].in.world.Around(g->Rectangle().Area());
        if (covered.w == 0 || covered.h == 0) continue;  // scaled to nothing, every point would map to its middle
        Vector2 inside = all[i].in.world.Inverse() * Vector3(at);
        if (isHit(*g, inside) && passes(g->object.get(), screenPoint)) hits.push_back(g);
    }
    return hits;
}

List<Ref<Graphic>> Canvas::AllAt(Vector2 screenPoint) { return hitBy(screenPoint, engine::everythingSeen(), SIZE_MAX); }

Ref<Graphic> Canvas::Front(Vector2 screenPoint, const List<engine::Seen>& seen) {
    const List<Ref<Graphic>> hits = hitBy(screenPoint, seen, 1);
    return hits.empty() ? nullptr : hits[0];
}
