/*
 * Runs the particle systems below its object as one effect with a common end: Init measures them,
 * Play starts them and a timer, and StopAndDisable sends the object home, hidden.
 */
#include "game/ui/effects/VFxObject.h"

#include "game/ui/effects/VFXManager.h"

TYPE_NAME(VFxObject, "VFxObject");

void VFxObject::Init(const std::string& name, const Ref<SceneObject>& home) {
    comps = object->GetBelow<ParticleSystem>(true);
    _duration = 0;
    // The system that ends last decides: 0.5 s of delay and 1 s of play outlast 1.2 s without
    // delay, so the effect takes 1.5 s.
    for (const Ref<ParticleSystem>& system : comps)
        _duration = std::max(_duration, system->startDelay + system->duration);
    fxName = name;
    root = home;
}

void VFxObject::Play(bool loop) {
    object->SetActive(true);
    if (comps.empty()) comps = object->GetBelow<ParticleSystem>(true);
    for (const Ref<ParticleSystem>& system : comps) {
        system->loop = loop;
        system->Play();
    }
    _isOver = false;
    end.Stop();  // of an earlier play
    if (!loop) end = Delay(_duration, [this] { StopAndDisable(); });
}

void VFxObject::StopAndDisable() {
    _isOver = true;
    object->SetActive(false);
    object->SetParent(root);
}

void VFxObject::Removed() {
    if (auto manager = root ? root->Get<VFXManager>() : nullptr) manager->DestroyFX(*this);
}
