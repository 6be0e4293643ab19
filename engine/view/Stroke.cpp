// Millions of pixels a frame go through here, eight at a time, in the compiler's own vectors.
#include "engine/view/Stroke.h"

#include <cstring>
#include <vector>

#include "engine/view/Pixel.h"
#include "engine/view/Texture.h"

// All that follows goes into the two functions at the end, and is compiled there for their processors.
#pragma clang attribute push([[gnu::always_inline]], apply_to = function)
namespace {
using Eight [[gnu::vector_size(32)]] = uint32_t;
using Places [[gnu::vector_size(32)]] = int32_t;  // in parts of Slope::One
constexpr Places lanes{0, 1, 2, 3, 4, 5, 6, 7};

Eight load(const uint32_t* from) {
    Eight e;
    std::memcpy(&e, from, sizeof e);
    return e;
}
void store(uint32_t* to, Eight e) { std::memcpy(to, &e, sizeof e); }

// Loads the end of a row, where only the first `count` exist.
Eight load(const uint32_t* from, int count) {
    if (count >= 8) return load(from);
    Eight e{};
    for (int i = 0; i < count; ++i) e[i] = from[i];
    return e;
}
void store(uint32_t* to, Eight e, int count) {
    for (int i = 0; i < count; ++i) to[i] = e[i];
}

Eight picked(Eight from, Places lane) {
    return Eight{from[lane[0]], from[lane[1]], from[lane[2]], from[lane[3]],
                 from[lane[4]], from[lane[5]], from[lane[6]], from[lane[7]]};
}
// Any eight of sixteen.
Eight picked(Eight first, Eight second, Places lane) {
    return lane < 8 ? picked(first, lane & 7) : picked(second, lane & 7);
}

template <class T> T clamped(T v, T least, T most) {
    v = v < least ? least : v;
    return v > most ? most : v;
}
template <class T> T whole(T place) { return place >> 16; }
uint32_t fraction(int place) { return static_cast<uint32_t>(place) >> 8 & 255; }
Eight fraction(Places places) { return Eight(places) >> 8 & 255; }

struct Run {  // of pixels, in one row
    int x, y, count;
};

Run covered(const Stroke& s, const PixelBox& area, int y) {
    int64_t left = area.left, right = area.right;
    for (const Slope& edge : s.edges) {
        int64_t atZero = edge.At(0, y);
        bool startsOutside = atZero + edge.perX * left < 0, endsOutside = atZero + edge.perX * (right - 1) < 0;
        if (startsOutside && endsOutside) return {};
        if (startsOutside) left = (edge.perX - 1 - atZero) / edge.perX;
        if (endsOutside) right = atZero / -edge.perX + 1;
    }
    return {static_cast<int>(left), y, static_cast<int>(right - left)};
}

// A slope along a run. It stays between two whole numbers.
struct Ramp {
    int first, step, least, most;
    Ramp(const Slope& s, const Run& run, int least, int most)
        : first(static_cast<int>(s.At(run.x, run.y))), step(static_cast<int>(s.perX)), least(least), most(most) {}
    int At(int i) const { return clamped(first + step * i, least << 16, most << 16); }
    Places From(int i) const {
        return clamped(first + step * i + step * lanes, Places{} + (least << 16), Places{} + (most << 16));
    }
};

struct Tint {
    Ramp blue, green, red, alpha;
    Tint(const Stroke& s, const Run& run)
        : blue(s.color[0], run, 0, 255),
          green(s.color[1], run, 0, 255),
          red(s.color[2], run, 0, 255),
          alpha(s.color[3], run, 0, 255) {}
    Eight From(int i) const {
        Places a = whole(alpha.From(i));
        auto channel = [&](const Ramp& c) { return Eight(clamped(whole(c.From(i)), Places{}, a)); };
        return Eight(a) << 24 | channel(red) << 16 | channel(green) << 8 | channel(blue);
    }
};

// Where eight pixels of an upright stroke lie in a row of its texture: the same in all rows.
struct alignas(sizeof(Eight)) Columns {
    Places picks;     // counted from `first`
    Eight fractions;  // of the way to the next pixel
    int first;
};

// Paints a part of one stroke, run by run. What it puts on a run is a function: the eight pixels from the i-th on.
class Brush {
public:
    Brush(const Stroke& s, const PixelBox& area)
        : s_(s), color_(Tint(s, {s.area.left, s.area.top, 1}).From(0)), hides_(s.hides.Contains(area)) {
        auto isEven = [](const Slope& c) { return c.perX == 0 && c.perY == 0; };
        even_ = !s.grey && !s.glow && std::all_of(std::begin(s.color), std::end(s.color), isEven);
        onlyFades_ = even_ && color_[0] == alpha() * 0x01010101;
    }

