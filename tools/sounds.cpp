// Makes the game's sounds and music, one from each line of text.  sounds FILE FOLDER
//
//   ui_coin ui_ticket: bell .07 E6 B6                      the same for several names
//   m_bomb: drum C3>C1 | 40% air .5 C4                     layers sound together
//   music_main: loop | pad+harp+bass 2.4 C Em Am F | flute .6 E5 - G5 .
//
// A layer is an instrument, the seconds of one note, and the notes: C5, C5+E5 together, C5>C6 gliding, - holds the last
// one, . is a rest, / only parts bars. Pad, harp and bass are told chords instead. "x4" plays what stands before it
// four times, "40%" makes a layer softer. A name without a folder becomes Sound/NAME_en.wav.
#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <numbers>
#include <sstream>
#include <thread>
#include <vector>

#include <unistd.h>

namespace fs = std::filesystem;
constexpr int rate = 44100;
constexpr double pi = std::numbers::pi;
using Notes = std::vector<double>;  // half tones, C4 is 60

struct Partial {
    double pitch, loud, lasts;  // against the first
};
struct Instrument {
    double loud;
    double attack;   // seconds
    double fades;    // seconds until little is left; 0: as long as it is held
    double breath;   // share of noise around the pitch
    double vibrato;  // half tones
    std::vector<Partial> partials;
};
static const std::map<std::string, Instrument> instruments{
    {"bell", {.5, .002, 1.1, 0, 0, {{1, 1, 1}, {2, .3, .7}, {3.01, .16, .45}, {4.17, .1, .3}, {5.43, .05, .2}}}},
    {"glass", {.5, .002, .7, 0, 0, {{1, 1, 1}, {2.76, .22, .5}, {5.4, .08, .25}}}},
    {"wood", {.7, .002, .3, 0, 0, {{1, 1, 1}, {3.93, .2, .2}, {9.2, .04, .08}}}},
    {"pluck", {.6, .003, .8, 0, 0, {{1, 1, 1}, {2, .4, .7}, {3, .2, .5}, {4, .1, .35}, {5, .04, .25}}}},
    {"flute", {.4, .06, 0, .05, .12, {{1, 1, 1}, {2, .16, 1}, {3, .05, 1}}}},
    {"horn", {.4, .04, 0, 0, .05, {{1, 1, 1}, {2, .5, 1}, {3, .28, 1}, {4, .12, 1}, {5, .05, 1}}}},
    {"drum", {.9, .003, .45, 0, 0, {{1, 1, 1}, {1.59, .3, .5}, {2.3, .12, .3}}}},
    {"air", {.5, .12, 0, 1, 0, {}}},
    {"crack", {.5, .002, .16, 1, 0, {}}},
    {"pad", {.045, .5, 0, 0, 0, {{.998, 1, 1}, {1.002, 1, 1}, {2, .25, 1}, {3, .08, 1}}}},
    {"harp", {.22, .004, 1.1, 0, 0, {{1, 1, 1}, {2, .35, .6}, {3, .14, .4}, {4, .06, .3}}}},
    {"bass", {.4, .012, 1.6, 0, 0, {{1, 1, 1}, {2, .3, .6}, {3, .08, .4}}}}};

struct Sound {
    std::vector<float> left, right;
    void resize(size_t n) {
        left.resize(n);
        right.resize(n);
    }
};

// From a table, since music is made of a hundred million of them. A whole turn is all 32 bits.
static float sine(uint32_t turn) {
    constexpr uint32_t bits = 12, rest = 32 - bits;
    static const auto table = [] {
        std::vector<float> t((1 << bits) + 1);
        for (size_t i = 0; i < t.size(); ++i)
            t[i] = static_cast<float>(std::sin(2 * pi * static_cast<double>(i) / (1 << bits)));
        return t;
    }();
    const float* at = &table[turn >> rest];
    return at[0] + (at[1] - at[0]) * static_cast<float>(turn & ((1u << rest) - 1)) / (1u << rest);
}
static uint32_t turns(double n) { return static_cast<uint32_t>(static_cast<int64_t>(n * 4294967296.0)); }

