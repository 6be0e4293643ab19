/*
 * Renders one note at a time, sample by sample, into a Sound. Named finds an instrument in a
 * table, and Play chooses the way: with partials or breath it sums turning arrows, filtered noise
 * and a short knock under one envelope; otherwise PlayString lets a burst of noise circle in a
 * delay line. SecondsOf decides how many samples are made, SecondsToFade how fast they die away.
 */
#include "tools/sounds/Instruments.h"

#include <algorithm>
#include <array>
#include <map>
#include <stdexcept>

// The overtones of a string or a pipe, each a little shorter than the one before. Two that differ a little float.
static std::vector<Partial> overtones(std::initializer_list<float> loud, float shorter = 0, float apart = 0) {
    std::vector<Partial> partials;
    float number = 1;
    for (float level : loud) {
        // With `shorter` at .45, the third overtone lasts 1 / (1 + .45 * 2) = .53 of the first.
        const float lasts = 1 / (1 + shorter * (number - 1));
        // A split overtone becomes two partials of half the level. Arrows has room for 16, so a
        // split list may hold at most eight levels.
        if (apart > 0) partials.push_back({number * (1 - apart), level / 2, lasts});
        partials.push_back({number * (1 + apart), apart > 0 ? level / 2 : level, lasts});
        ++number;
    }
    return partials;
}

const Instrument& Instrument::Named(const std::string& name) {
    // Built at the first call and kept until the program ends, so the returned references stay
    // valid. Where `rings` is left out it is 10 seconds, and the fading ends the note instead.
    static const std::map<std::string, Instrument> all{
        // struck
        {"piano",
         {.loud = .5f,
          .attack = .004f,
          .fades = 4.5f,
          .rings = .25f,
          .strike = .12f,
          .lowest = 48,
          .partials = overtones({1, .42f, .2f, .12f, .07f, .035f, .02f}, .45f, .0007f)}},
        {"marimba",
         {.loud = .6f, .fades = 1.1f, .strike = .12f, .partials = {{1, 1, 1}, {3.98f, .22f, .3f}, {9.9f, .06f, .1f}}}},
        {"box",
         {.loud = .4f,
          .fades = 2.6f,
          .strike = .08f,
          .lowest = 60,
          .partials = {{1, 1, 1}, {1.002f, .4f, .9f}, {2.01f, .12f, .6f}, {5.4f, .12f, .2f}, {8.9f, .04f, .1f}}}},
        {"bell",
         {.loud = .42f,
          .fades = 2,
          .strike = .25f,
          .partials = {{1, 1, 1}, {1.003f, .5f, .9f}, {2.002f, .22f, .6f}, {3.93f, .2f, .25f}, {6.8f, .09f, .1f}}}},
        {"glass",
         {.loud = .4f,
          .fades = 1.6f,
          .strike = .2f,
          .partials = {{1, 1, 1}, {1.004f, .5f, 1}, {2.76f, .25f, .5f}, {5.4f, .14f, .25f}, {8.9f, .06f, .12f}}}},
        {"wood",
         {.loud = .7f, .fades = .5f, .strike = .6f, .partials = {{1, 1, 1}, {3.98f, .3f, .25f}, {10.1f, .1f, .07f}}}},
        {"pop", {.loud = .8f, .fades = .16f, .strike = .3f, .partials = overtones({1, .25f, .1f}, .7f)}},
        {"drum",
         {.loud = .9f,
          .fades = .45f,
          .strike = 1,
          .partials = {{1, 1, 1}, {1.59f, .5f, .5f}, {2.3f, .3f, .35f}, {3.6f, .2f, .2f}}}},
        // plucked
        {"guitar", {.loud = .5f, .fades = 3.2f, .rings = .3f, .strike = .45f, .lowest = 40}},
        {"harp", {.loud = .5f, .fades = 5, .strike = .3f, .lowest = 48}},
        {"pluck", {.loud = .8f, .fades = 2.2f, .strike = .8f, .lowest = 48}},
        {"bass", {.loud = .8f, .fades = 3, .rings = .08f, .strike = .35f, .lowest = 33}},
        // blown and bowed
        {"flute",
         {.loud = .27f,
          .attack = .06f,
          .rings = .12f,
          .breath = .09f,
          .vibrato = .14f,
          .partials = overtones({1, .3f, .12f, .03f})}},
        {"reed",
         {.loud = .22f,
          .attack = .05f,
          .rings = .1f,
          .vibrato = .05f,
          .lowest = 50,
          .partials = overtones({1, .6f, .5f, .3f, .2f, .12f, .06f}, 0, .0012f)}},
        {"horn",
         {.loud = .19f,
          .attack = .05f,
          .rings = .14f,
          .vibrato = .06f,
          .partials = overtones({1, .8f, .6f, .4f, .27f, .16f, .1f, .06f})}},
        {"strings",
         {.loud = .15f,
          .attack = .35f,
          .rings = .5f,
          .vibrato = .06f,
          .lowest = 43,
          .partials = overtones({1, .5f, .3f, .16f, .08f, .04f}, 0, .002f)}},
        // noise
        {"air", {.loud = .5f, .attack = .12f, .rings = .12f, .breath = 1}},
        {"boom", {.loud = 1.3f, .fades = .8f, .breath = 1}},
        {"crack", {.loud = .5f, .fades = .16f, .breath = 1}},
        {"shaker", {.loud = 2.2f, .attack = .02f, .fades = .09f, .breath = 1}}};
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error("no instrument " + name);
    return found->second;
}

