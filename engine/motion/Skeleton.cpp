#include "engine/motion/Skeleton.h"

#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"

TYPE_NAME(Skeleton, "Skeleton");

const Ref<Animation>& Skeleton::Body() {
    if (!body_) {
        Ref<SceneObject> body = object->Find("body");
        body_ = (body ? body : SceneObject::Make("body", object))->GetOrAdd<Animation>();
    }
    return body_;
}

void Skeleton::Start() {
    if (playing_.empty() && !animation.empty()) Play(animation, loop);
}

void Skeleton::Play(const std::string& name, bool loops, Callback<> done) {
    Body()->Play(name);
    playing_ = Body()->Playing();
    loops_ = loops;
    done_ = std::move(done);
    since_ = Clock::time;
    if (playing_.empty()) std::exchange(done_, nullptr)();
}

void Skeleton::Frame() {
    constexpr double almost = 1e-4;
    if (playing_.empty() || Clock::time - since_ + almost < Body()->Length(playing_)) return;
    since_ = Clock::time;
    if (loops_)
        Body()->Play(playing_);
    else
        playing_.clear();
    if (!loops_) std::exchange(done_, nullptr)();
    completed();
}

void Skeleton::PutInto(const std::string& slot, const std::string& sprite) {
    Ref<SceneObject> o = Body()->object->FindBelow(slot);
    if (!o) o = SceneObject::Make(slot, Body()->object);
    o->GetOrAdd<Image>()->sprite = sprite;
    o->SetActive(!sprite.empty());
}
