/*
 * Moves an object and the nodes below it through one clip at a time. Play and Rest choose the
 * clip, bind its tracks to nodes and show a pose; Frame then advances the time, poses again and
 * calls the events that were passed. Poses and events can lead back into Play or Rest, so plays_
 * counts these calls, and code that goes on afterwards compares it first. Positions in a clip are
 * offsets from a resting place, which is remembered for each node.
 */
#include "engine/motion/Animation.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"

TYPE_NAME(Animation, "Animation");

constexpr float almost = 1e-4f;  // clocks add up fractions

Ref<Animation> Animation::For(const Ref<SceneObject>& o, const std::string& clip) {
    Ref<Animation> animation = o->Get<Animation>();
    // With no component yet, only the shared clips can have the name; an existing one is also
    // asked for the clips added to it.
    if (!animation && AnimationClip::Find(clip)) return o->Add<Animation>();
    return animation && animation->Has(clip) ? animation : nullptr;
}

void Animation::AddClip(const std::string& name, Shared<AnimationClip> added) {
    // The first clip added becomes the default if none was set.
    if (clip.empty()) clip = name;
    clips_[name] = std::move(added);
}
void Animation::AddClip(const std::string& name, float seconds) {
    auto added = Shared<AnimationClip>::Make();
    added->length = seconds;
    AddClip(name, added);
}

Shared<AnimationClip> Animation::Clip(const std::string& name) const {
    // A clip added to the object hides a shared one of the same name.
    auto own = clips_.Find(name);
    return own ? *own : AnimationClip::Find(name);
}
float Animation::Length(const std::string& name) const {
    auto c = Clip(name);
    return c ? c->length : 0;
}

void Animation::Play(std::string name, float speed) {
    if (name.empty()) name = clip;
    const int plays = plays_ + 1;  // with this one
    Rest(name);
    // With plays_ at 4, Rest makes it 5. If its pose starts another clip it becomes 6, and that
    // clip's state must not be overwritten. Without a clip playing_ stays empty, so it has ended
    // at once.
    if (!now_ || plays_ != plays) return;  // what its first pose has shown may have played another one
    playing_ = std::move(name);
    speed_ = speed;
    startFrame_ = Clock::frame;
}

void Animation::Rest(const std::string& name, float at) {
    ++plays_;
    playing_.clear();
    now_ = Clip(name);
    at_ = at;
    bind();
    pose();
}

// A path may skip the groups that only lay out.
static Ref<SceneObject> nodeAt(Ref<SceneObject> node, const std::string& path) {
    // Empty steps are skipped, so an empty path means the object itself.
    for (const std::string& step : Split(path, '/'))
        if (node && !step.empty()) node = node->FindBelow(step);
    return node;
}

void Animation::bind() {
    moved_.clear();
    if (!now_) return;
    for (size_t i = 0; i < now_->tracks.size(); ++i) {
        auto& track = now_->tracks[i];
        Ref<SceneObject> o = nodeAt(object, track.path);
        // A track whose node is not there is left out; the others keep their index into the clip's
        // tracks.
        if (!o) continue;
        bool fades = track.property == engine::Property::alpha;  // with all below it
        moved_.push_back(
            {i, o, engine::numbersOf(*o, track.property, fades ? o->GetOrAdd<CanvasGroup>().get() : nullptr)});
        if (track.property != engine::Property::position) continue;
        Place& place = placeOf(o);
        // Say a node rests at 10 and the last pose left it at 13. Still at 13, it keeps 10 as its
        // rest; found at 20, it rests there from now on. Without this the offsets would add up
        // with each start.
        if (o->position != place.shown) place.rest = o->position;  // somebody else has put it there
    }
}

Animation::Place& Animation::placeOf(const Ref<SceneObject>& o) {
    auto i = std::find_if(places_.begin(), places_.end(), [&](const Place& p) { return p.object == o; });
    // The reference holds only until another place is added, so it is used at once and not kept.
    return i != places_.end() ? *i : places_.emplace_back(o, o->position, o->position);
}

void Animation::pose() {
    for (size_t i = 0; i < moved_.size(); ++i) {  // what becomes active may play another clip here
        // A copy, because SetActive can lead to bind, which empties and refills moved_ in the
        // middle of this loop.
        auto [index, o, numbers] = moved_[i];
        if (!o) continue;
        auto& track = now_->tracks[index];
        auto value = track.At(at_);
        if (track.property == engine::Property::active) {
            o->SetActive(value[0] != 0);
        } else if (track.property == engine::Property::position) {
            Place& place = placeOf(o);
            o->position = place.shown = place.rest + Vector3{value[0], value[1], value[2]};
        } else if (numbers.owner.alive()) {
            // Writes straight to the numbers of the target, which is why their owner must still be
            // alive.
            std::copy_n(value.begin(), numbers.count, numbers.first);
        }
    }
}

void Animation::Enabled() {
    if (playAtStart) Play();
}

void Animation::Disabled() {
    // Other clips keep their time and pose, and still count as playing.
    if (!now_ || !now_->hides) return;
    at_ = 0;
    pose();
    playing_.clear();
}

void Animation::Frame() {
    if (playing_.empty() || startFrame_ == Clock::frame) return;
    // Events count when they lie after `before`, so at the start it is -1: with 0 an event at time
    // 0 would be left out.
    float length = now_->length, before = at_ > 0 ? at_ : -1;
    float passed = Clock::delta * speed_;
    if (passed == 0 && length > 0) return;  // or the events of its first moment would come in every frame
    at_ += passed;
    if (at_ + almost >= length) {
        if (now_->loop && length > 0) {
            // First the end of this round, then the start of the next. With a length of 1, going
            // from 0.9 to 1.2 calls the events after 0.9 up to 1 here, and those from 0 to 0.2
            // below.
            if (!callEvents(before, length)) return;
            before = -1;
            // The time may still be a fraction short of the length, hence the max with 0.
            const float beyond = std::fmod(std::max(at_ - length, 0.f), length);
            at_ = std::max(beyond, almost);  // at 0 the next frame would call the first moment's events again
        } else {
            at_ = length;
            // Cleared before the last pose and events, so what they call sees the clip as ended
            // and can play the next one.
            playing_.clear();
        }
    }
    const int plays = plays_;
    pose();
    // If the pose has played another clip, before and at_ no longer belong together.
    if (!Destroyed() && plays_ == plays) callEvents(before, at_);
}

// False when a call has ended this, or played another clip.
bool Animation::callEvents(float after, float until) {
    // This share keeps the clip alive when an event plays another one and now_ changes.
    auto clip = now_;
    int plays = plays_;
    for (size_t i = 0; i < clip->events.size(); ++i) {
        // The start is left out and the end included, so an event exactly on the border of two
        // frames is called once.
        if (clip->events[i].time <= after || clip->events[i].time > until) continue;
        auto [time, method, text] = clip->events[i];
        if (!object->Call(method, text)) Log::Warning("a clip calls {0}, which {1} has not", method, object->name);
        if (Destroyed() || plays_ != plays) return false;
    }
    return true;
}
