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
        std::unique_lock guard(_lock);
        _changed.wait(guard, [&] { return _isUnwanted || _pictures.size() < most; });
        _pictures.push_back(std::move(next));
        _changed.notify_all();
        return !_isUnwanted;
    }
    Shared<Texture> Take(double now) {
        std::unique_lock guard(_lock);
        Shared<Texture> due;
        while (true) {
            if (!Painters::AreStarted())  // nobody watches: the same in every run
                _changed.wait(guard, [&] { return _isComplete || !_pictures.empty(); });
            if (_pictures.empty() || _pictures.front().at > now) return due;
            due = std::move(_pictures.front().texture);
            _pictures.pop_front();
            _changed.notify_all();
        }
    }
    void SetSound(const Shared<AudioClip>& sound) { set(_sound, sound); }
    Shared<AudioClip> Sound() {
        std::unique_lock guard(_lock);
        if (!Painters::AreStarted()) _changed.wait(guard, [&] { return bool(_sound); });
        return _sound;
    }
    void Complete() { set(_isComplete, true); }
    void Drop() { set(_isUnwanted, true); }

private:
    template <class T> void set(T& member, const T& value) {
        std::lock_guard guard(_lock);
        member = value;
        _changed.notify_all();
    }
    std::mutex _lock;
    std::condition_variable _changed;
    std::deque<Picture> _pictures;
    Shared<AudioClip> _sound;
    bool _isComplete = false, _isUnwanted = false;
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
    : _ahead(Shared<Ahead>::Make()),
      _reading(std::async(std::launch::async, [=, ahead = _ahead] { read(*ahead, path, firstPicture); })) {}

// No frame waits for the thread; the end of the program does.
FilmReel::~FilmReel() {
    static std::vector<std::future<void>> ending;
    std::erase_if(ending,
                  [](auto& thread) { return thread.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    _ahead->Drop();
    ending.push_back(std::move(_reading));
}

Shared<AudioClip> FilmReel::Sound() { return _ahead->Sound(); }
Shared<Texture> FilmReel::TakePicture(double seconds) { return _ahead->Take(seconds); }
