#include "game/runtime/VComponentBase.h"

float VComponentBase::PlayAnimation(const std::string& name, Action callback, bool customTimescale) {
    Ref<Animation> animation = object->Get<Animation>();
    if (!animation || !animation->Has(name)) {
        callback();
        return 0;
    }
    float factor = customTimescale ? timeScale : 1, seconds = factor * animation->Length(name);
    animation->Play(name, 1 / factor);
    if (callback) Delay(seconds, callback);
    return seconds;
}

void VComponentBase::StopAllAnimation() {
    if (auto animation = object->Get<Animation>()) animation->Stop();
}