static double hertz(double note) { return 440 * std::exp2((note - 69) / 12); }

// High notes are shorter.
float Instrument::SecondsToFade(const Note& note) const {
    // Three octaves up halve the time: a piano's C4 takes 4.5 seconds, its C7 2.25. If `fades` is
    // 0, so is the result, which Arrows takes as no fading.
    return fades * static_cast<float>(std::exp2((60 - note.from) / 36));
}

float Instrument::SecondsOf(const Note& note) const {
    const float held = static_cast<float>(note.seconds) + rings;
    // A marimba's C4 held for one second could sound for 11, but has faded after 1.1. A piano's
    // stops at 1.25, long before its 4.5.
    return fades > 0 ? std::min(held, SecondsToFade(note)) : held;
}

// Noise through a filter that lets the pitch pass.
class Breath {
public:
    explicit Breath(uint32_t seed) : noise_(seed) {}
    // The limit keeps width_ below 1 (2 * sin(.16 * pi) is about .96), where the filter stays
    // stable. Until this is first called width_ is 0 and Next gives silence.
    void Follow(double pitch) { width_ = 2 * std::sin(pi * static_cast<float>(std::min(pitch / rate, .16))); }
    float Next() {
        const float in = noise_.Next();
        low_ += width_ * band_;
        // Uses the low_ of this very step; the last term damps the resonance, and less of it would
        // make the pitch ring out more sharply.
        band_ += width_ * (in - low_ - .5f * band_);
        return band_;
    }

private:
    Noise noise_;
    float width_ = 0, low_ = 0, band_ = 0;
};

