#include "game/runtime/AnimationEventListener.h"

#include "engine/motion/AnimationClip.h"

using common::tools::AnimationEventListener;

static constexpr const char* EventFunctionName = "Act";

static bool tellsOfItsEnd(const AnimationClip& clip) {
    return std::ranges::any_of(clip.events, [](auto& event) { return event.method == EventFunctionName; });
}

Ref<AnimationEventListener> AnimationEventListener::AddListener(const Ref<Animation>& animation,
                                                                Callback<> completeAction,
                                                                const std::string& animationName) {
    if (!animation) {
        Log::Error("Animation==null");
        return nullptr;
    }
    auto listener = animation->object->GetOrAdd<AnimationEventListener>();
    listener->_completeAction = std::move(completeAction);  // in place of the one before, also without such a clip
    std::string name = animationName.empty() ? animation->clip : animationName;
    auto clip = animation->Clip(name);
    if (!clip) {
        Log::Error("clip:{0} cant find ,or not have a clip!", name);
        return nullptr;
    }
    listener->AnimationName = name;
    if (tellsOfItsEnd(*clip)) return listener;
    auto heard = Shared<AnimationClip>::Make(*clip);  // others play the clip too
    heard->events.push_back({heard->length, EventFunctionName, ""});
    animation->AddClip(name, heard);
    return listener;
}
