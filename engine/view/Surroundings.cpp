#include "engine/view/Surroundings.h"

#include <unordered_map>

#include "engine/ui/Graphic.h"
#include "engine/view/SeenBelow.h"

namespace engine {
namespace {
enum What : char { Other, World, Interface, Around };

What whatIs(Component* c) {  // asked for every node in every frame
    static std::unordered_map<const ComponentType*, What> known;
    auto [i, isNew] = known.try_emplace(&c->Type(), Other);
    if (isNew) {
        if (dynamic_cast<Graphic*>(c))
            i->second = Interface;
        else if (dynamic_cast<Renderer*>(c))
            i->second = World;
        else if (dynamic_cast<Surrounding*>(c))
            i->second = Around;
    }
    return i->second;
}

void enter(const SceneObject& o, Surroundings& s) {
    s.world.origin = s.world * anchor(o);
    s.world = s.world * o.Local();
    for (Component* c : o.Components())
        if (c->IsEnabled() && whatIs(c) == Around) static_cast<Surrounding*>(c)->Change(s);
}

void collect(const SceneObject& o, Surroundings s, List<Seen>& all) {
    enter(o, s);
    for (Component* c : o.Components()) {
        What what = c->Running() ? whatIs(c) : Other;
        if (what != World && what != Interface) continue;
        auto* r = static_cast<Renderer*>(c);
        bool own = what == World;
        all.push_back({r, s, own ? r->sortingLayer : s.layer, own ? r->order : s.order});
    }
    for (int i = 0; i < o.ChildCount(); ++i)
        if (auto child = o.Child(i); child->ActiveItself()) collect(*child, s, all);
}
}  // namespace

static List<Seen> fromBackToFront(List<Seen> all) {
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
    if (Ref<SceneObject> parent = o.Parent()) place.world = surroundingsOf(*parent).world;
    List<Seen> all;
    if (o.Active()) collect(o, place, all);
    return fromBackToFront(std::move(all));
}

Surroundings surroundingsOf(const SceneObject& o) {
    Ref<SceneObject> parent = o.Parent();
    Surroundings s = parent ? surroundingsOf(*parent) : Surroundings();
    enter(o, s);
    return s;
}
}  // namespace engine
