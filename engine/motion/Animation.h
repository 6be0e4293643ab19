// Plays the clips of an object, one at a time: those of content/Clips and those that were added to it. A clip that is
// not there has ended at once. Clips run on game time, before the routines of a frame go on: who waits for the length
// of a clip finds its last pose.
#pragma once
#include "engine/core/Dict.h"
#include "engine/motion/Property.h"

struct AnimationClip;

class Animation : public Component {
public:
    PROP(std::string, clip);          // the default, for Play without a name
    PROP(bool, playAtStart) = false;  // whenever the object appears

    // Who plays that clip on that object; made when the object has none yet. None when there is no such clip.
    static Ref<Animation> For(const Ref<SceneObject>& o, const std::string& clip);

    void AddClip(const std::string& name, Shared<AnimationClip> added);
    void AddClip(const std::string& name, const std::string& other) { AddClip(name, Clip(other)); }
    void AddClip(const std::string& name, float seconds);  // one that only takes its time
    Shared<AnimationClip> Clip(const std::string& name) const;
    bool Has(const std::string& name) const { return bool(Clip(name)); }
    float Length(const std::string& name) const;

    void Play(std::string name = {}, float speed = 1);  // stops the others
    void Rest(const std::string& name, float at = 0);   // stands still in that pose
    void Stop() { Rest("", 0); }
    bool IsPlaying() const { return !playing_.empty(); }
    const std::string& Playing() const { return playing_; }

private:
    struct Moved {
        size_t track;
        Ref<SceneObject> object;
        engine::Numbers numbers;
    };
    struct Place {
        Ref<SceneObject> object;
        Vector3 rest, shown;
    };
    void Enabled() override;
    void Disabled() override;
    void Frame() override;
    void bind();
    void pose();
    Place& placeOf(const Ref<SceneObject>& o);
    bool callEvents(float after, float until);

    Dict<std::string, Shared<AnimationClip>> clips_;
    std::vector<Moved> moved_;
    std::vector<Place> places_;  // also of clips played before: they may have left something away from its rest
    Shared<AnimationClip> now_;
    std::string playing_;
    float at_ = 0, speed_ = 1;
    int64_t startFrame_ = 0;  // the clip moves from the frame after this one on
    int plays_ = 0;           // how often it was told to play or rest: so it notices when what it calls does that
};
