#include "engine/motion/Skeleton.h"

#include "engine/core/Clock.h"
#include "engine/data/Codec.h"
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

void Skeleton::Wake() { Wear(skins.Get(skin)); }

void Skeleton::Start() {
    if (playing_.empty() && !animation.empty()) Play(animation, loop);
}

void Skeleton::Initialize() {
    Wear(skins.Get(skin));
    Body()->Stop();
    playing_.clear();
    done_ = nullptr;
    Start();
}

// ---- animations ----
void Skeleton::Play(const std::string& name, bool loops, Callback<> done) {
    Body()->Play(name, speed);
    playing_ = Body()->Playing();
    loops_ = loops;
    done_ = std::move(done);
    since_ = Clock::time;
    lasts_ = Body()->Length(playing_) / speed;
    if (playing_.empty()) std::exchange(done_, nullptr)();
}

void Skeleton::Frame() {
    constexpr double almost = 1e-4;
    if (playing_.empty() || Clock::time - since_ + almost < lasts_) return;
    if (loops_) {
        Play(std::string(playing_), true);
    } else {
        playing_.clear();
        std::exchange(done_, nullptr)();
    }
    completed();
}

// ---- skins ----
void Skeleton::Wear(const Skin& worn) {
    Skin shown;
    for (auto& [name, other] : skins)
        for (auto& [slot, sprite] : other) shown[slot] = "";
    for (const Skin& layer : {skins.Get(DefaultSkin), worn})
        for (auto& [slot, sprite] : layer) shown[slot] = sprite;
    for (auto& [slot, sprite] : shown) PutInto(slot, sprite);
}

void Skeleton::PutInto(const std::string& slot, const std::string& sprite) {
    Ref<Image> image = Slot(slot);
    image->sprite = sprite;
    image->object->SetActive(!sprite.empty());
}

Ref<Image> Skeleton::Slot(const std::string& slot) {
    Ref<SceneObject> o = Body()->object->FindBelow(slot);
    return (o ? o : SceneObject::Make(slot, Body()->object))->GetOrAdd<Image>();
}
