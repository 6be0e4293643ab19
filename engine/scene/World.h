// The running scene and its frame.
#pragma once
#include <memory>

#include "engine/core/Clock.h"
#include "engine/scene/SceneObject.h"

// One frame, in this order: the clocks step; Input systems; posted calls; Start of what is new; Step for each fixed
// step; Frame; routines; Animation systems; LateFrame; Layout and Render systems; EndOfFrame routines; what was
// destroyed is freed.
class World {
public:
    enum Phase { Input, Animation, Layout, Render, Phases };

    static void Frame(double seconds = 1 / 60.0);
    static void Run(double seconds) {  // steps the clocks by hand: no sleeping
        for (double end = Clock::realTime + seconds - 1e-9; Clock::realTime < end;) Frame();
    }
    static void Every(Phase phase, Action system);  // for parts of the engine: web requests, clips, drawing
    // The one T of this world, made when it is first asked for. Its Follow() runs in each frame, at T::phase.
    template <class T> static T& System() {
        static std::weak_ptr<T> present;
        std::shared_ptr<T> system = present.lock();
        if (!system) {
            present = system = std::make_shared<T>();
            Every(T::phase, [system] { system->Follow(); });
        }
        return *system;
    }
    static void Post(Callback<> f);  // called at the beginning of a frame, also when its owner is gone; from any thread

    static Ref<SceneObject> Find(std::string_view path);
    template <class T> static Ref<T> Find() {
        List<Ref<T>> all = FindAll<T>();
        return all.empty() ? nullptr : all[0];
    }
    template <class T> static List<Ref<T>> FindAll(bool withInactive = false) {
        List<Ref<T>> all;
        for (const Ref<SceneObject>& o : Top())
            for (const Ref<T>& t : o->GetBelow<T>(withInactive)) all.push_back(t);
        return all;
    }
    static List<Ref<SceneObject>> Top();  // what has no parent

    static void Reset();  // ends everything: the end of the program, and of each test
};
