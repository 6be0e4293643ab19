#include "engine/view/FilmReel.h"

#include <dlfcn.h>

#include <condition_variable>
#include <deque>

#include "engine/core/Log.h"
#include "engine/film/Film.h"
#include "engine/scene/World.h"
#include "engine/view/Painters.h"
#include "engine/view/WideDrawing.h"

static_assert(Film::SoundRate == AudioClip::Rate);

// What was read and not shown yet.
struct FilmReel::Ahead {
    struct Picture {
        double at;
        Shared<Texture> texture;
    };
    bool Add(Picture next) {  // waits for its turn; false when nobody wants it any more
        constexpr size_t most = 4;
        std::unique_lock guard(lock_);
        changed_.wait(guard, [&] { return isUnwanted_ || pictures_.size() < most; });
        pictures_.push_back(std::move(next));
        changed_.notify_all();
        return !isUnwanted_;
    }
    Shared<Texture> Take(double now) {
        std::unique_lock guard(lock_);
        Shared<Texture> due;
        while (true) {
            if (!Painters::AreStarted())  // nobody watches: the same in every run
                changed_.wait(guard, [&] { return isComplete_ || !pictures_.empty(); });
            if (pictures_.empty() || pictures_.front().at > now) return due;
            due = std::move(pictures_.front().texture);
            pictures_.pop_front();
            changed_.notify_all();
        }
    }
    void SetSound(const Shared<AudioClip>& sound) { set(sound_, sound); }
    Shared<AudioClip> Sound() {
        std::unique_lock guard(lock_);
        if (!Painters::AreStarted()) changed_.wait(guard, [&] { return bool(sound_); });
        return sound_;
    }
    void Complete() { set(isComplete_, true); }
    void Drop() { set(isUnwanted_, true); }

private:
    template <class T> void set(T& member, const T& value) {
        std::lock_guard guard(lock_);
        member = value;
        changed_.notify_all();
    }
    std::mutex lock_;
    std::condition_variable changed_;
    std::deque<Picture> pictures_;
    Shared<AudioClip> sound_;
    bool isComplete_ = false, isUnwanted_ = false;
};

// The code that reads films is loaded for the first one. It stays: a library behind it loses memory when it goes.
static Own<Film> open(const std::string& path, int firstPicture) {
    static void* const module = dlopen(Film::Module, RTLD_NOW | RTLD_LOCAL);
    if (!module) throw Error(std::string(Film::Module) + " cannot be loaded");
    auto* openFilm = reinterpret_cast<OpenFilm*>(dlsym(module, "openFilm"));
    if (!openFilm) throw Error(dlerror());
    return Own<Film>(openFilm(path, firstPicture));
}

void FilmReel::read(Ahead& ahead, const std::string& path, int firstPicture) {
    try {
        const Own<Film> film = open(path, firstPicture);
        ahead.SetSound(Shared<AudioClip>::Make(path, film->TakeSound()));
        for (Film::Picture next; film->Read(next);)
            if (!ahead.Add({next.at, engine::cutToScreen(next.pixels, next.width, next.height)})) break;
    } catch (const std::exception& error) {
        World::Post(loose(
            [path, mistake = std::string(error.what())] { Log::Error("{0} cannot be shown: {1}", path, mistake); }));
        ahead.SetSound(Shared<AudioClip>::Make(path, std::vector<int16_t>()));
    }
    ahead.Complete();
}

FilmReel::FilmReel(const std::string& path, int firstPicture)
    : ahead_(Shared<Ahead>::Make()),
      reading_(std::async(std::launch::async, [=, ahead = ahead_] { read(*ahead, path, firstPicture); })) {}

// No frame waits for the thread; the end of the program does.
FilmReel::~FilmReel() {
    static std::vector<std::future<void>> ending;
    std::erase_if(ending,
                  [](auto& thread) { return thread.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    ahead_->Drop();
    ending.push_back(std::move(reading_));
}

Shared<AudioClip> FilmReel::Sound() { return ahead_->Sound(); }
Shared<Texture> FilmReel::TakePicture(double seconds) { return ahead_->Take(seconds); }
