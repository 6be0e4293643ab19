// Inside the scene half: the state of the running scene, and the one friend of objects and components.
#pragma once
#include <mutex>

#include "engine/scene/World.h"

namespace engine {
struct Engine {
    SceneObject* top = new SceneObject("");
    SceneObject* aside = new SceneObject("");  // outside the world: nobody finds what is below it, and it never wakes
    std::vector<Component*> unstarted;
    std::vector<Component*> calls[PerFrameCalls];  // who has each call, in the order they woke
    std::vector<std::shared_ptr<Run>> runs;
    const Component* enabling = nullptr;  // its Enabled is being called: what it starts now begins anew each time
    std::vector<Object*> doomed;
    std::vector<Action> systems[World::Phases];
    Function<void(bool begins)> watcher;  // called around each frame: for who measures them
    std::vector<Callback<>> posted;
    std::mutex posting;
    int arrivals = 0;           // components that woke or started in this frame
    bool isFrameTaken = false;  // by work that wants a frame of its own
    double sinceFixedStep = 0;  // game time that no fixed step has played yet
    std::chrono::steady_clock::time_point frameBegan;

    static Engine& get();
    static void reset();
    static std::string whoseHandle(const void* at);

    // life
    static void refresh(SceneObject* o, bool parentShown);
    static void update(Component* c);  // wakes, enables, disables as its object and its own switch say
    void wake(Component* c);
    static void stopRoutines(Component* c, bool alsoResting);
    static void suspend(SceneObject* o);
    static bool isSuspended(const SceneObject* o);
    void stopHidden(const SceneObject* o);  // ends the routines that only rested while something covered them
    static void end(SceneObject* o);
    static void end(Component* c);
    static void leave(Component* c);
    static bool doom(Object* o);  // false when it was doomed before
    static std::vector<SceneObject*> tree(SceneObject* o);
    static void attach(SceneObject* o, Component* c);

    // frame
    void frame(double seconds);
    // By the number of its components, not by the clock: a slow phone has no frame that the clock would call calm.
    bool hasLargeScreenCome() const {
        constexpr int large = 500;
        return arrivals > large;
    }
    std::vector<Callback<>> takePosted();
    void start();
    void call(PerFrame which, void (Component::*method)(), const char* name);
    void resume(std::initializer_list<Wait::Kind> kinds);
    static bool isHidden(const Run& r);
    static bool due(const Run& r, std::initializer_list<Wait::Kind> kinds);
    void run(World::Phase phase);
    void free(size_t most);

    // what templates, copies and scenes need of objects
    static void* self(const Component* c) { return c->self_; }
    static void copyNode(const SceneObject* from, SceneObject* to);
    static void copyMarks(const Component& from, Component& to);  // to one of the same class
    static const std::vector<SceneObject*>& children(const SceneObject* o) { return o->children_; }
    static bool survives(const SceneObject* o) { return o->survives_; }
};
}  // namespace engine
