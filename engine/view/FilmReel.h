// A film that a thread of its own reads, a few pictures ahead of who shows them.
#pragma once
#include <future>

#include "engine/audio/AudioClip.h"
#include "engine/view/Texture.h"

class FilmReel {
public:
    FilmReel(const std::string& path, int firstPicture);
    ~FilmReel();  // soon afterwards, all that reading took is free again
    FilmReel(const FilmReel&) = delete;
    FilmReel& operator=(const FilmReel&) = delete;

    Shared<AudioClip> Sound();  // as long as the film; none while it is read, empty when there is nothing to show
    Shared<Texture> TakePicture(double seconds);  // the one that is due by now, none when it was taken

private:
    struct Ahead;
    static void read(Ahead& ahead, const std::string& path, int firstPicture);
    Shared<Ahead> ahead_;
    std::future<void> reading_;
};
