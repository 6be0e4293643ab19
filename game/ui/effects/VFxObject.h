// One instance of a particle effect. The VFXManager makes it, and hands it out again when it is over.
#pragma once
#include "engine/motion/ParticleSystem.h"

class VFxObject : public Component {
public:
    void Init(const std::string& name, const Ref<SceneObject>& home);
    void Play(bool loop);  // a loop goes on until StopAndDisable
    void StopAndDisable();
    bool IsDie() const { return _isOver; }
    const std::string& Name() const { return fxName; }

private:
    void Removed() override;
    bool _isOver = false;
    float _duration = 0;  // seconds
    List<Ref<ParticleSystem>> comps;
    std::string fxName;
    Ref<SceneObject> root;  // where it waits to be used again
    RoutineHandle end;
};
