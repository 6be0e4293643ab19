/*
 * Copies a tree of scene objects in passes over a list that pairs each original with its copy.
 * First come the nodes with their plain state, then fresh components, then the marked fields,
 * whose references are led from the original's nodes to their twins. The copy stays switched off
 * until all of this is done.
 */
#include "engine/scene/Engine.h"
#include "engine/scene/Template.h"
#include "engine/ui/Rect.h"

namespace engine {
using Twins = std::vector<std::pair<const SceneObject*, SceneObject*>>;  // each original with its copy

// Name, parent and components are left to the caller. Setting active_ directly bypasses SetActive.
void Engine::copyNode(const SceneObject* from, SceneObject* to) {
    to->layer = from->layer;
    to->position = from->position;
    to->rotation = from->rotation;
    to->scale = from->scale;
    to->written = from->written;
    to->ownerDistance = from->ownerDistance;
    to->active_ = from->active_;
}

// One set of offsets serves both sides, so both must be of the same type. Members that are not
// marked keep what make() gave them.
void Engine::copyMarks(const Component& from, Component& to) {
    const auto* source = static_cast<const char*>(self(&from));
    auto* target = static_cast<char*>(self(&to));
    for (const MarkedField& field : from.Type().marks.fields)
        field.kind->copy(target + field.offset, source + field.offset);
}

static void copyTree(const SceneObject* from, SceneObject* to, Twins& twins) {
    Engine::copyNode(from, to);
    twins.push_back({from, to});
    for (SceneObject* child : Engine::children(from)) copyTree(child, SceneObject::Make(child->name, to).get(), twins);
}

// Marks of the copy still name the original's nodes: those inside the copied tree become their twins, others stay.
static void leadToTwins(const Marks& marks, char* base, const Twins& twins) {
    for (const MarkedField& field : marks.fields) {
        const Kind& kind = *field.kind;
        if (kind.what == Kind::Value) continue;
        auto lead = [&](void* member) {
            // A group lies inside the member itself, so its marks are led over in place.
            if (kind.what == Kind::Group) return leadToTwins(kind.inner(), static_cast<char*>(member), twins);
            const SceneObject* named = kind.node(member);
            // A mark that names a node outside the tree finds no pair, and the copy shares that
            // node with the original.
            for (const auto& [original, copy] : twins)
                if (original == named) return kind.put(member, *copy);
        };
        void* at = base + field.offset;
        if (!kind.many) lead(at);
        for (size_t i = 0; kind.many && i < kind.count(at); ++i) lead(kind.at(at, i, false));
    }
}
}  // namespace engine

using engine::Engine;

Ref<SceneObject> Clone(const Ref<SceneObject>& from, const Ref<SceneObject>& parent) {
    const Ref<SceneObject> clone = SceneObject::Make(from->name);
    const bool isActive = from->ActiveItself();
    clone->SetActive(false);  // nothing wakes before all of it is there
    clone->SetParent(parent ? parent : from->Parent());
    engine::Twins twins;
    engine::copyTree(from.get(), clone.get(), twins);
    clone->SetActive(false);  // the original's own switch was copied too
    // Components are attached in the original's order, since the next loop pairs them by index.
    // All are there before the first mark is led over, as a mark may name any node of the tree.
    for (const auto& [original, copy] : twins)
        for (Component* component : original->Components()) Engine::attach(copy, component->Type().make());
    for (const auto& [original, copy] : twins)
        for (size_t i = 0; i < original->Components().size(); ++i) {
            const Component& source = *original->Components()[i];
            Component& target = *copy->Components()[i];
            Engine::copyMarks(source, target);
            engine::leadToTwins(target.Type().marks, static_cast<char*>(Engine::self(&target)), twins);
            target.SetEnabled(source.IsEnabled());
        }
    // The layout around the original has given it its place, and says nothing about another parent.
    if (Rect* rect = engine::rectOf(*clone); rect && clone->Parent() != from->Parent()) rect->place = {};
    // Only the root needs its switch restored; the nodes below got theirs from copyNode.
    clone->SetActive(isActive);
    return clone;
}
