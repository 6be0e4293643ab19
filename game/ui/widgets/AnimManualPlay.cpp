/*
 * Starts the linked animation or its own object's; with neither, nothing happens.
 */
#include "game/ui/widgets/AnimManualPlay.h"

TYPE_NAME(AnimManualPlay, "AnimManualPlay");

void AnimManualPlay::Play(const std::string&) {
    if (Ref<Animation> animation = _animation ? _animation : object->Get<Animation>()) animation->Play();
}
