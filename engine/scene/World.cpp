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
        for (SceneObject* o : std::vector(root->children_)) end(o);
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
    auto look = [&](auto& self, SceneObject* o) -> void {
        for (Component* c : o->components_) {
            auto offset = static_cast<size_t>(static_cast<const char*>(at) - static_cast<char*>(c->self_));
            if (offset >= c->type_->size) continue;
            found = c->type_->name + ", a member without NODE: ";
            for (auto& f : c->type_->marks.fields)
                if (offset - f.offset < f.kind->size) found = c->type_->name + "." + f.name + ": ";
        }
        for (SceneObject* child : o->children_) self(self, child);
    };
    look(look, get().top);
    return found;
}

// ---- the order of life ----
void Engine::refresh(SceneObject* o, bool parentShown) {
    o->shown_ = parentShown && o->active_;
    for (Component* c : Snapshot(o->components_))  // what is added meanwhile wakes by itself
        if (!c->Destroyed()) update(c);
    for (SceneObject* c : Snapshot(o->children_))
        if (!c->Destroyed() && c->parent_ == o && c->shown_ != (o->shown_ && c->active_)) refresh(c, o->shown_);
}

void Engine::update(Component* c) {
    auto shown = [c] {  // asked anew after each hook, which may have changed it
        SceneObject* o = c->object.get();
        return o && o->shown_ && !o->dying_;
    };
    if (shown() && !c->woken_) get().wake(c);
    if (c->Destroyed()) return;
    bool run = shown() && c->enabled_;
    if (run != c->running_) {
        c->running_ = run;
        if (run)
            guard("Enabled", [&] { c->Enabled(); }, &c->type_->name);
        else
            guard("Disabled", [&] { c->Disabled(); }, &c->type_->name);
    }
    if (!shown()) stopRoutines(c);
}

void Engine::wake(Component* c) {
    c->woken_ = true;
    ++arrivals;
    guard("Wake", [&] { c->Wake(); }, &c->type_->name);
    for (auto& hook : c->type_->marks.hooks) {
        if (c->Destroyed()) return;
        guard("Wake", [&] { hook.run(*c, static_cast<char*>(c->self_) + hook.self); }, &c->type_->name);
    }
    if (c->Destroyed()) return;
    unstarted.push_back(c);
    for (int i = 0; i < PerFrameCalls; ++i)
        if (!c->type_->lacks[i]) calls[i].push_back(c);
}

void Engine::stopRoutines(Component* c) {
    if (c->routines_ == 0) return;
    c->routines_ = 0;
    auto& runs = get().runs;
    for (size_t i = 0; i < runs.size(); ++i)
        if (runs[i]->host.get() == c) RoutineHandle(runs[i]).Stop();
}

void Engine::attach(SceneObject* o, Component* c) {
    c->object = o;
    o->components_.push_back(c);
}

void Engine::end(Component* c) {
    SceneObject* o = c->object.get();
    if (!o || c->Destroyed() || c->leaving_) return;
    c->enabled_ = false;
    update(c);
    leave(c);
    if (doom(c)) std::erase(o->components_, c);
}

void Engine::leave(Component* c) {
    if (std::exchange(c->leaving_, true)) return;
    guard("Removed", [&] { c->Removed(); }, &c->type_->name);
    stopRoutines(c);
}

bool Engine::doom(Object* o) {
    if (o->Destroyed()) return false;
    o->life_.end();
    get().doomed.push_back(o);
    return true;
}

std::vector<SceneObject*> Engine::tree(SceneObject* o) {
    std::vector<SceneObject*> all{o};
    for (size_t i = 0; i < all.size(); ++i) {
        all[i]->dying_ = true;
        all.insert(all.end(), all[i]->children_.begin(), all[i]->children_.end());
    }
    return all;
}

// Hooks run while all of the tree is still there; then all of it is gone at once.
void Engine::end(SceneObject* o) {
    if (o->dying_) return;  // a hook asks for what is under way
    tree(o);
    refresh(o, false);
    for (bool more = true; more;) {  // hooks may bring things into the tree, and take them out of it
        more = false;
        for (SceneObject* one : tree(o))
            for (Component* c : Snapshot(one->components_))
                if (!c->leaving_) {
                    leave(c);
                    more = true;
                }
    }
    if (o->parent_) std::erase(o->parent_->children_, o);
    for (SceneObject* one : tree(o)) {
        for (Component* c : one->components_) doom(c);
        doom(one);
    }
}

