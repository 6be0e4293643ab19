// Makes the game's sounds and music, one from each line of text.  sounds FILE FOLDER SOURCE...
//
// What was made once, for another build or worktree, is taken from the cache, unless one of these sources differs.
#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>
#include <thread>

#include <unistd.h>

#include "tools/sounds/Files.h"
#include "tools/sounds/Hall.h"
#include "tools/sounds/Score.h"

namespace fs = std::filesystem;

static std::string textOf(const fs::path& path) {
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

// ---- a sound ----
// Music goes on in its own beginning, everything else until nothing is heard.
static void cut(Piece& piece, float silence) {
    Sound& sound = piece.sound;
    size_t end = static_cast<size_t>(piece.seconds * rate);
    if (piece.isMusic) {
        sound.Reach(end);
        for (auto* wave : {&sound.left, &sound.right})
            for (size_t i = end; i < wave->size(); ++i) (*wave)[i % end] += (*wave)[i];
    } else {
        end = sound.Length();
        while (end > 1 && std::max(std::abs(sound.left[end - 1]), std::abs(sound.right[end - 1])) < silence) --end;
    }
    sound.Resize(end);
}

// The mixer adds them up, so each leaves room: what is loudest is pressed together.
static void soften(Sound& sound, float scale) {
    constexpr float clear = .3f, rest = .48f - clear;
    for (auto* wave : {&sound.left, &sound.right})
        for (float& w : *wave) {
            const float size = std::abs(w *= scale);
            if (size > clear) w *= (clear + rest * std::tanh((size - clear) / rest)) / size;
        }
}

static Sound soundOf(const std::string& text) {
    Piece piece = PlayPiece(text);
    Sound& sound = piece.sound;
    if (piece.isMusic) {
        cut(piece, 0);
        AddHall(sound, true);
    } else {
        sound.Resize(sound.Length() + rate / 2);
        AddHall(sound, false);
        cut(piece, PeakOf(sound) / 500);
    }
    constexpr float music = -20, effects = -16;
    const float wanted =
        piece.isMusic ? music - LoudnessOfMusic(sound) : effects + 20 * std::log10(piece.loud) - LoudestOnAPhone(sound);
    soften(sound, std::pow(10.f, wanted / 20));
    return std::move(sound);
}

// ---- files ----
// Whole or not at all: another build may be making the same.
template <class F> static void place(const fs::path& path, F write) {
    fs::create_directories(path.parent_path());
    const fs::path half = path.string() + "." + std::to_string(getpid());
    write(half);
    fs::rename(half, path);
    fs::remove(half);  // renaming does nothing when both are links to the same file
}

static std::string extensionOf(const std::string& text) { return IsMusic(text) ? ".ogg" : ".wav"; }

class Cache {
public:
    explicit Cache(std::string sources) : sources_(std::move(sources)) {
        const char *given = std::getenv("XDG_CACHE_HOME"), *home = std::getenv("HOME");
        folder_ = (given ? fs::path(given) : fs::path(home ? home : "/tmp") / ".cache") / "nookly-art";
    }
    fs::path Find(const std::string& text) const {
        std::ostringstream name;
        name << std::hex << hashOf(sources_ + text, 14695981039346656037u) << hashOf(text + sources_, 1099511628211u)
             << extensionOf(text);
        const fs::path made = folder_ / name.str();
        if (!fs::exists(made))
            place(made, [&](auto& at) {
                std::ofstream file(at, std::ios::binary);
                file.exceptions(file.failbit | file.badbit);  // on a full disk: half a sound would stay here for good
                file << (IsMusic(text) ? PackedFile : WaveFile)(soundOf(text));
                file.close();
            });
        fs::last_write_time(made, fs::file_time_type::clock::now());  // or ForgetOld would take it for unused
        return made;
    }
    void ForgetOld() const {
        std::error_code goneMeanwhile;
        const auto longAgo = fs::file_time_type::clock::now() - std::chrono::days(14);
        for (auto& file : fs::directory_iterator(folder_)) {
            const std::string kind = file.path().extension();
            const bool isSound = kind == ".wav" || kind == ".ogg";  // drawings lie there too
            if (isSound && file.last_write_time(goneMeanwhile) < longAgo && !goneMeanwhile)
                fs::remove(file, goneMeanwhile);
        }
    }

private:
    static uint64_t hashOf(const std::string& text, uint64_t hash) {
        for (char c : text) hash = (hash ^ static_cast<uint8_t>(c)) * 1099511628211u;
        return hash;
    }
    std::string sources_;
    fs::path folder_;
};

static bool make(const std::string& line, const fs::path& folder, const Cache& cache) {
    const size_t colon = line.find(':');
    if (line.empty() || line[0] == '#') return true;
    try {
        fs::path first;
        std::istringstream names(line.substr(0, colon));
        for (std::string name; names >> name;) {
            const bool hasFolder = name.find('/') != name.npos;
            const fs::path made = cache.Find(line.substr(colon + 1));
            fs::path path = folder / (hasFolder ? name : "Sound/" + name + "_en");
            for (const char* old : {".wav", ".ogg"})
                if (made.extension() != old) fs::remove(path.string() + old);
            path += made.extension();
            if (first.empty())
                place(path, [&](auto& at) { fs::copy_file(made, at); });
            else
                place(path, [&](auto& at) { fs::create_hard_link(first, at); });
            if (first.empty()) first = path;
        }
        return true;
    } catch (const std::exception& e) {
        std::cerr << line.substr(0, colon) << ": " << e.what() << "\n";
        return false;
    }
}

int main(int argc, char** argv) {
    if (argc < 3) {
        std::cerr << "usage: sounds FILE FOLDER SOURCE...\n";
        return 2;
    }
    std::string sources;
    for (int i = 3; i < argc; ++i) sources += textOf(argv[i]);
    const Cache cache(sources);
    std::ifstream in(argv[1]);
    std::vector<std::string> lines;
    for (std::string line; std::getline(in, line);) {
        if (line.starts_with(' ') && !lines.empty())  // goes on from the one before
            lines.back() += line;
        else
            lines.push_back(line);
    }
    std::atomic<size_t> next = 0, bad = 0;
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back([&] {
            for (size_t n; (n = next++) < lines.size();) bad += !make(lines[n], argv[2], cache);
        });
    for (auto& thread : threads) thread.join();
    cache.ForgetOld();
    return bad > 0 || lines.empty();
}
