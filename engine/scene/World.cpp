#include "engine/scene/World.h"

#include <algorithm>
#include <limits>

#include "engine/core/Log.h"
#include "engine/scene/Engine.h"

namespace engine {
static Engine* running = nullptr;

constexpr size_t everything = std::numeric_limits<size_t>::max();
constexpr size_t freedInAFrame = 1000;  // a home has five times as many, and would take milliseconds

namespace {
// A short list as it is now, without a place on the heap.
template <class T> class Snapshot {
public:
    explicit Snapshot(const std::vector<T*>& list) : count_(list.size()) {
        if (count_ > few_.size())
            many_ = list;
        else
            std::ranges::copy(list, few_.begin());
    }
    T* const* begin() const { return count_ > few_.size() ? many_.data() : few_.data(); }
    T* const* end() const { return begin() + count_; }

private:
    size_t count_;
    std::array<T*, 12> few_;
    std::vector<T*> many_;
};
}  // namespace

Engine& Engine::get() {
    if (!running) {
        running = new Engine;
        running->top->shown_ = true;
        whose = &whoseHandle;
    }
    return *running;
}

void Engine::reset() {
    if (!running) return;
    for (SceneObject* root : {running->top, running->aside})
        for (SceneObject* object : std::vector(root->children_)) end(object);
    running->free(everything);
    running->runs.clear();
    running->posted.clear();
    Object::Retire(running->top);
    Object::Retire(running->aside);
    delete std::exchange(running, nullptr);
}

// Which member an empty handle is: only errors pay for the search.
std::string Engine::whoseHandle(const void* at) {
    std::string found;
    auto look = [&](auto& self, SceneObject* object) -> void {
        for (Component* component : object->components_) {
            auto offset = static_cast<size_t>(static_cast<const char*>(at) - static_cast<char*>(component->self_));
            if (offset >= component->type_->size) continue;
            found = component->type_->name + ", a member without NODE: ";
            for (auto& field : component->type_->marks.fields)
                if (offset - field.offset < field.kind->size) found = component->type_->name + "." + field.name + ": ";
        }
        for (SceneObject* child : object->children_) self(self, child);
    };
    look(look, get().top);
    return found;
}

// ---- the order of life ----
void Engine::refresh(SceneObject* object, bool parentShown) {
    object->shown_ = parentShown && object->active_;
    object->seen_ = false;
    for (Component* component : Snapshot(object->components_))  // what is added meanwhile wakes by itself
        if (!component->Destroyed()) update(component);
    for (SceneObject* child : Snapshot(object->children_)) {
        if (child->Destroyed() || child->parent_ != object) continue;
        const bool shallBeShown = object->shown_ && child->active_;
        if (child->shown_ != shallBeShown) refresh(child, object->shown_);
    }
}

void Engine::update(Component* component) {
    auto shown = [component] {  // asked anew after each hook, which may have changed it
        SceneObject* object = component->object.get();
        return object && object->shown_ && !object->dying_;
    };
    if (shown() && !component->woken_) get().wake(component);
    if (component->Destroyed()) return;
    bool run = shown() && component->enabled_;
    if (run != component->running_) {
        component->running_ = run;
        const Component* outer = std::exchange(get().enabling, run ? component : nullptr);
        if (run)
            guard("Enabled", [&] { component->Enabled(); }, &component->type_->name);
        else
            guard("Disabled", [&] { component->Disabled(); }, &component->type_->name);
        get().enabling = outer;
    }
    if (!shown()) stopRoutines(component, false);
}

void Engine::wake(Component* component) {
    component->woken_ = true;
    ++arrivals;
    guard("Wake", [&] { component->Wake(); }, &component->type_->name);
    for (auto& hook : component->type_->marks.hooks) {
        if (component->Destroyed()) return;
        guard("Wake", [&] { hook.run(*component, static_cast<char*>(component->self_) + hook.self); },
              &component->type_->name);
    }
    if (component->Destroyed()) return;
    unstarted.push_back(component);
    for (int i = 0; i < PerFrameCalls; ++i)
        if (!component->type_->lacks[i]) calls[i].push_back(component);
}

void Engine::stopRoutines(Component* component, bool alsoResting) {
    if (component->routines_ == 0) return;
    component->routines_ = 0;
    auto& runs = get().runs;
    const bool isOnlyCovered = !alsoResting && isSuspended(component->object.get());
    auto rests = [isOnlyCovered](const Run& run) {
        return run.whenHidden == WhenHidden::Rests || (isOnlyCovered && run.whenHidden == WhenHidden::Ends);
    };
    for (size_t i = 0; i < runs.size(); ++i) {
        if (runs[i]->host.get() != component) continue;
        if (!alsoResting && rests(*runs[i]))
            ++component->routines_;
        else
            RoutineHandle(runs[i]).Stop();
    }
}

void Engine::suspend(SceneObject* object) {
    object->suspended_ = true;
    object->active_ = false;
    if (object->shown_) refresh(object, true);
}

// Nothing else hides it.
bool Engine::isSuspended(const SceneObject* object) {
    bool isBelowOne = false;
    for (; object; object = object->parent_) {
        if (object->active_) continue;
        if (!object->suspended_) return false;
        isBelowOne = true;
    }
    return isBelowOne;
}

void Engine::stopHidden(const SceneObject* object) {
    for (size_t i = 0; i < runs.size(); ++i) {
        if (!isHidden(*runs[i]) || runs[i]->whenHidden == WhenHidden::Rests) continue;
        const SceneObject* at = runs[i]->host->object.get();
        while (at && at != object) at = at->parent_;
        if (at) RoutineHandle(runs[i]).Stop();
    }
}

void Engine::attach(SceneObject* object, Component* component) {
    component->object = object;
    object->components_.push_back(component);
}

void Engine::end(Component* component) {
    SceneObject* object = component->object.get();
    if (!object || component->Destroyed() || component->leaving_) return;
    component->enabled_ = false;
    update(component);
    leave(component);
    if (doom(component)) std::erase(object->components_, component);
}

void Engine::leave(Component* component) {
    if (std::exchange(component->leaving_, true)) return;
    guard("Removed", [&] { component->Removed(); }, &component->type_->name);
    stopRoutines(component, true);
}

bool Engine::doom(Object* object) {
    if (object->Destroyed()) return false;
    object->life_.end();
    get().doomed.push_back(object);
    return true;
}

std::vector<SceneObject*> Engine::tree(SceneObject* object) {
    std::vector<SceneObject*> all{object};
    for (size_t i = 0; i < all.size(); ++i) {
        all[i]->dying_ = true;
        all.insert(all.end(), all[i]->children_.begin(), all[i]->children_.end());
    }
    return all;
}

// Hooks run while all of the tree is still there; then all of it is gone at once.
void Engine::end(SceneObject* object) {
    if (object->dying_) return;  // a hook asks for what is under way
    tree(object);
    refresh(object, false);
    for (bool more = true; more;) {  // hooks may bring things into the tree, and take them out of it
        more = false;
        for (SceneObject* one : tree(object))
            for (Component* component : Snapshot(one->components_))
                if (!component->leaving_) {
                    leave(component);
                    more = true;
                }
    }
    if (object->parent_) std::erase(object->parent_->children_, object);
    for (SceneObject* one : tree(object)) {
        for (Component* component : one->components_) doom(component);
        doom(one);
    }
}

// ---- one frame ----
void Engine::frame(double seconds) {
    frameBegan = std::chrono::steady_clock::now();
    Clock::Step(seconds);
    run(World::Input);
    for (auto& action : takePosted()) guard("posted call", action);
    start();
    sinceFixedStep += Clock::delta;
    for (; sinceFixedStep >= Clock::fixedStep; sinceFixedStep -= Clock::fixedStep) {
        call(StepCall, &Component::Step, "Step");
        resume({Wait::FixedStep});
    }
    call(FrameCall, &Component::Frame, "Frame");
    resume({Wait::Frame, Wait::Seconds, Wait::RealSeconds, Wait::Until});
    run(World::Animation);
    call(LateFrameCall, &Component::LateFrame, "LateFrame");
    run(World::Layout);
    run(World::Render);
    resume({Wait::EndOfFrame});
    free(hasLargeScreenCome() ? 0 : freedInAFrame);
    arrivals = 0;
    isFrameTaken = false;
}

std::vector<Callback<>> Engine::takePosted() {
    std::lock_guard lock(posting);
    return std::exchange(posted, {});
}

void Engine::start() {
    for (size_t i = 0; i < unstarted.size(); ++i) {  // a Start may bring more
        Component* component = unstarted[i];
        if (component->Destroyed() || !component->running_ || component->started_) continue;
        component->started_ = true;
        ++arrivals;
        guard("Start", [&] { component->Start(); }, &component->type_->name);
    }
    std::erase_if(unstarted, [](Component* component) { return component->Destroyed() || component->started_; });
}

void Engine::call(PerFrame which, void (Component::*method)(), const char* name) {
    auto& list = calls[which];
    auto isGone = [which](Component* component) { return component->Destroyed() || component->type_->lacks[which]; };
    bool gone = false;
    for (size_t i = 0; i < list.size(); ++i) {
        Component* component = list[i];
        if (isGone(component)) {
            gone = true;
        } else if (component->running_ && component->started_) {
            try {
                (component->*method)();
            } catch (...) {
                caught(name, &component->type_->name);
            }
        }
    }
    if (gone) std::erase_if(list, isGone);
}

bool Engine::isHidden(const Run& routine) {
    const Component* host = routine.host ? routine.host.get() : nullptr;
    return host && host->object && !host->object->shown_;
}

bool Engine::due(const Run& routine, std::initializer_list<Wait::Kind> kinds) {
    const Wait& wait = routine.wait;
    if (routine.over || routine.stepping || std::find(kinds.begin(), kinds.end(), wait.kind) == kinds.end())
        return false;
    if (wait.kind <= Wait::Until && routine.frame >= Clock::frame) return false;  // it began to wait in this very frame
    if (wait.kind == Wait::Seconds && Clock::time + 1e-9 < routine.since + wait.seconds) return false;
    if (wait.kind == Wait::RealSeconds && Clock::realTime + 1e-9 < routine.since + wait.seconds) return false;
    return !isHidden(routine);
}

void Engine::resume(std::initializer_list<Wait::Kind> kinds) {
    bool over = false;
    for (size_t i = 0; i < runs.size(); ++i) {
        if (!runs[i]->host) RoutineHandle(runs[i]).Stop();
        if (!due(*runs[i], kinds)) {
            over |= runs[i]->over;
            continue;
        }
        auto routine = runs[i];
        bool goesOn = routine->wait.kind != Wait::Until;
        if (!goesOn && !guard("Until", [&] { goesOn = routine->wait.until(); })) RoutineHandle(routine).Stop();
        if (goesOn && !routine->over) routine->step();
        over |= routine->over;
    }
    if (!over) return;
    std::erase_if(runs, [](auto& routine) { return routine->over && !routine->stepping; });
}

void Engine::run(World::Phase phase) {
    for (size_t i = 0; i < systems[phase].size(); ++i) guard("system", systems[phase][i]);
}

// What is left of a large tree is freed in the next frames: nothing calls it any more.
void Engine::free(size_t most) {
    Object::RetireEnded();
    auto destroyed = [](Component* component) { return component->Destroyed(); };
    for (size_t freed = 0; !doomed.empty() && freed < most;) {  // a destructor may destroy more
        std::erase_if(unstarted, destroyed);
        for (auto& list : calls) std::erase_if(list, destroyed);
        const size_t count = std::min(doomed.size(), most - freed);
        const std::vector<Object*> some(doomed.begin(), doomed.begin() + static_cast<std::ptrdiff_t>(count));
        doomed.erase(doomed.begin(), doomed.begin() + static_cast<std::ptrdiff_t>(count));
        for (Object* object : some) Object::Retire(object);
        freed += count;
    }
}
}  // namespace engine

using engine::Engine;

void World::Frame(double seconds) {
    Engine& engine = Engine::get();
    engine.watcher(true);
    engine.frame(seconds);
    engine.watcher(false);
}
void World::Every(Phase phase, Action system) { Engine::get().systems[phase].push_back(std::move(system)); }
void World::Post(Callback<> action) {
    std::lock_guard lock(Engine::get().posting);
    Engine::get().posted.push_back(std::move(action));
}
List<Ref<SceneObject>> World::Top() { return Engine::get().top->Children(); }
Ref<SceneObject> World::Find(std::string_view path) { return Engine::get().top->Find(path); }
void World::Reset() { Engine::reset(); }
