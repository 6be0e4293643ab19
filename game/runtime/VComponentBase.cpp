/*
 * Plays clips, delays calls, wires buttons and writes logs for the components that derive from
 * this class. The clip methods go through play, which starts the clip and lets Delay run the
 * callback after the computed time.
 */
#include "game/runtime/VComponentBase.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/ui/Button.h"
#include "game/events/catalogue/DebugEvents.h"

// The seconds that it takes, below 0 when there is no such clip.
float VComponentBase::play(const Ref<SceneObject>& o, const std::string& name, float factor, Action callback) {
    Ref<Animation> animation = Animation::For(o, name);
    // Without a clip the callback still runs, before play returns, so a chain of steps goes on.
    // The -1 tells this case from a clip of zero length.
    if (!animation) {
        callback();
        return -1;
    }
    // The factor stretches the wait and slows the clip alike: a clip of 3 seconds with factor 2
    // plays at speed 0.5 and calls back after 6.
    float seconds = factor * animation->Length(name);
    animation->Play(name, 1 / factor);
    Delay(seconds, std::move(callback));
    return seconds;
}

float VComponentBase::PlayAnimation(const std::string& name, Action callback, bool customTimescale) {
    // Turns the -1 of a missing clip into 0, so callers can add up the seconds.
    return std::max(0.f, play(object, name, customTimescale ? timeScale : 1, std::move(callback)));
}

bool VComponentBase::PlayObjectAnimation(const Ref<SceneObject>& other, const std::string& name, Action callback) {
    return other && play(other, name, 1, std::move(callback)) >= 0;
}

bool VComponentBase::StopObjectAnimation(const Ref<SceneObject>& other) {
    Ref<Animation> animation = other ? other->Get<Animation>() : nullptr;
    if (animation) animation->Stop();
    return bool(animation);
}

void VComponentBase::SafeDelay(double seconds, Action f) {
    // The earlier wait is stopped while its handle is still there; the next line overwrites the
    // handle.
    _safeDelay.Stop();
    _safeDelay = Delay(seconds, std::move(f));
}

void VComponentBase::DelaySetChildVisibleByName(double seconds, Ref<SceneObject> parent, std::string childName,
                                                bool visible) {
    // Captures copies, as the arguments are gone when this runs. The child is looked up only then,
    // so one added during the wait is found.
    Delay(seconds, [=] {
        if (Ref<SceneObject> child = parent ? parent->Find(childName) : nullptr) child->SetActive(visible);
    });
}

void VComponentBase::BindBtns(const Ref<SceneObject>& root) {
    for (auto& button : root->GetBelow<Button>()) {
        auto* call = Type().marks.call(button->object->name);
        // Buttons whose name matches no click method keep the handler they have.
        if (call && call->isClick) button->handler = call->name;
    }
}

static std::string logLine(const std::string& message) {
    return Format("VLog >> {0}, name: {1}", Clock::Local().Text("HH:mm:ss.fff"), message);
}
void VComponentBase::VLog(const std::string& message) { Log::Info(logLine(message)); }
void VComponentBase::VError(const std::string& message) { Log::Error(logLine(message)); }

void VComponentBase::DEBUG_INFO(std::string key, std::string value) {
    Send(GameEvents::DebugSetValue::Create(std::move(key), std::move(value)));
}