static double hertz(double note) { return 440 * std::exp2((note - 69) / 12); }

// ---- one note ----
struct Note {
    double start, seconds, from, to, loud, side;  // side: -1 left to 1 right
};

struct Breath {  // noise through a filter that lets the pitch pass
    float level, fade;
    uint32_t noise;
    float width = 0, low = 0, band = 0;
    float next() {
        noise = noise * 1664525 + 1013904223;
        float in = static_cast<float>(noise >> 8) / (1 << 23) - 1;
        low += width * band;
        band += width * (in - low - .5f * band);
        level *= fade;
        return band * level;
    }
};

static void play(Sound& out, const Instrument& with, const Note& n) {
    struct Voice {
        uint32_t turn, step;
        float level, fade;
    };
    constexpr size_t steady = 64;  // samples for which the pitch stays
    double lasts = with.fades > 0 ? with.fades : n.seconds + .12;
    auto first = static_cast<size_t>(n.start * rate), count = static_cast<size_t>(lasts * rate);
    if (out.left.size() < first + count) out.resize(first + count);
    auto fadeOver = [&](double seconds) {
        return static_cast<float>(with.fades > 0 ? std::exp(-5 / (seconds * rate)) : 1);
    };
    std::vector<Voice> voices;
    for (auto& p : with.partials) voices.push_back({0, 0, static_cast<float>(p.loud), fadeOver(with.fades * p.lasts)});
    Breath breath{static_cast<float>(with.breath), fadeOver(with.fades), static_cast<uint32_t>(first) + 1};
    for (size_t i = 0; i < count; ++i) {
        double t = static_cast<double>(i) / rate;
        if (i % steady == 0) {
            double part = std::min(t / n.seconds, 1.), wobble = with.vibrato * std::min(t, 1.) * sine(turns(5.2 * t));
            double step = hertz(n.from + (n.to - n.from) * part * (2 - part) + wobble) / rate;
            for (size_t p = 0; p < voices.size(); ++p) voices[p].step = turns(step * with.partials[p].pitch);
            breath.width = static_cast<float>(2 * std::sin(pi * std::min(step, .16)));
        }
        float wave = with.breath > 0 ? breath.next() : 0;
        for (Voice& v : voices) {
            wave += sine(v.turn += v.step) * v.level;
            v.level *= v.fade;
        }
        double rise = t < with.attack ? .5 - .5 * std::cos(pi * t / with.attack) : 1,
               end = std::min(1., (lasts - t) / .1);
        wave *= static_cast<float>(with.loud * n.loud * rise * end);
        out.left[first + i] += wave * static_cast<float>(1 - n.side);
        out.right[first + i] += wave * static_cast<float>(1 + n.side);
    }
}

// ---- a layer ----
static double noteOf(const std::string& name) {  // C4, F#5, Bb3
    static const std::map<char, int> steps{{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5}, {'G', 7}, {'A', 9}, {'B', 11}};
    double note = steps.at(name.at(0)) + 12;
    for (char c : name.substr(1)) note += c == '#' ? 1 : c == 'b' ? -1 : 12 * (c - '0');
    return note;
}

static Notes chordOf(const std::string& name) {  // C, Am, G7, Fmaj7: its half tones from the root on
    static const std::map<std::string, Notes> kinds{
        {"", {0, 4, 7}},       {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}},   {"maj7", {0, 4, 7, 11}},
        {"m7", {0, 3, 7, 10}}, {"sus4", {0, 5, 7}}, {"add9", {0, 4, 7, 14}}};
    size_t root = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
    Notes notes = kinds.at(name.substr(root));
    for (double& n : notes) n += noteOf(name.substr(0, root));
    return notes;
}

// The note in the octave that begins at `lowest`: neighbouring chords then move little.
static double near(double note, double lowest) { return lowest + std::fmod(note - lowest + 120, 12); }

