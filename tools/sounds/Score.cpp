#include "tools/sounds/Score.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <sstream>
#include <stdexcept>

#include "tools/sounds/Instruments.h"

using Words = std::vector<std::string>;

static Words wordsOf(const std::string& text) {
    std::istringstream in(text);
    return {std::istream_iterator<std::string>(in), {}};
}

static Words split(const std::string& text, char at) {
    std::istringstream in(text);
    Words parts;
    for (std::string part; std::getline(in, part, at);) parts.push_back(part);
    return parts;
}

// ---- notes and chords ----
static double noteOf(const std::string& name) {  // C4, F#5, Bb3; C alone is far below
    static const std::map<char, int> steps{{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5}, {'G', 7}, {'A', 9}, {'B', 11}};
    const auto step = steps.find(name.at(0));
    if (step == steps.end()) throw std::runtime_error("no note " + name);
    double note = step->second + 12;
    for (char c : name.substr(1)) note += c == '#' ? 1 : c == 'b' ? -1 : 12 * (c - '0');
    return note;
}

// The note in the octave that begins at `lowest`: neighbouring chords then move little.
static double near(double note, double lowest) { return lowest + std::fmod(note - lowest + 120, 12); }

struct Chord {
    double bass = 0;
    std::map<char, double> tones;  // root, third, fifth, and what the name adds, or the octave

    explicit Chord(const std::string& name) {  // C, Am, G7, Fmaj7, C/E
        static const std::map<std::string, std::vector<int>> kinds{
            {"", {4, 7, 12}},   {"m", {3, 7, 12}}, {"7", {4, 7, 10}},    {"maj7", {4, 7, 11}},
            {"m7", {3, 7, 10}}, {"6", {4, 7, 9}},  {"sus4", {5, 7, 12}}, {"add9", {4, 7, 14}}};
        const Words over = split(name, '/');
        const size_t length = over[0].size() > 1 && (over[0][1] == '#' || over[0][1] == 'b') ? 2 : 1;
        const auto kind = kinds.find(over[0].substr(length));
        if (kind == kinds.end()) throw std::runtime_error("no chord " + name);
        const double root = noteOf(over[0].substr(0, length));
        bass = over.size() > 1 ? noteOf(over[1]) : root;
        tones = {
            {'r', root}, {'t', root + kind->second[0]}, {'f', root + kind->second[1]}, {'s', root + kind->second[2]}};
    }
    // A single tone lies above the bass, what sounds together above `lowest`. A capital is an octave higher.
    std::vector<double> Play(const std::string& step, double lowest) const {
        const double deep = near(bass, lowest);
        std::vector<double> notes;
        for (char tone : step) {
            const char plain = static_cast<char>(std::tolower(tone));
            const double octave = plain == tone ? 0 : 12;
            if (step.size() > 1)
                notes.push_back(near(tones.at(plain), lowest + 12) + octave);
            else
                notes.push_back((plain == 'r' ? deep : near(tones.at(plain), deep)) + octave);
        }
        std::ranges::sort(notes);
        return notes;
    }
};

// How an instrument accompanies: what it does with a chord, in equal steps.
static const std::map<std::string, std::string> manners{{"held", "tfs"},
                                                        {"rolling", "r f R T F T R f"},
                                                        {"broken", "r f t f"},
                                                        {"picked", "r f R T f R T f"},
                                                        {"waltz", "r tfs tfs"},
                                                        {"swing", ". tfs . tfs"},
                                                        {"steady", "r - - - f - R -"},
                                                        {"root", "r"}};

// ---- a layer: an instrument and what it plays in each part ----
struct Layer {
    float loud = 1;
    Words instruments;
    std::string manner;
    double beat = 0;
    std::map<std::string, Words> parts;  // one without a name is all there is

    explicit Layer(const std::string& text) {
        Words words = wordsOf(text);
        size_t at = 0;
        auto next = [&] { return at < words.size() ? words[at++] : throw std::runtime_error("too little in" + text); };
        std::string word = next();
        if (word.back() == '%') {
            loud = std::stof(word) / 100;
            word = next();
        }
        instruments = split(word, '+');
        word = next();
        if (manners.contains(word)) {
            manner = word;
            word = next();
        }
        beat = std::stod(word);
        ReadParts({words.begin() + static_cast<std::ptrdiff_t>(at), words.end()});
    }
    void ReadParts(const Words& words) {
        Words names, notes;
        auto keep = [&] {
            for (auto& name : names) parts[name] = notes;
            names.clear();
            notes.clear();
        };
        for (auto& word : words) {
            if (word.back() == ':') {  // several names in a row share what follows
                if (!notes.empty()) keep();
                names.push_back(word.substr(0, word.size() - 1));
            } else if (word[0] == 'x') {
                const Words once = notes;
                for (int i = std::stoi(word.substr(1)); i > 1; --i) notes.insert(notes.end(), once.begin(), once.end());
            } else {
                notes.push_back(word);
            }
        }
        if (names.empty()) names = {""};
        keep();
    }
    double SecondsOf(const std::string& part) const {
        const auto found = parts.find(part);
        if (found == parts.end()) return 0;
        const auto bars = std::ranges::count(found->second, "/");
        return beat * static_cast<double>(found->second.size() - static_cast<size_t>(bars));
    }
};

