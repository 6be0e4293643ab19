// A figure that plays named animations, wears a skin and holds pictures in its slots. It is a puppet of flat pictures:
// the slots are the objects below its child "body", and the animations are clips that this child plays.
//
//   "skins": {"default": {"rider": "cat", "hand": ""}, "skin_festival": {"hand": "coin"}}
#pragma once
#include "engine/motion/Animation.h"

class Image;

class Skeleton : public Component {
public:
    using Skin = Dict<std::string, std::string>;  // the picture of each slot; what it leaves out is the default's
    using Skins = Dict<std::string, Skin>;
    static constexpr const char* DefaultSkin = "default";

    PROP(Skins, skins);
    PROP(std::string, skin) = DefaultSkin;  // what it wears
    PROP(std::string, animation);           // what it does from the beginning
    PROP(bool, loop) = true;
    PROP(float, speed) = 1;  // of the animations that it begins
    Signal<> completed;      // after each time
    void Initialize();       // begins anew, in its skin and with its first animation

    // An animation that it does not know is complete at once. `done` comes when it is complete, not when another
    // replaces it. `mix` is how many seconds the body takes to go over into it from the pose that is seen.
    void Play(const std::string& name, bool loops = false, Callback<> done = {}, float mix = 0);
    const std::string& Playing() const { return playing_; }
    const Ref<Animation>& Body();

    void Wear(const Skin& worn);
    void PutInto(const std::string& slot, const std::string& sprite);  // an empty sprite empties the slot
    Ref<Image> Slot(const std::string& slot);

private:
    void Wake() override;
    void Start() override;
    void Frame() override;
    void LateFrame() override;

    struct Pose {
        Ref<SceneObject> part;
        Vector3 position, rotation, scale;
    };
    using Poses = List<Pose>;
    Poses Animated();
    Poses Mixed();
    Routine TakeBackAfterFrame(Poses animated);
    void Begin(const std::string& name);
    Poses mixFrom_;  // none unless one animation goes over into another
    double mixSince_ = 0, mixLasts_ = 0;

    Ref<Animation> body_;
    std::string playing_;
    Callback<> done_;
    bool loops_ = false;
    double at_ = 0, lasts_ = 0;  // it stands still while it is hidden, as the clip does
    int64_t startFrame_ = 0;     // its time passes from the frame after this one on
};
