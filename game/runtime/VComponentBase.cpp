#include "game/runtime/VComponentBase.h"

#include "engine/core/Clock.h"
#include "engine/ui/Button.h"

float VComponentBase::PlayAnimation(const std::string& name, Action callback, bool customTimescale) {
    Ref<Animation> animation = Animation::For(object, name);
    if (!animation) {
        callback();
        return 0;
    }
    float factor = customTimescale ? timeScale : 1, seconds = factor * animation->Length(name);
    animation->Play(name, 1 / factor);
    Delay(seconds, std::move(callback));
    return seconds;
}

bool VComponentBase::PlayObjectAnimation(const Ref<SceneObject>& other, const std::string& name, Action callback) {
    if (!other) return false;
    Ref<Animation> animation = Animation::For(other, name);
    if (!animation) {
        callback();
        return false;
    }
    animation->Play(name);
    Delay(animation->Length(name), std::move(callback));
    return true;
}

bool VComponentBase::StopObjectAnimation(const Ref<SceneObject>& other) {
    Ref<Animation> animation = other ? other->Get<Animation>() : nullptr;
    if (animation) animation->Stop();
    return bool(animation);
}

void VComponentBase::SafeDelay(double seconds, Action f) {
    _safeDelay.Stop();
    _safeDelay = Delay(seconds, std::move(f));
}

void VComponentBase::DelaySetChildVisibleByName(double seconds, Ref<SceneObject> parent, std::string childName,
                                                bool visible) {
    Delay(seconds, [=] {
        if (Ref<SceneObject> child = parent ? parent->Find(childName) : nullptr) child->SetActive(visible);
    });
}

void VComponentBase::BindBtns(const Ref<SceneObject>& root) {
    for (auto& button : root->GetBelow<Button>()) {
        auto* call = Type().marks.call(button->object->name);
        if (call && call->isClick) button->handler = call->name;
    }
}

static std::string logLine(const std::string& message) {
    return Format("VLog >> {0}, name: {1}", Clock::Local().Text("HH:mm:ss.fff"), message);
}
void VComponentBase::VLog(const std::string& message) { Log::Info(logLine(message)); }
void VComponentBase::VError(const std::string& message) { Log::Error(logLine(message)); }