// ---- playing ----
// In music a hand plays: no two notes are quite the same, and the first of a bar is firmer.
class Player {
public:
    Player(Sound& out, const Layer& layer, bool isMusic, int place)
        : out_(out), layer_(layer), isMusic_(isMusic), hand_(static_cast<uint32_t>(place) + 1), side_(sideOf(place)) {}

    void Play(const Words& notes, double start) {
        bool beginsBar = true;
        double now = start;
        for (size_t i = 0; i < notes.size(); ++i) {
            if (notes[i] == "/") {
                beginsBar = true;
                continue;
            }
            if (notes[i] != "-" && notes[i] != ".") {
                double seconds = layer_.beat;
                for (size_t n = i + 1; n < notes.size() && (notes[n] == "-" || notes[n] == "/"); ++n)
                    if (notes[n] == "-") seconds += layer_.beat;
                Strike(notes[i], now, seconds, beginsBar);
            }
            beginsBar = false;
            now += layer_.beat;
        }
    }

private:
    static float sideOf(int place) { return (place % 2 == 0 ? -.1f : .1f) * static_cast<float>(std::min(place, 3)); }

    void Strike(std::string word, double start, double seconds, bool beginsBar) {
        float touch = isMusic_ && beginsBar ? 1.1f : 1;
        if (word.back() == '!') {
            touch = 1.35f;
            word.pop_back();
        }
        if (!layer_.manner.empty()) return Accompany(Chord(word), start, seconds);
        Together(split(word, '+'), start, seconds, touch);
    }

    void Accompany(const Chord& chord, double start, double seconds) {
        const Words steps = wordsOf(manners.at(layer_.manner));
        const double step = seconds / static_cast<double>(steps.size());
        for (size_t i = 0; i < steps.size(); ++i) {
            if (steps[i] == "-" || steps[i] == ".") continue;
            size_t end = i + 1;
            while (end < steps.size() && steps[end] == "-") ++end;
            for (auto& name : layer_.instruments) {
                const Instrument& with = Instrument::Named(name);
                double later = 0;
                for (double tone : chord.Play(steps[i], with.lowest)) {
                    Sing(with,
                         {start + step * static_cast<double>(i) + later, step * static_cast<double>(end - i), tone,
                          tone},
                         i == 0 ? 1 : .85f);
                    later += isMusic_ ? .011 : 0;  // a hand does not reach all at once
                }
            }
        }
    }

    void Together(const Words& notes, double start, double seconds, float touch) {
        for (auto& name : layer_.instruments)
            for (auto& note : notes) {
                const Words ends = split(note, '>');
                Sing(Instrument::Named(name), {start, seconds, noteOf(ends.front()), noteOf(ends.back())}, touch);
            }
    }

    void Sing(const Instrument& with, Note note, float touch) {
        if (isMusic_) {
            touch *= 1 + .12f * hand_.Next();
            note.start += .006 * (1 + hand_.Next());
        }
        note.touch = touch;
        note.loud = layer_.loud * touch;
        note.seed = ++count_;
        note.side = count_ % 2 == 0 ? -.15f : .15f;
        if (isMusic_)  // the bass is in the middle
            note.side = side_ * std::clamp(static_cast<float>(note.from - 45) / 15, 0.f, 1.f);
        with.Play(out_, note);
    }

    Sound& out_;
    const Layer& layer_;
    const bool isMusic_;
    Noise hand_;
    const float side_;
    uint32_t count_ = 0;
};

// What is shorter than its part is repeated until that is over.
static void playPart(Player& player, const Layer& layer, const std::string& part, double start, double seconds) {
    const double once = layer.SecondsOf(part);
    if (once == 0) return;
    const double times = seconds / once;
    if (std::abs(times - std::round(times)) > 1e-4)
        throw std::runtime_error(layer.instruments[0] + " plays " + std::to_string(once) + " s in part '" + part +
                                 "' of " + std::to_string(seconds) + " s");
    for (int i = 0; i < std::lround(times); ++i) player.Play(layer.parts.at(part), start + once * i);
}

bool IsMusic(const std::string& text) { return wordsOf(text.substr(0, text.find('|'))).at(0) == "loop"; }

Piece PlayPiece(const std::string& text) {
    Piece piece;
    piece.isMusic = IsMusic(text);
    Words order{""};
    std::vector<Layer> layers;
    for (auto& layer : split(text, '|')) {
        const Words words = wordsOf(layer);
        if (words.at(0) != "loop")
            layers.emplace_back(layer);
        else if (words.size() > 1)
            order = {words.begin() + 1, words.end()};
    }
    std::vector<Player> players;
    for (auto& layer : layers) {
        players.emplace_back(piece.sound, layer, piece.isMusic, static_cast<int>(players.size()));
        piece.loud = std::max(piece.loud, layer.loud);
    }
    for (auto& part : order) {
        double seconds = 0;
        for (auto& layer : layers) seconds = std::max(seconds, layer.SecondsOf(part));
        if (seconds == 0) throw std::runtime_error("nobody plays part " + part);
        for (size_t i = 0; i < layers.size(); ++i)
            if (piece.isMusic)
                playPart(players[i], layers[i], part, piece.seconds, seconds);
            else if (layers[i].parts.contains(part))
                players[i].Play(layers[i].parts.at(part), piece.seconds);
        piece.seconds += seconds;
    }
    return piece;
}