    void Paint(const Run& run, uint32_t* pixels) {
        run_ = run;
        pixels_ = pixels;
        if (!s_.texture) return even_ ? put([c = color_](int) { return c; }) : tint([](int) { return ~Eight{}; });
        Ramp u(s_.u, run, s_.part.left, s_.part.right - 1), v(s_.v, run, s_.part.top, s_.part.bottom - 1);
        if (s_.v.perX != 0 || s_.u.perY != 0 || std::abs(s_.u.perX) > 2 * Slope::One)
            turn(u, v);
        else if (liesOnPixels() && fraction(v.At(0)) == 0)
            copy(row(whole(v.At(0))) + whole(u.At(0)));
        else
            stretch(u, v.At(0), v.most);
    }

private:
    uint32_t alpha() const { return pixel::Alpha(color_[0]); }
    const uint32_t* row(int y) const { return s_.texture->Read().data() + y * s_.texture->width; }
    int restOf(const uint32_t* pixel) const { return static_cast<int>(row(s_.texture->height) - pixel); }
    bool liesOnPixels() const {  // with its whole width, so that all its parts are painted alike
        int64_t left = whole(s_.u.At(s_.area.left, 0));
        bool inside = left >= s_.part.left && left + s_.area.Width() <= s_.part.right;
        return inside && s_.u.perX == Slope::One && s_.u.first % Slope::One == 0;
    }

    template <class F> void put(F front) const {
        uint32_t* to = pixels_;
        int i = 0, count = run_.count;
        if (hides_)
            for (; i + 8 <= count; i += 8) store(to + i, front(i));
        else
            for (; i + 8 <= count; i += 8) store(to + i, pixel::Over(front(i), load(to + i)));
        if (i < count) store(to + i, pixel::Over(front(i), load(to + i, count - i)), count - i);
    }

    template <class F> void tint(F plain) const {
        if (onlyFades_ && alpha() == 255) return put(plain);
        if (onlyFades_) return put([=, to = alpha()](int i) { return pixel::Faded(plain(i), to); });
        if (even_) return put([=, c = color_](int i) { return pixel::Tinted(plain(i), c); });
        put([=, shade = Tint(s_, run_), grey = static_cast<uint32_t>(s_.grey),
             glow = static_cast<uint32_t>(s_.glow)](int i) {
            Eight tinted = pixel::Tinted(plain(i), shade.From(i));
            if (grey) tinted = pixel::Between(tinted, pixel::Grey(tinted), grey);
            return glow ? pixel::Between(tinted, pixel::Alpha(tinted) * 0x01010101, glow) : tinted;
        });
    }

    void copy(const uint32_t* from) const {
        tint([=, rest = restOf(from)](int i) { return load(from + i, rest - i); });
    }

