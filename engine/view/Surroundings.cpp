/*
 * Walks the tree of objects and gathers the renderers to draw, each with what it inherits from
 * above. The surroundings are passed down by value, so what one child changes does not reach its
 * siblings. The list is then sorted by layer and order, with the order of the tree deciding
 * between equals.
 */
#include "engine/view/Surroundings.h"

#include "engine/ui/Graphic.h"
#include "engine/view/Arrivals.h"
#include "engine/view/SeenBelow.h"

namespace engine {
namespace {
void enter(const SceneObject& o, Surroundings& s) {
    // The anchor is placed with the parent's matrix, so this must come before the object's own
    // transform is multiplied in.
    s.world.origin = s.world * anchor(o);
    s.world = s.world * o.Local();
    for (Component* c : o.Components())
        if (auto* surrounding = c->As<Surrounding>(); surrounding && c->IsEnabled()) surrounding->Change(s);
}

void collect(const SceneObject& o, Surroundings s, List<Seen>& all, const SceneObject* arrival = nullptr) {
    enter(o, s);
    // The topmost object not seen before is handed down, so all below it arrive together with it.
    if (!arrival && !Arrivals::WasSeen(o)) arrival = &o;
    for (Component* c : o.Components()) {
        auto* r = c->Running() ? c->As<Renderer>() : nullptr;
        if (!r) continue;
        const bool own = !c->As<Graphic>();
        all.push_back({r, s, own ? r->sortingLayer : s.layer, own ? r->order : s.order, arrival});
    }
    // Only the child's own switch is asked, since the callers have checked that the object they
    // start from is active.
    for (int i = 0; i < o.ChildCount(); ++i)
        if (auto child = o.Child(i); child->ActiveItself()) collect(*child, s, all, arrival);
}
}  // namespace

static List<Seen> fromBackToFront(List<Seen> all) {
    // The sort must be stable: among equals a parent stays behind its children, and an earlier
    // child behind a later one.
    std::stable_sort(all.begin(), all.end(), [](const Seen& a, const Seen& b) {
        return a.layer != b.layer ? a.layer < b.layer : a.order < b.order;
    });
    return all;
}

List<Seen> everythingSeen() {
    List<Seen> all;
    for (const Ref<SceneObject>& o : ::World::Top())
        if (o->Active()) collect(*o, {}, all);
    return fromBackToFront(std::move(all));
}

List<Seen> seenBelow(const SceneObject& o) {
    Surroundings place;
    // Only the place is taken from above; alpha, clip, layer and the rest start at their defaults,
    // as if the object stood alone.
    if (Ref<SceneObject> parent = o.Parent()) place.world = surroundingsOf(*parent).world;
    List<Seen> all;
    if (o.Active()) collect(o, place, all);
    return fromBackToFront(std::move(all));
}

Surroundings surroundingsOf(const SceneObject& o) {
    Ref<SceneObject> parent = o.Parent();
    // The recursion climbs to the root first, so changes are applied from the top down, as in
    // collect.
    Surroundings s = parent ? surroundingsOf(*parent) : Surroundings();
    enter(o, s);
    return s;
}
}  // namespace engine
