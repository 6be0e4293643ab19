#include "tools/sounds/Hall.h"

#include <algorithm>

// ---- the hall ----
namespace {
struct Line {  // what comes out was put in some time ago
    explicit Line(size_t length) : wave(length) {}
    float& Next() {
        at = at + 1 == wave.size() ? 0 : at + 1;
        return wave[at];
    }
    std::vector<float> wave;
    size_t at = 0;
    float dull = 0;
};

class Hall {
public:
    // The lengths are samples: echoes of such lengths seldom fall together. `wider` parts the halls of the two ears.
    Hall(size_t wider, float lasts) : lasts_(lasts) {
        for (size_t length : {1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617}) echoes_.emplace_back(length + wider);
        for (size_t length : {556, 441, 341, 225}) corners_.emplace_back(length + wider);
    }
    float Next(float in) {
        float sum = 0;
        for (Line& echo : echoes_) {
            float& now = echo.Next();
            sum += now;
            echo.dull += (now - echo.dull) * .6f;  // walls swallow what is high
            now = in + echo.dull * lasts_;
        }
        sum /= static_cast<float>(echoes_.size());
        for (Line& corner : corners_) {  // they make many of each echo, so that none is heard alone
            float& now = corner.Next();
            const float old = now;
            now = sum + .5f * old;
            sum = old - .5f * now;
        }
        return sum;
    }

private:
    const float lasts_;
    std::vector<Line> echoes_, corners_;
};
}  // namespace

void AddHall(Sound& sound, bool isMusic) {
    const float lasts = isMusic ? .86f : .74f, share = isMusic ? .3f : .22f;
    for (auto* wave : {&sound.left, &sound.right}) {
        Hall hall(wave == &sound.left ? 0 : 23, lasts);
        if (isMusic)
            for (float w : *wave) hall.Next(w);  // the end is still in the air when it begins anew
        for (float& w : *wave) w += share * hall.Next(w);
    }
}

// ---- the ear ----
namespace {
class Filter {
public:
    // Both are of second order. The first takes away what lies below `edge` hertz, the second lifts what lies above.
    static Filter HighPass(float edge, float quality) {
        const float k = std::tan(pi * edge / rate), a0 = 1 + k / quality + k * k;
        return {1 / a0, -2 / a0, 1 / a0, 2 * (k * k - 1) / a0, (1 - k / quality + k * k) / a0};
    }
    static Filter HighShelf(float edge, float quality, float decibels) {
        const float k = std::tan(pi * edge / rate), high = std::pow(10.f, decibels / 20),
                    middle = std::pow(high, .4997f);
        const float a0 = 1 + k / quality + k * k;
        return {(high + middle * k / quality + k * k) / a0, 2 * (k * k - high) / a0,
                (high - middle * k / quality + k * k) / a0, 2 * (k * k - 1) / a0, (1 - k / quality + k * k) / a0};
    }
    float Next(float in) {
        const float out = b0 * in + x;
        x = b1 * in - a1 * out + y;
        y = b2 * in - a2 * out;
        return out;
    }
    float b0, b1, b2, a1, a2, x = 0, y = 0;
};

// The strength in windows that overlap by three quarters.
std::vector<double> powers(const Sound& sound, std::vector<Filter> filters, size_t window) {
    const size_t step = window / 4;
    std::vector<double> steps(sound.Length() / step + 1), windows;
    for (auto* wave : {&sound.left, &sound.right}) {
        auto ear = filters;
        for (size_t i = 0; i < wave->size(); ++i) {
            float w = (*wave)[i];
            for (Filter& filter : ear) w = filter.Next(w);
            steps[i / step] += w * w;
        }
    }
    for (size_t i = 0; i < steps.size(); ++i) {
        double sum = 0;
        for (size_t n = i; n < std::min(i + 4, steps.size()); ++n) sum += steps[n];
        windows.push_back(sum / static_cast<double>(window));
    }
    return windows;
}

double meanAbove(const std::vector<double>& windows, double least) {
    double sum = 0, count = 0;
    for (double power : windows)
        if (power > least) {
            sum += power;
            ++count;
        }
    return count > 0 ? sum / count : 0;
}
float decibels(double power) { return static_cast<float>(10 * std::log10(std::max(power, 1e-12))); }
}  // namespace

// Filters, windows and limits are those of ITU-R BS.1770.
float LoudnessOfMusic(const Sound& sound) {
    const auto windows =
        powers(sound, {Filter::HighShelf(1681.97f, .7072f, 4), Filter::HighPass(38.135f, .5003f)}, rate * 2 / 5);
    constexpr double silence = 1.17e-7;  // -70 LUFS
    return decibels(meanAbove(windows, meanAbove(windows, silence) / 10)) - .691f;
}

float LoudestOnAPhone(const Sound& sound) {
    return decibels(std::ranges::max(powers(sound, {Filter::HighPass(250, .707f)}, rate / 10)) / 2);
}

float PeakOf(const Sound& sound) {
    float most = 0;
    for (auto* wave : {&sound.left, &sound.right})
        for (float w : *wave) most = std::max(most, std::abs(w));
    return most;
}
