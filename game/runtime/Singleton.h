// Things that exist once.
#pragma once
#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

// A component on a scene object of its own, made on first use. Once destroyed it is never made again: late callers at
// the end of the program get an empty handle.
template <class T, class Base = Component> class Singleton : public Base {
public:
    static Ref<T> Instance() {
        if (_isDestroyed) return nullptr;
        if (!_instance) {
            Ref<SceneObject> home = SceneObject::Make(engine::typeName(engine::typeText<T>(), true));
            home->SurviveScenes();
            _instance = home->Add<T>();
        }
        return _instance;
    }

protected:
    Singleton() {
        if (_instance) Log::Error("Singleton " + engine::typeName(engine::typeText<T>(), true) + " duplicated");
        _instance = static_cast<T*>(this);
    }
    void Removed() override { _isDestroyed = true; }  // a subclass that overrides it calls this one too

private:
    static inline Ref<T> _instance;
    static inline bool _isDestroyed = false;
};

// A plain object, made on first use, with hooks to set up and tear down.
template <class T> class SingletonNew {
public:
    static T& Instance() {
        CreateInstance();
        return *s_instance;
    }
    static T& GetInstance() { return Instance(); }
    static void CreateInstance() {
        if (s_instance) return;
        s_instance = Own<T>(new T);
        s_instance->Init();
    }
    static void DestroyInstance() {
        if (!s_instance) return;
        s_instance->UnInit();
        s_instance = nullptr;
    }
    static bool HasInstance() { return bool(s_instance); }
    virtual ~SingletonNew() = default;
    virtual void Init() {}
    virtual void UnInit() {}

private:
    static inline Own<T> s_instance;
};
