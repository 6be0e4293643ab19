// What flying rewards land on. The table of item kinds says by name which classes take which kind, so each of them is
// registered in its .cpp:  FLY_TARGET(VBoosterTarget);  templates may then name it too.
#pragma once
#include "engine/scene/Template.h"
#include "game/runtime/VComponentBase.h"

class ParticleSystem;

class VUserResourceTarget : public VComponentBase {
public:
    OPTIONAL_NODE(SceneObject, flyTarget);
    PROP(bool, isTarget) = true;

    virtual Ref<SceneObject> GetFlyTarget() { return flyTarget ? flyTarget : object; }
    virtual void PlayAddEffect(Vector3 pos);  // in the world

    bool IsA(std::string_view className) const;  // of that registered class, or of one derived from it
    template <class T> static bool Register(const char* className) {
        return registerClass(className,
                             [](const VUserResourceTarget* t) { return dynamic_cast<const T*>(t) != nullptr; });
    }

private:
    static bool registerClass(const char* className, bool (*fits)(const VUserResourceTarget*));
    Ref<ParticleSystem> _addEffect;
    RoutineHandle _hideEffect;
};

#define FLY_TARGET(Class)                                                     \
    TYPE_NAME(Class, #Class);                                                 \
    [[maybe_unused]] static const bool ENGINE_CAT(fly_target_, __COUNTER__) = \
        VUserResourceTarget::Register<Class>(#Class)
