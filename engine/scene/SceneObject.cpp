#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/Binder.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Suspend.h"
#include "engine/ui/Rect.h"

using engine::Engine;

SceneObject* engine::nodeOf(const SceneObject* o) { return const_cast<SceneObject*>(o); }
SceneObject* engine::nodeOf(const Component* c) { return c ? c->object.get() : nullptr; }

static int lastId = 0;

SceneObject::SceneObject(std::string name) : name(std::move(name)), id(++lastId) {
    components_.reserve(4);  // most of those that are seen have so many
}

Ref<SceneObject> SceneObject::Make(std::string name, Ref<SceneObject> parent) {
    Own<SceneObject> made(new SceneObject(std::move(name)));
    made->SetParent(parent);
    SceneObject* o = made.release();
    return o;
}

Ref<SceneObject> SceneObject::Parent() const { return parent_ == Engine::get().top ? nullptr : parent_; }

List<Ref<SceneObject>> SceneObject::Children() const { return {children_.begin(), children_.end()}; }

Ref<SceneObject> SceneObject::Child(int index) const {
    return index >= 0 && index < ChildCount() ? children_[static_cast<size_t>(index)] : nullptr;
}

void SceneObject::SetParent(Ref<SceneObject> parent, int index) {
    if (Destroyed()) throw NullReference("SceneObject " + name + " is destroyed");
    if (!parent && !parent.empty()) throw NullReference("the new parent of " + name + " is destroyed");
    SceneObject* p = parent ? parent.get() : Engine::get().top;
    for (const SceneObject* o = p; o; o = o->parent_)
        if (o == this) throw Error(name + " cannot stand below itself");
    if (parent_) std::erase(parent_->children_, this);
    if (Rect* rect = engine::rectOf(*this); rect && p != parent_) rect->place = {};
    parent_ = p;
    auto& all = p->children_;
    all.insert(index < 0 ? all.end() : all.begin() + std::min<ptrdiff_t>(index, std::ssize(all)), this);
    if (dying_ && !p->dying_) rescue();
    if (shown_ != (p->shown_ && active_)) Engine::refresh(this, p->shown_);
}

void SceneObject::rescue() {
    dying_ = false;
    for (SceneObject* c : children_) c->rescue();
}

int SceneObject::SiblingIndex() const {
    auto& all = parent_->children_;
    return static_cast<int>(std::find(all.begin(), all.end(), this) - all.begin());
}

bool SceneObject::IsBelow(const Ref<SceneObject>& other) const {
    for (const SceneObject* o = parent_; o; o = o->parent_)
        if (o == other.get()) return true;
    return false;
}

static Matrix above(const SceneObject& o) {
    Ref<SceneObject> parent = o.Parent();
    Matrix m = parent ? parent->World() : Matrix();
    m.origin += m.Turn(engine::anchor(o));
    return m;
}
Matrix SceneObject::World() const { return above(*this) * Local(); }
void SceneObject::SetWorld(const Matrix& place) {
    Matrix local = above(*this).Inverse() * place;
    position = local.origin;
    rotation = local.Rotation();
    scale = local.Scale();
}
void SceneObject::SetWorldPosition(const Vector3& p) { position = above(*this).Inverse() * p; }
void SceneObject::MoveBelow(const Ref<SceneObject>& parent) {
    Matrix place = World();
    SetParent(parent);
    SetWorld(place);
}

void SceneObject::SetActive(bool on) {
    const bool wasSuspended = std::exchange(suspended_, false);
    if (active_ == on && !wasSuspended) return;
    active_ = on;
    if (dying_) return;
    if (shown_ != (on && parent_->shown_))
        Engine::refresh(this, parent_->shown_);
    else if (!on)
        Engine::get().stopHidden(this);
}

void Suspend(const Ref<SceneObject>& object) {
    if (object->ActiveItself()) Engine::suspend(object.get());
}

void SceneObject::SurviveScenes() {
    if (parent_ != Engine::get().top) SetParent(nullptr);
    survives_ = true;
}

Component* SceneObject::attach(Component* c) {
    Engine::attach(this, c);
    engine::bindMarks(*c);
    if (shown_) Engine::update(c);
    return c;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const SceneObject* o = this;
    while (o && !path.empty()) {
        size_t slash = std::min(path.find('/'), path.size());
        std::string_view step = path.substr(0, slash);
        path.remove_prefix(std::min(slash + 1, path.size()));
        auto i = std::find_if(o->children_.begin(), o->children_.end(), [&](auto* c) { return c->name == step; });
        o = i == o->children_.end() ? nullptr : *i;
    }
    return const_cast<SceneObject*>(o);
}

Ref<SceneObject> SceneObject::FindBelow(std::string_view wanted) const {
    std::vector<const SceneObject*> level{this}, next;
    for (; !level.empty(); level.swap(next), next.clear())
        for (const SceneObject* o : level)
            for (SceneObject* c : o->children_) {
                if (c->name == wanted) return c;
                next.push_back(c);
            }
    return nullptr;
}

bool SceneObject::Call(std::string_view method, const std::string& text) {
    for (Component* c : std::vector(components_)) {
        auto* call = c->Type().marks.call(method);
        if (!call) continue;
        engine::guard(call->name.c_str(), [&] { call->run(static_cast<char*>(Engine::self(c)) + call->self, text); },
                      &c->Type().name);
        return true;
    }
    return false;
}

bool SceneObject::CallUp(std::string_view method, const std::string& text) {
    for (SceneObject* o = this; o; o = o->parent_)
        if (o->Call(method, text)) return true;
    Log::Error("no method " + std::string(method) + " at or above " + name);
    return false;
}

std::string SceneObject::Print(int depth) const {
    std::string out(static_cast<size_t>(depth) * 2, ' ');
    out += name;
    for (Component* c : components_) out += " " + c->Type().name;
    out += active_ ? "\n" : " (hidden)\n";
    for (SceneObject* o : children_) out += o->Print(depth + 1);
    return out;
}

void Destroy(SceneObject* o) {
    if (o && !o->Destroyed()) Engine::end(o);
}
void Destroy(Component* c) {
    if (c) Engine::end(c);
}
