#pragma once
#include "engine/ui/Graphic.h"

class AudioSource;
class FilmReel;

// Shows a film and plays its sound. The picture is as large as it fits into the rectangle; touches go through it.
class VideoPlayer : public Graphic {
public:
    Signal<> over;  // the film has ended, or is missing or damaged, which the log then tells

    void Play(const std::string& file, int firstPicture = 0);  // a file of the content
    void Pause();
    void UnPause();
    Vector2 PreferredSize(float) const override { return {}; }
    bool Hit(Vector2) const override { return false; }

private:
    void LateFrame() override;
    void Draw(Pen& pen) override;

    Own<FilmReel> reel_;  // none while no film is shown
    Ref<AudioSource> sound_;
    Shared<Texture> picture_;
};
