// Named clips of an object. A clip that is not there has ended at once.
#pragma once
#include "engine/core/Dict.h"
#include "engine/scene/SceneObject.h"

class Animation : public Component {
public:
    void AddClip(const std::string& clip, float seconds) { lengths_[clip] = seconds; }
    bool Has(const std::string& clip) const { return lengths_.Has(clip); }
    float Length(const std::string& clip) const { return lengths_.Get(clip, 0); }
    void Play(const std::string& clip, float speed = 1);  // stops the others
    void Stop() { playing_.clear(); }
    bool IsPlaying() const { return !playing_.empty(); }
    const std::string& Playing() const { return playing_; }

private:
    void Frame() override;
    Dict<std::string, float> lengths_;  // seconds
    std::string playing_;
    float at_ = 0, speed_ = 1;
};
