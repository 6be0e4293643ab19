/*
 * Keeps the name and elapsed time of one clip at a time; Frame adds scaled clock time and clears
 * the name at its length.
 */
#include "engine/ui/Animation.h"

#include "engine/core/Clock.h"
#include "engine/scene/Template.h"

TYPE_NAME(Animation, "Animation");

void Animation::Play(const std::string& clip, float speed) {
    playing_ = Has(clip) ? clip : "";
    at_ = 0;
    speed_ = speed;
}

void Animation::Frame() {
    if (playing_.empty()) return;
    at_ += Clock::delta * speed_;
    if (at_ >= Length(playing_)) playing_.clear();
}
