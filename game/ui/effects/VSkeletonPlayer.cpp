/*
 * Passes an animation on only when the skeleton has it; a missing node or unknown name is logged,
 * and still calls back.
 */
#include "game/ui/effects/VSkeletonPlayer.h"

TYPE_NAME(VSkeletonPlayer, "VSkeletonPlayer");

void VSkeletonPlayer::OnPlay(const std::string& name, Callback<> callback, float mix) {
    if (SkeletonAnimation && SkeletonAnimation->Body()->Has(name))
        return SkeletonAnimation->Play(name, false, std::move(callback), mix);
    Log::Error("VSkeletonPlayer.OnPlay: {0} cannot play {1}", object->name, name);
    callback();
}