static void accompany(Sound& out, const std::string& as, const Instrument& with, const std::string& name, double start,
                      double seconds, double loud) {
    Notes chord = chordOf(name);
    if (as == "pad") {
        for (size_t i = 0; i < chord.size(); ++i)
            play(out, with, {start, seconds, near(chord[i], 55), near(chord[i], 55), loud, i % 2 == 0 ? -.3 : .3});
    } else if (as == "bass") {
        double root = near(chord[0], 36);
        play(out, with, {start, seconds / 2, root, root, loud, 0});
        play(out, with, {start + seconds * .625, seconds / 4, root + 7, root + 7, loud * .6, 0});
    } else {  // up and down the harp
        double root = near(chord[0], 48);
        for (int i = 0; i < 8; ++i) {
            int up = std::min(i, 8 - i);
            double note = root + chord[static_cast<size_t>(up) % 3] - chord[0] + 12 * (up / 3);
            play(out, with,
                 {start + seconds * i / 8, seconds / 8, note, note, loud * (i == 0 ? 1 : .75), .12 * up - .25});
        }
    }
}

static std::vector<std::string> split(const std::string& text, char at) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, at);) parts.push_back(part);
    return parts;
}

static double addLayer(Sound& out, const std::string& text, double& length) {  // answers how loud it is
    std::istringstream in(text);
    std::string who, word;
    double loud = 1, beat = 0;
    in >> who;
    if (who.back() == '%') {
        loud = std::stod(who) / 100;
        in >> who;
    }
    if (!(in >> beat)) throw std::runtime_error("no seconds for " + who);
    std::vector<std::string> notes;
    while (in >> word) {
        auto once = notes;
        for (int i = word[0] == 'x' ? std::stoi(word.substr(1)) : 0; i > 1; --i)
            notes.insert(notes.end(), once.begin(), once.end());
        if (word[0] != 'x' && word != "/") notes.push_back(word);
    }
    length = std::max(length, beat * static_cast<double>(notes.size()));
    for (auto& as : split(who, '+')) {
        const Instrument& with = instruments.at(as);
        for (size_t i = 0; i < notes.size(); ++i) {
            if (notes[i] == "-" || notes[i] == ".") continue;
            size_t end = i + 1;
            while (end < notes.size() && notes[end] == "-") ++end;
            double start = beat * static_cast<double>(i), seconds = beat * static_cast<double>(end - i);
            if (as == "pad" || as == "harp" || as == "bass") {
                accompany(out, as, with, notes[i], start, seconds, loud);
                continue;
            }
            for (auto& one : split(notes[i], '+')) {
                auto ends = split(one, '>');
                double side = i % 2 == 0 ? -.15 : .15;
                play(out, with, {start, seconds, noteOf(ends.front()), noteOf(ends.back()), loud, side});
            }
        }
    }
    return loud;
}

// ---- the room around it ----
class Room {
public:
    explicit Room(size_t apart) {
        for (size_t n : {1557, 1617, 1491, 1422, 1277, 1356}) echoes_.push_back({std::vector<float>(n + apart), 0, 0});
    }
    float operator()(float in) {
        float sum = 0;
        for (Echo& e : echoes_) {
            float& now = e.line[e.at];
            sum += now;
            e.dull += (now - e.dull) * .55f;  // walls swallow what is high
            now = in + e.dull * .74f;
            e.at = (e.at + 1) % e.line.size();
        }
        return sum / static_cast<float>(echoes_.size());
    }

private:
    struct Echo {
        std::vector<float> line;
        size_t at;
        float dull;
    };
    std::vector<Echo> echoes_;
};

static void addRoom(std::vector<float>& wave, size_t apart, float share, bool loops) {
    Room room(apart);
    if (loops)
        for (float w : wave) room(w);  // the end is still in the air when it begins anew
    for (float& w : wave) w += share * room(w);
}

