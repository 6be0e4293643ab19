/*
 * Knows the target classes by name and plays the effect of a landing. Each FLY_TARGET stores a
 * test for its class, which IsA later looks up by name and runs on the object.
 */
#include "game/ui/counters/VUserResourceTarget.h"

#include "engine/motion/ParticleSystem.h"
#include "game/resources/VResourceManager.h"

static auto& classes() {
    // Made on first use, because the registrations run while statics are set up, in no fixed order
    // between the .cpp files.
    static std::map<std::string, bool (*)(const VUserResourceTarget*), std::less<>> all;
    return all;
}

bool VUserResourceTarget::registerClass(const char* className, bool (*fits)(const VUserResourceTarget*)) {
    classes()[className] = fits;
    // The value only gives FLY_TARGET something to initialize its static with.
    return true;
}

bool VUserResourceTarget::IsA(std::string_view className) const {
    auto known = classes().find(className);
    return known != classes().end() && known->second(this);
}

void VUserResourceTarget::PlayAddEffect(Vector3 pos) {
    if (gone()) return;
    // Made at the first landing and used again for the later ones.
    if (!_addEffect) _addEffect = VResourceManager::CreateSync<ParticleSystem>("Main/FX/Fx_ADD", GetFlyTarget());
    if (!_addEffect) return;
    Ref<SceneObject> effect = _addEffect->object;
    effect->SetWorldPosition(pos);
    effect->SetActive(true);
    // Starts it over when another reward lands while it still plays.
    _addEffect->Stop();
    _addEffect->Play();
    _hideEffect.Stop();  // the latest landing gets its full second
    _hideEffect = Delay(1, [effect] {
        if (effect) effect->SetActive(false);
    });
}
