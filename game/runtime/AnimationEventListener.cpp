#include "game/runtime/AnimationEventListener.h"

#include "engine/motion/AnimationClip.h"

using common::tools::AnimationEventListener;

Ref<AnimationEventListener> AnimationEventListener::AddListener(const Ref<Animation>& animation,
                                                                Callback<> completeAction,
                                                                const std::string& animationName) {
    if (!animation) {
        Log::Error("Animation==null");
        return nullptr;
    }
    auto listener = animation->object->GetOrAdd<AnimationEventListener>();
    listener->_completeAction = std::move(completeAction);  // the one before has ended, whatever follows
    std::string name = animationName.empty() ? animation->clip : animationName;
    auto clip = animation->Clip(name);
    if (!clip) {
        Log::Error("clip:{0} cant find ,or not have a clip!", name);
        return nullptr;
    }
    if (std::exchange(listener->AnimationName, name) == name) return listener;
    auto heard = Shared<AnimationClip>::Make(*clip);  // others play the clip too
    heard->events.push_back({heard->length, "Act", ""});
    animation->AddClip(name, heard);
    return listener;
}
