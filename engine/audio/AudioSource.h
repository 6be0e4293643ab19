// Plays a clip, in real time.
#pragma once
#include "engine/scene/SceneObject.h"

class AudioClip;

class AudioSource : public Component {
public:
    Shared<AudioClip> clip;
    PROP(std::string, sound);  // the name of the clip, for templates
    PROP(float, volume) = 1;
    PROP(float, pitch) = 1;  // 2: twice as fast, and an octave higher
    PROP(bool, loop) = false;
    PROP(bool, playAtStart) = false;  // whenever the object appears
    double beginsAt = 0;              // seconds into the clip

    void Play(float delay = 0);  // from its beginning, or from where it shall begin
    void Stop();
    void Pause() { paused_ = true; }
    void UnPause() { paused_ = false; }  // goes on where it was; what never began does not
    bool IsPlaying() const { return started_ && !paused_; }
    double Time() const;  // seconds into the clip, by the sound card's own clock

private:
    void Wake() override;
    void Enabled() override;
    void Disabled() override { Stop(); }
    void LateFrame() override;

    bool started_ = false, paused_ = false;
    int plays_ = 0;
    int64_t startFrame_ = 0;  // its time passes from the frame after this one on
    double at_ = 0;           // seconds; below 0 while it waits
};