// ---- one frame ----
void Engine::frame(double seconds) {
    began = std::chrono::steady_clock::now();
    Clock::Step(seconds);
    run(World::Input);
    for (auto& f : takePosted()) guard("posted call", f);
    start();
    fixed += Clock::delta;
    for (; fixed >= Clock::fixedStep; fixed -= Clock::fixedStep) {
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
    free(freedInAFrame);
    arrivals = 0;
}

std::vector<Callback<>> Engine::takePosted() {
    std::lock_guard lock(posting);
    return std::exchange(posted, {});
}

void Engine::start() {
    for (size_t i = 0; i < unstarted.size(); ++i) {  // a Start may bring more
        Component* c = unstarted[i];
        if (c->Destroyed() || !c->running_ || c->started_) continue;
        c->started_ = true;
        ++arrivals;
        guard("Start", [&] { c->Start(); }, &c->type_->name);
    }
    std::erase_if(unstarted, [](Component* c) { return c->Destroyed() || c->started_; });
}

void Engine::call(PerFrame which, void (Component::*method)(), const char* name) {
    auto& list = calls[which];
    bool gone = false;
    for (size_t i = 0; i < list.size(); ++i) {
        Component* c = list[i];
        if (c->Destroyed() || c->type_->lacks[which]) {
            gone = true;
        } else if (c->running_ && c->started_) {
            try {
                (c->*method)();
            } catch (...) {
                caught(name, &c->type_->name);
            }
        }
    }
    if (gone) std::erase_if(list, [&](Component* c) { return c->Destroyed() || c->type_->lacks[which]; });
}

bool Engine::due(const Run& r, std::initializer_list<Wait::Kind> kinds) {
    const Wait& w = r.wait;
    if (r.over || r.stepping || std::find(kinds.begin(), kinds.end(), w.kind) == kinds.end()) return false;
    if (w.kind <= Wait::Until && r.frame >= Clock::frame) return false;  // it began to wait in this very frame
    if (w.kind == Wait::Seconds) return Clock::time + 1e-9 >= r.since + w.seconds;
    if (w.kind == Wait::RealSeconds) return Clock::realTime + 1e-9 >= r.since + w.seconds;
    return true;
}

void Engine::resume(std::initializer_list<Wait::Kind> kinds) {
    bool over = false;
    for (size_t i = 0; i < runs.size(); ++i) {
        if (!runs[i]->host) RoutineHandle(runs[i]).Stop();
        if (!due(*runs[i], kinds)) {
            over |= runs[i]->over;
            continue;
        }
        auto r = runs[i];
        bool go = r->wait.kind != Wait::Until;
        if (!go && !guard("Until", [&] { go = r->wait.until(); })) RoutineHandle(r).Stop();
        if (go && !r->over) r->step();
        over |= r->over;
    }
    if (over) std::erase_if(runs, [](auto& r) { return r->over && !r->stepping; });
}

void Engine::run(World::Phase phase) {
    for (size_t i = 0; i < systems[phase].size(); ++i) guard("system", systems[phase][i]);
}

// Of a large tree the rest is freed in the next frames. Nothing calls it any more.
void Engine::free(size_t most) {
    Object::RetireEnded();
    auto destroyed = [](Component* c) { return c->Destroyed(); };
    for (size_t freed = 0; !doomed.empty() && freed < most;) {  // a destructor may destroy more
        std::erase_if(unstarted, destroyed);
        for (auto& list : calls) std::erase_if(list, destroyed);
        const size_t count = std::min(doomed.size(), most - freed);
        const std::vector<Object*> some(doomed.begin(), doomed.begin() + static_cast<std::ptrdiff_t>(count));
        doomed.erase(doomed.begin(), doomed.begin() + static_cast<std::ptrdiff_t>(count));
        for (Object* o : some) Object::Retire(o);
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
void World::Post(Callback<> f) {
    std::lock_guard lock(Engine::get().posting);
    Engine::get().posted.push_back(std::move(f));
}
void World::Reset() { Engine::reset(); }
