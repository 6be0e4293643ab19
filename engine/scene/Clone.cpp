#include "engine/scene/Engine.h"
#include "engine/scene/Template.h"
#include "engine/ui/Rect.h"

namespace engine {
using Twins = std::vector<std::pair<const SceneObject*, SceneObject*>>;

void Engine::copyNode(const SceneObject* from, SceneObject* to) {
    to->layer = from->layer;
    to->position = from->position;
    to->rotation = from->rotation;
    to->scale = from->scale;
    to->written = from->written;
    to->ownerDistance = from->ownerDistance;
    to->active_ = from->active_;
}

static void twin(const SceneObject* from, SceneObject* to, Twins& twins) {
    Engine::copyNode(from, to);
    twins.push_back({from, to});
    for (SceneObject* c : Engine::children(from)) twin(c, SceneObject::Make(c->name, to).get(), twins);
}

static void copyFields(const Marks& marks, char* to, const char* from, const Twins& twins) {
    for (auto& f : marks.fields) {
        const Kind& k = *f.kind;
        void* at = to + f.offset;
        if (from) k.copy(at, from + f.offset);
        auto one = [&](void* e) {
            if (k.what == Kind::Group) return copyFields(k.inner(), static_cast<char*>(e), nullptr, twins);
            SceneObject* old = k.node(e);  // what lies inside the cloned tree becomes its twin, the rest stays
            for (auto& t : twins)
                if (t.first == old) return k.put(e, *t.second);
        };
        if (k.what != Kind::Value && !k.many) one(at);
        for (size_t i = 0; k.many && i < k.count(at); ++i) one(k.at(at, i, false));
    }
}
}  // namespace engine

using engine::Engine;

Ref<SceneObject> Clone(const Ref<SceneObject>& from, const Ref<SceneObject>& parent) {
    Ref<SceneObject> o = SceneObject::Make(from->name);
    bool active = from->ActiveItself();
    o->SetActive(false);
    o->SetParent(parent ? parent : from->Parent());
    engine::Twins twins;
    engine::twin(from.get(), o.get(), twins);
    o->SetActive(false);
    for (auto& [old, copy] : twins)
        for (Component* c : old->Components()) Engine::attach(copy, c->Type().make());
    for (auto& [old, copy] : twins)
        for (size_t i = 0; i < old->Components().size(); ++i) {
            Component *a = old->Components()[i], *b = copy->Components()[i];
            engine::copyFields(a->Type().marks, static_cast<char*>(Engine::self(b)),
                               static_cast<char*>(Engine::self(a)), twins);
            b->SetEnabled(a->IsEnabled());
        }
    if (Rect* rect = engine::rectOf(*o); rect && o->Parent() != from->Parent()) rect->place = {};
    o->SetActive(active);
    return o;
}