// The partials of a note are arrows that turn with their pitch and shrink as they fade. All of them turn in one step of
// the processor.
class Arrows {
public:
    Arrows(const std::vector<Partial>& partials, float touch, float fades) : partials_(partials) {
        for (size_t i = 0; i < partials.size(); ++i) {
            // A soft touch weakens the higher partials more: at .5 a partial of pitch 3 keeps .5 *
            // .5 = .25 of its level, and the first keeps all. From pitch 5 on the loss grows no
            // further.
            x_[i] = partials[i].loud * std::pow(touch, std::min(partials[i].pitch - 1, 4.f));
            // After its time a partial is down to exp(-5), less than a hundredth.
            keeps_[i] = fades > 0 ? std::exp(-5 / (fades * partials[i].lasts * rate)) : 1;
        }
    }
    void Follow(double pitch) {
        for (size_t i = 0; i < partials_.size(); ++i) {
            const float turn = 2 * pi * static_cast<float>(pitch) * partials_[i].pitch / rate;
            // Beyond half the rate it would fold back as a wrong, lower tone. A size of 0 wipes
            // out the arrow, so the partial stays silent even if the pitch glides down again.
            const float size = turn < pi * .9f ? keeps_[i] : 0;  // what is too high to be heard
            across_[i] = size * std::cos(turn);
            up_[i] = size * std::sin(turn);
        }
    }
    float Next() {
        float sum = 0;
        // The count is fixed so that the loop can run as vectors. Unused places hold zeros and add
        // nothing.
        for (size_t i = 0; i < most; ++i) {
            // The new x waits in a local because y still needs the old one. Arrows start with y at
            // 0, so a note begins without a click.
            const float x = x_[i] * across_[i] - y_[i] * up_[i];
            y_[i] = x_[i] * up_[i] + y_[i] * across_[i];
            x_[i] = x;
            sum += y_[i];
        }
        return sum;
    }

private:
    static constexpr size_t most = 16;
    const std::vector<Partial>& partials_;
    std::array<float, most> x_{}, y_{}, across_{}, up_{}, keeps_{};
};

void Instrument::Play(Sound& out, const Note& note) const {
    if (partials.empty() && breath == 0) return PlayString(out, note);
    constexpr size_t steady = 64;  // samples for which the pitch stays
    // A very short note spends its second half falling silent, so the release never starts before
    // the note does.
    const float seconds = SecondsOf(note), release = std::min(.1f, seconds / 2);
    const auto first = static_cast<size_t>(note.start * rate), count = static_cast<size_t>(seconds * rate);
    out.Reach(first + count);
    Arrows arrows(partials, note.touch, SecondsToFade(note));
    Breath air(note.seed);
    Noise noise(note.seed);
    float knock = strike * note.touch, dull = 0, airFades = 1;
    const float airKeeps = fades > 0 ? std::exp(-5 / (fades * rate)) : 1;
    for (size_t i = 0; i < count; ++i) {
        const float now = static_cast<float>(i) / rate;
        if (i % steady == 0) {
            // The glide is fast at first and slows into its goal: from 60 to 64, half of the time
            // gives .5 * 1.5 = .75 of the way, which is 63. After the note's own seconds it rests
            // there while the sound rings on.
            const double part = std::min(now / note.seconds, 1.);
            // Vibrato sets in after .2 seconds and is full at .7, so short notes stay straight.
            const float wobble = vibrato * std::clamp(2 * now - .4f, 0.f, 1.f) * std::sin(2 * pi * 5.2f * now);
            const double pitch = hertz(note.from + (note.to - note.from) * part * (2 - part) + wobble);
            arrows.Follow(pitch);
            air.Follow(pitch);
        }
        float wave = partials.empty() ? 0 : arrows.Next();
        if (breath > 0) wave += air.Next() * breath * (airFades *= airKeeps);
        // The knock loses .7 percent with each sample, and once it is too weak to matter the noise
        // is no longer computed.
        if (knock > 1e-4f) {
            dull += .5f * (noise.Next() - dull);
            wave += dull * knock;
            knock *= .993f;
        }
        // Half a cosine, without corners at either end. An attack of 0 never reaches the division.
        const float rise = now < attack ? .5f - .5f * std::cos(pi * now / attack) : 1;
        const float end = std::min(1.f, (seconds - now) / release);
        out.Add(first + i, wave * loud * note.loud * rise * end, note.side);
    }
}

