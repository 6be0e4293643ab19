// The tree of things on screen and behind it.
#pragma once
#include "engine/core/Matrix.h"
#include "engine/scene/Component.h"

namespace engine {
class Arrivals;
struct TemplateNode;
}  // namespace engine

class SceneObject : public Object {
public:
    // Without a parent it stands at the top of the scene.
    static Ref<SceneObject> Make(std::string name, Ref<SceneObject> parent = nullptr);

    std::string name;
    int layer = 0;
    Vector3 position;  // against the parent; of an object with a Rect, from its anchors
    Vector3 rotation;  // degrees
    Vector3 scale{1, 1, 1};
    const int id;  // no two objects of a run share one

    Ref<SceneObject> Parent() const;  // none at the top
    List<Ref<SceneObject>> Children() const;
    int ChildCount() const { return static_cast<int>(children_.size()); }
    Ref<SceneObject> Child(int index) const;
    void SetParent(Ref<SceneObject> parent, int index = -1);  // -1: last
    int SiblingIndex() const;
    void SetSiblingIndex(int index) { SetParent(Parent(), index); }
    bool IsBelow(const Ref<SceneObject>& other) const;

    // The world: 1 unit is 1 pixel of the canvas, y goes up, (0, 0) is the middle of the screen.
    Matrix Local() const { return Matrix::Of(position, rotation, scale); }
    Matrix World() const;  // brings points of this object into the world, its Inverse back
    Vector3 WorldPosition() const { return World().origin; }
    Vector3 WorldScale() const { return World().Scale(); }
    void SetWorld(const Matrix& place);  // whatever its parent does to it
    void SetWorldPosition(const Vector3& p);
    void SetWorldRotation(const Vector3& degrees) { SetWorld(Matrix::Of(WorldPosition(), degrees, WorldScale())); }
    void MoveBelow(const Ref<SceneObject>& parent);  // SetParent that leaves it where it stands in the world

    bool ActiveItself() const { return active_; }  // its own switch
    bool Active() const { return shown_; }         // its own and those of all above it
    void SetActive(bool on);
    void SurviveScenes();  // moves it to the top and keeps it there when the scene changes

    // Components: by class, base class or interface.
    template <class T> Ref<T> Add();
    template <class T> Ref<T> Get() const {
        for (Component* c : components_)
            if (T* t = c->As<T>()) return t;
        return nullptr;
    }
    template <class T> Ref<T> GetOrAdd() {
        Ref<T> t = Get<T>();
        return t ? t : Add<T>();
    }
    template <class T> List<Ref<T>> GetAll() const {
        List<Ref<T>> all;
        for (Component* c : components_)
            if (T* t = c->As<T>()) all.push_back(t);
        return all;
    }
    template <class T> List<Ref<T>> GetBelow(bool withInactive = false) const {  // its own first, then in tree order
        List<Ref<T>> all;
        collect(all, withInactive);
        return all;
    }
    template <class T> Ref<T> GetAbove() const {  // on itself or the nearest above
        for (const SceneObject* o = this; o; o = o->parent_)
            if (Ref<T> t = o->Get<T>()) return t;
        return nullptr;
    }
    const std::vector<Component*>& Components() const { return components_; }

    Ref<SceneObject> Find(std::string_view path) const;       // "panel/title", from child to child
    Ref<SceneObject> FindBelow(std::string_view name) const;  // the nearest of that name, breadth first
    template <class T> Ref<T> FindBelow(std::string_view name) const {
        Ref<SceneObject> o = FindBelow(name);
        return o ? o->Get<T>() : nullptr;
    }

    // Runs a CLICK or CALLED method by its name, on the first component that has it. False when none has.
    bool Call(std::string_view method, const std::string& text = {});
    bool CallUp(std::string_view method, const std::string& text = {});  // here, else on the nearest object above

    std::string Print(int depth = 0) const;  // the tree as text

    const engine::TemplateNode* written = nullptr;  // what a template says of it; none when code made it
    int ownerDistance = 0;  // levels up to the nearest object with a mark that has taken it; 0: none has

private:
    friend class engine::Arrivals;
    friend struct engine::Engine;
    explicit SceneObject(std::string name);
    Component* attach(Component* c);
    void rescue();  // a hook took it out of a tree that is being destroyed
    template <class T> void collect(List<Ref<T>>& all, bool withInactive) const {
        if (!active_ && !withInactive) return;
        for (Component* c : components_)
            if (T* t = c->As<T>()) all.push_back(t);
        for (const SceneObject* o : children_) o->collect(all, withInactive);
    }
    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;
    std::vector<Component*> components_;
    bool active_ = true, shown_ = false, survives_ = false, dying_ = false;
    bool suspended_ = false;     // not active, but only for a while
    mutable bool seen_ = false;  // since it was shown: see Arrivals
};

// Gone at once, with everything below it; freed at the end of the frame.
void Destroy(SceneObject* o);
void Destroy(Component* c);  // only this component
template <class T> void Destroy(const Ref<T>& r) { Destroy(r.get()); }

namespace engine {
template <class T> ComponentType& typeOf() {
    auto makeOne = []() -> Component* {
        T* one;
        make(typeOf<T>().marks, one);
        one->Component::self_ = one;
        one->Component::type_ = &typeOf<T>();
        return one;
    };
    static ComponentType type{{}, typeName(typeText<T>()), makeOne, sizeof(T), {}};
    return type;
}
template <class T> T* componentOn(SceneObject& node) { return node.GetOrAdd<T>().get(); }
}  // namespace engine

template <class T> Ref<T> SceneObject::Add() { return static_cast<T*>(attach(engine::typeOf<T>().make())); }
