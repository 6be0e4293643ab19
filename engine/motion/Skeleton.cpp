/*
 * Plays named animations on a child "body" and dresses its slots with sprites. The body's
 * Animation moves the parts, while Frame keeps a clock of its own to tell when a run is complete
 * and then repeats it or calls done_. During a mix, LateFrame puts a blended pose over the
 * animated one for drawing, and a routine takes it back at the end of the frame.
 */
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

// playing_ must be empty before Start, which otherwise leaves a running animation alone. The old
// done_ is dropped without a call.
void Skeleton::Initialize() {
    Wear(skins.Get(skin));
    Body()->Stop();
    playing_.clear();
    done_ = nullptr;
    Start();
}

// ---- animations ----
void Skeleton::Play(const std::string& name, bool loops, Callback<> done, float mix) {
    // Must come first: Mixed still needs the old mix's times and the pose before Begin changes it.
    // Without a mix the empty list also ends one that is under way.
    mixFrom_ = mix > 0 ? Mixed() : Poses();
    mixSince_ = Clock::time;
    mixLasts_ = mix;
    loops_ = loops;
    done_ = std::move(done);
    Begin(name);
    // done_ is emptied before the call, so that a callback which plays something else can set a
    // new one.
    if (playing_.empty()) std::exchange(done_, nullptr)();
}

void Skeleton::Begin(const std::string& name) {
    Body()->Play(name, speed);
    playing_ = Body()->Playing();
    at_ = 0;
    startFrame_ = Clock::frame;
    // A clip of 1 second at speed 2 lasts 0.5.
    lasts_ = Body()->Length(playing_) / speed;
}

void Skeleton::Frame() {
    constexpr double almost = 1e-4;  // clocks add up fractions
    if (playing_.empty() || startFrame_ == Clock::frame) return;
    at_ += Clock::delta;
    if (at_ + almost < lasts_) return;
    if (loops_) {
        // Goes through Begin, not Play, so loops_, done_ and a mix stay as they are. The copy is
        // needed because Begin assigns playing_ while it holds the name by reference.
        Begin(std::string(playing_));
    } else {
        playing_.clear();
        std::exchange(done_, nullptr)();
    }
    completed();
}

// ---- from one animation into the next ----
Skeleton::Poses Skeleton::Animated() {
    List<Ref<SceneObject>> parts{Body()->object};
    // The list grows while it is walked, hence the index; it ends when no part has children left
    // to add.
    for (int i = 0; i < parts.Count(); ++i)
        for (const Ref<SceneObject>& child : parts[i]->Children()) parts.push_back(child);
    Poses poses;
    for (const Ref<SceneObject>& part : parts) poses.push_back({part, part->position, part->rotation, part->scale});
    return poses;
}

Skeleton::Poses Skeleton::Mixed() {
    Poses poses = Animated();
    const auto share = static_cast<float>((Clock::time - mixSince_) / mixLasts_);
    for (Pose& pose : poses) {
        auto from = std::ranges::find(mixFrom_, pose.part, &Pose::part);
        // A part that was not there when the mix began keeps its animated pose.
        if (from == mixFrom_.end()) continue;
        pose.position = Lerp(from->position, pose.position, share);
        pose.rotation = Lerp(from->rotation, pose.rotation, share);
        pose.scale = Lerp(from->scale, pose.scale, share);
    }
    return poses;
}

static void show(const auto& poses) {
    for (const auto& pose : poses) {
        if (!pose.part) continue;
        pose.part->position = pose.position;
        pose.part->rotation = pose.rotation;
        pose.part->scale = pose.scale;
    }
}

// Only what is drawn is mixed: the animation goes on from where it has put the parts itself.
void Skeleton::LateFrame() {
    if (mixFrom_.empty()) return;
    if (Clock::time - mixSince_ >= mixLasts_) return mixFrom_.clear();
    // The animated pose must be taken before show overwrites it, or the next blend would start
    // from a blended pose.
    StartRoutine(TakeBackAfterFrame(Animated()));
    show(Mixed());
}

// Takes the poses by value, as the coroutine outlives the call that starts it.
Routine Skeleton::TakeBackAfterFrame(Poses animated) {
    co_await EndOfFrame();
    show(animated);
}

// ---- skins ----
void Skeleton::Wear(const Skin& worn) {
    Skin shown;
    // Gives an entry to each slot that some skin names, so that what an earlier skin put there
    // does not stay. The default's pictures come next and those of the worn skin last, so they
    // win.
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

// Searches at any depth below the body, but makes a slot that is not there directly under it.
Ref<Image> Skeleton::Slot(const std::string& slot) {
    Ref<SceneObject> o = Body()->object->FindBelow(slot);
    return (o ? o : SceneObject::Make(slot, Body()->object))->GetOrAdd<Image>();
}