// A knock runs to and fro on the string, and loses a little of what is high each time.
class String {
public:
    // `seconds` must be above 0, so an instrument without partials and breath needs `fades`.
    String(double pitch, float seconds, float bright, uint32_t seed) {
        const double period = rate / pitch;
        // The line holds whole samples, and the filter in Next supplies the rest. For a period of
        // 100.3 the length is 99, the mean adds .5 and `rest` is .8. Taking off .6 keeps `rest`
        // between .1 and 1.1, so tune_ stays well inside -1 to 1.
        const auto length = static_cast<size_t>(period - .6);
        const auto rest =
            static_cast<float>(period - .5 - static_cast<double>(length));  // the mean takes half a sample
        tune_ = (1 - rest) / (1 + rest);
        // The knock passes `pitch` times a second, so after `seconds` these losses multiply to a
        // thousandth.
        keeps_ = std::pow(10.f, -3 / (static_cast<float>(pitch) * seconds));
        line_.resize(length);
        Pluck(bright * static_cast<float>(pitch), seed);
    }
    float Next() {
        // The slot that is read is also the one written below, so a value comes round again after
        // the whole line.
        float& now = line_[at_];
        at_ = at_ + 1 == line_.size() ? 0 : at_ + 1;
        // The mean of two neighbours dulls the sound a little on each round; before_ must take the
        // old value before the slot is overwritten.
        const float mean = keeps_ * .5f * (now + before_);
        before_ = now;
        // An all-pass: it delays by a fraction of a sample and leaves the strength of all pitches
        // alone. Without it high notes would be out of tune.
        const float tuned = tune_ * (mean - now_) + in_;
        in_ = mean;
        return now = now_ = tuned;
    }

private:
    // With a soft finger, a fifth of its length from the end.
    void Pluck(float bright, uint32_t seed) {
        Noise noise(seed);
        // The noise is smoothed twice, with an edge at 12 times `bright` in hertz, so a firmer
        // touch lets more overtones through.
        const float clear = 1 - std::exp(-2 * pi * 12 * bright / rate);
        std::vector<float> knock(line_.size());
        float soft = 0, softer = 0;
        for (float& at : knock) {
            soft += clear * (noise.Next() - soft);
            at = softer += clear * (soft - softer);
        }
        float mean = 0, size = 0;
        for (size_t i = 0; i < line_.size(); ++i) {
            // Subtracting a copy shifted by a fifth of the line weakens every fifth overtone to
            // about .2, as plucking at that point does.
            line_[i] = knock[i] - .8f * knock[(i + line_.size() / 5) % line_.size()];
            mean += line_[i] / static_cast<float>(line_.size());
        }
        for (float& at : line_) {
            // A constant offset would pass through the mean undimmed and circle along with the
            // tone.
            at -= mean;
            size += at * at;
        }
        // Brings the strength to .5 whatever the pitch and brightness, so touch changes the colour
        // and `firm` in PlayString the loudness.
        for (float& at : line_) at *= .5f / std::sqrt(size / static_cast<float>(line_.size()));
    }

    std::vector<float> line_;
    size_t at_ = 0;
    float tune_ = 0, keeps_ = 0, before_ = 0, in_ = 0, now_ = 0;
};

void Instrument::PlayString(Sound& out, const Note& note) const {
    const float seconds = SecondsOf(note), release = std::min(.12f, seconds / 2);
    const auto first = static_cast<size_t>(note.start * rate), count = static_cast<size_t>(seconds * rate);
    out.Reach(first + count);
    // The pitch is fixed here for the whole note: strings take `from` and don't glide.
    String string(hertz(note.from), SecondsToFade(note), strike * note.touch, note.seed);
    // Thirty half tones up double the level, so note 90 is twice as strong as C4 and note 30 half
    // as strong.
    const float firm =
        loud * note.loud * static_cast<float>(std::exp2((note.from - 60) / 30));  // short strings are weak
    for (size_t i = 0; i < count; ++i) {
        const float now = static_cast<float>(i) / rate;
        // The line starts at full strength, so one millisecond of rise avoids a click and still
        // sounds plucked.
        const float rise = std::min(1.f, now / .001f), end = std::min(1.f, (seconds - now) / release);
        out.Add(first + i, string.Next() * firm * rise * end, note.side);
    }
}