// What the ear hears of it: its strongest tenth of a second, and of music all. A peak alone says little.
static double heard(const Sound& s, bool loops) {
    const size_t window = loops ? s.left.size() : rate / 10, step = std::max<size_t>(1, window / 4);
    double most = 0;
    for (size_t from = 0; from < s.left.size(); from += step) {
        double sum = 0;
        for (size_t i = from; i < std::min(from + window, s.left.size()); ++i)
            sum += s.left[i] * s.left[i] + s.right[i] * s.right[i];
        most = std::max(most, std::sqrt(sum / (2 * static_cast<double>(window))));
    }
    return most;
}

static Sound soundOf(const std::string& text) {
    Sound s;
    double length = 0, loud = 0;
    bool loops = false;
    for (auto& layer : split(text, '|')) {
        if (layer.find("loop") != layer.npos)
            loops = true;
        else
            loud = std::max(loud, addLayer(s, layer, length));
    }
    auto end = static_cast<size_t>(length * rate);
    size_t all = s.left.size();
    s.resize(loops ? std::max(all, end) : all + rate / 2);
    float most = 0;
    for (auto* wave : {&s.left, &s.right}) {
        for (size_t i = end; loops && i < wave->size(); ++i) (*wave)[i % end] += (*wave)[i];
        if (loops) wave->resize(end);
        addRoom(*wave, wave == &s.left ? 0 : 23, loops ? .35f : .2f, loops);
        for (float w : *wave) most = std::max(most, std::abs(w));
    }
    auto silent = [&](size_t i) { return std::max(std::abs(s.left[i]), std::abs(s.right[i])) < most / 500; };
    size_t last = s.left.size();
    while (!loops && last > 1 && silent(last - 1)) --last;
    s.resize(last);
    constexpr double effects = .16, music = .07, highest = .7;
    const double scale = std::min((loops ? music : effects) * loud / heard(s, loops), highest / most);
    for (auto* wave : {&s.left, &s.right})
        for (float& w : *wave) w *= static_cast<float>(scale);
    return s;
}

// Whole or not at all: another build may be making the same.
template <class F> static void place(const fs::path& path, F write) {
    fs::path half = path.string() + "." + std::to_string(getpid());
    write(half);
    fs::rename(half, path);
    fs::remove(half);
}

static void write(const Sound& s, const fs::path& path) {
    std::string data;
    auto number = [&](auto n) { data.append(reinterpret_cast<const char*>(&n), sizeof n); };
    auto bytes = static_cast<uint32_t>(4 * s.left.size());
    data += "RIFF";
    number(36 + bytes);
    data += "WAVEfmt ";
    number(uint32_t{16});
    for (uint16_t n : {1, 2}) number(n);
    for (uint32_t n : {rate, 4 * rate}) number(n);
    for (uint16_t n : {4, 16}) number(n);
    data += "data";
    number(bytes);
    for (size_t i = 0; i < s.left.size(); ++i)
        for (float w : {s.left[i], s.right[i]}) number(static_cast<int16_t>(std::lround(w * 32767)));
    std::ofstream(path, std::ios::binary) << data;
}

static bool make(const std::string& line, const fs::path& folder) {
    size_t colon = line.find(':');
    if (line.empty() || line[0] == '#') return true;
    try {
        fs::path first;
        for (auto& name : split(line.substr(0, colon), ' ')) {
            fs::path path = folder / (name.find('/') == name.npos ? "Sound/" + name + "_en.wav" : name + ".wav");
            fs::create_directories(path.parent_path());
            place(path, [&](const fs::path& at) {
                if (first.empty())
                    write(soundOf(line.substr(colon + 1)), at);
                else
                    fs::create_hard_link(first, at);
            });
            if (first.empty()) first = path;
        }
        return true;
    } catch (const std::exception& e) {
        std::cerr << line.substr(0, colon) << ": " << e.what() << "\n";
        return false;
    }
}

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: sounds FILE FOLDER\n";
        return 2;
    }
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
            for (size_t n; (n = next++) < lines.size();) bad += !make(lines[n], argv[2]);
        });
    for (auto& t : threads) t.join();
    return bad > 0 || lines.empty();
}