    // Upright: two rows of the texture are mixed once, and faded on the way. Then eight pixels are picked from sixteen.
    void stretch(const Ramp& u, int v, int lastRow) {
        int start = whole(u.At(0)), end = whole(u.At(run_.count - 1));
        int from = std::min(start, end), to = std::min(std::max(start, end) + 1, u.most);
        thread_local std::vector<uint32_t> room;
        constexpr size_t readBeyond = 18;  // picks are made from sixteen pixels, and from their right neighbours
        room.resize(std::max(room.size(), static_cast<size_t>(u.most) + readBeyond));
        uint32_t* mixed = room.data();

        const uint32_t *upper = row(whole(v)), *lower = row(std::min(whole(v) + 1, lastRow));
        uint32_t all = onlyFades_ ? alpha() + alpha() / 128 : 256;  // parts of 256, where alpha has 255
        uint32_t ofLower = fraction(v) * all / 256;
        for (int x = from, width = s_.texture->width; x <= to; x += 8)
            store(mixed + x,
                  pixel::Mixed(load(upper + x, width - x), all - ofLower, load(lower + x, width - x), ofLower));

        auto between = [=, all = columns(u)](int i) {
            const Columns& c = all[static_cast<unsigned>(i) / 8];
            auto pick = [&](const uint32_t* p) { return picked(load(p), load(p + 8), c.picks); };
            return pixel::Between(pick(mixed + c.first), pick(mixed + c.first + 1), c.fractions);
        };
        onlyFades_ ? put(between) : tint(between);
    }

    const Columns* columns(const Ramp& u) {
        thread_local std::vector<Columns> all;
        if (run_.x == planned_.x && run_.count == planned_.count) return all.data();
        planned_ = run_;
        all.clear();
        for (int i = 0; i < run_.count; i += 8) {
            int first = whole(u.At(u.step < 0 ? i + 7 : i));
            all.push_back({whole(u.From(i)) - first, fraction(u.From(i)), first});
        }
        return all.data();
    }

    // Any other way: each pixel is mixed from the four around its place.
    void turn(const Ramp& u, const Ramp& v) const {
        const int width = s_.texture->width, right = u.least < u.most ? 1 : 0, down = v.least < v.most ? 1 : 0;
        const Places lastX = Places{} + (u.most - right), lastY = Places{} + (v.most - down);
        tint([=, upper = row(0), lower = row(down)](int i) {
            Places x = u.From(i), y = v.From(i);
            Places left = clamped(whole(x), Places{}, lastX), top = clamped(whole(y), Places{}, lastY);
            Eight toRight = Eight(x - (left << 16)) >> 8, toLower = Eight(y - (top << 16)) >> 8;
            auto pick = [p = top * width + left](const uint32_t* t) {
                return Eight{t[p[0]], t[p[1]], t[p[2]], t[p[3]], t[p[4]], t[p[5]], t[p[6]], t[p[7]]};
            };
            return pixel::Between(pixel::Between(pick(upper), pick(upper + right), toRight),
                                  pixel::Between(pick(lower), pick(lower + right), toRight), toLower);
        });
    }

    const Stroke& s_;
    Eight color_;  // of an even tint
    bool hides_, even_, onlyFades_;
    Run run_{}, planned_{};       // the last one that `columns` were made for
    uint32_t* pixels_ = nullptr;  // of the run
};

void paint(const Stroke& s, uint32_t* pixels, int width, const PixelBox& area) {
    Brush brush(s, area);
    for (int y = area.top; y < area.bottom; ++y)
        if (Run run = covered(s, area, y); run.count > 0) brush.Paint(run, pixels + y * width + run.x);
}
#pragma clang attribute pop

#ifdef __x86_64__  // once more for the processors whose registers hold all eight
[[gnu::target("avx2")]] void paintWide(const Stroke& s, uint32_t* pixels, int width, const PixelBox& area) {
    paint(s, pixels, width, area);
}
#endif
}  // namespace

void Stroke::Paint(uint32_t* pixels, int width, const PixelBox& within) const {
    const PixelBox seen = area.Common(within);
    if (seen.IsEmpty()) return;
#ifdef __x86_64__
    if (__builtin_cpu_supports("avx2")) return paintWide(*this, pixels, width, seen);
#endif
    paint(*this, pixels, width, seen);
}
