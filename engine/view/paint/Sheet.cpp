#include "engine/view/paint/Sheet.h"

#include <array>
#include <charconv>

#include "engine/core/Error.h"

namespace paint {
std::optional<Color> ParseColor(std::string_view text) {
    if (!text.starts_with('#')) return std::nullopt;
    const std::string_view written = text.substr(1);
    const bool isShort = written.size() <= 4;
    std::string digits;
    for (char digit : written) digits.append(isShort ? 2 : 1, digit);
    if (digits.size() == 6) digits += "FF";
    uint32_t all = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), all, 16);
    const bool isRead = error == std::errc() && end == digits.data() + digits.size();
    if (digits.size() != 8 || !isRead) return std::nullopt;
    return Hex(all >> 8, static_cast<float>(all & 255) / 255);
}

Color ColorOf(std::string_view text) {
    const std::optional<Color> color = ParseColor(text);
    if (!color) throw Error("\"" + std::string(text) + "\" is no colour");
    return *color;
}

float FromEllipse(float x, float y, const Box& b) {
    float rx = b.w / 2, ry = b.h / 2, u = (x - b.x - rx) / rx, v = (y - b.y - ry) / ry;
    float length = std::hypot(u, v), slope = std::hypot(u / rx, v / ry);
    return slope < 1e-6f ? -std::min(rx, ry) : length * (length - 1) / slope;
}

float FromLine(float x, float y, Vector2 a, Vector2 b) {
    Vector2 way = b - a, to = Vector2{x, y} - a;
    float part = Clamp01((to.x * way.x + to.y * way.y) / (way.x * way.x + way.y * way.y + 1e-9f));
    return (to - way * part).Length();
}

float FromPolygon(float x, float y, const std::vector<Vector2>& corners) {
    float nearest = 1e18f, side = 1;
    for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
        Vector2 a = corners[i], b = corners[j], way = b - a, to = Vector2{x, y} - a;
        nearest = std::min(nearest, FromLine(x, y, a, b));
        const bool below = y >= a.y, above = y < b.y;
        const bool left = way.y * to.x < way.x * to.y;
        if (below == above && above == left) side = -side;  // a ray from the point crosses this edge
    }
    return side * nearest;
}

static Color colorOf(uint32_t pixel) { return Hex(pixel & 0xFFFFFF, static_cast<float>(pixel >> 24) / 255); }

Sheet::Sheet(const Texture& t) : Sheet(t.width, t.height) {
    std::transform(t.Read().begin(), t.Read().end(), pixels.begin(), &colorOf);
}

Box Sheet::Around(const std::vector<Vector2>& corners) {
    Vector2 min = corners[0], max = min;
    for (Vector2 c : corners) {
        min = {std::min(min.x, c.x), std::min(min.y, c.y)};
        max = {std::max(max.x, c.x), std::max(max.y, c.y)};
    }
    return Box::Between(min, max);
}

void Sheet::RoundBox(const Box& b, float radius, const Color& top, const Color& bottom) {
    RoundBox(b, radius, [&](float, float y, float) { return Mix(top, bottom, Clamp01((y - b.y) / b.h)); });
}

void Sheet::Ellipse(const Box& b, const Color& top, const Color& bottom) {
    Shape(
        b, [&](float x, float y) { return FromEllipse(x, y, b); },
        [&](float, float y, float) { return Mix(top, bottom, Clamp01((y - b.y) / b.h)); });
}

void Sheet::Line(Vector2 a, Vector2 b, float thick, const Color& c) {
    Shape(
        Around({a, b}).Grown(thick), [&](float x, float y) { return FromLine(x, y, a, b) - thick / 2; },
        [&](float, float, float) { return c; });
}

void Sheet::Shadow(const Box& b, float radius, float blur, const Color& c) {
    Each(b.Grown(blur * 2.6f), [&](int x, int y, float px, float py) {
        float d = FromRoundBox(px, py, b, radius + blur * 0.6f);
        if (d < 2.2f * blur) Put(x, y, c, 1 - Ease(-2.2f * blur, 2.2f * blur, d));
    });
}

void Sheet::Glow(const Box& b, const Color& c, float power) {
    Vector2 middle = b.Center();
    Each(b, [&](int x, int y, float px, float py) {
        float u = (px - middle.x) / b.w * 2, v = (py - middle.y) / b.h * 2, inside = 1 - u * u - v * v;
        if (inside > 0) Put(x, y, c, std::pow(inside, power));
    });
}

void Sheet::Draw(const Sheet& s, int right, int down, float alpha) {
    for (int y = std::max(0, top - down); y < std::min(s.h, bottom - down); ++y)
        for (int x = std::max(0, left - right); x < std::min(s.w, left + w - right); ++x) {
            const Color& c = s.At(x, y);
            Color& p = At(right + x, down + y);
            float rest = 1 - c.a * alpha;
            p = {p.r * rest + c.r * alpha, p.g * rest + c.g * alpha, p.b * rest + c.b * alpha,
                 p.a * rest + c.a * alpha};
        }
}

// ---- other sizes and places ----
namespace {
float weight(float x) {  // a soft cubic that keeps edges
    x = std::fabs(x);
    constexpr float b = 0.1f, k = 0.45f;
    if (x < 1) return ((12 - 9 * b - 6 * k) * x * x * x + (-18 + 12 * b + 6 * k) * x * x + (6 - 2 * b)) / 6;
    if (x < 2)
        return ((-b - 6 * k) * x * x * x + (6 * b + 30 * k) * x * x + (-12 * b - 48 * k) * x + (8 * b + 24 * k)) / 6;
    return 0;
}

Color bounded(const Color& sum) {
    const float a = Clamp01(sum.a);
    return {std::clamp(sum.r, 0.f, a), std::clamp(sum.g, 0.f, a), std::clamp(sum.b, 0.f, a), a};
}

// Of which pixels one of the scaled line is made.
struct Mixture {
    int first;
    std::vector<float> parts;  // one in all

    Mixture(float middle, float wide, int length) : first(std::max(0, static_cast<int>(middle - 2 * wide))) {
        const int last = std::min(length - 1, static_cast<int>(middle + 2 * wide));
        float total = 0;
        for (int k = first; k <= last; ++k) {
            parts.push_back(weight((static_cast<float>(k) + 0.5f - middle) / wide));
            total += parts.back();
        }
        for (float& part : parts) part /= total;
    }
    Color Of(const Color* line) const {
        Color sum{0, 0, 0, 0};
        const Color* from = line + first;
        for (size_t k = 0; k < parts.size(); ++k) {
            const float part = parts[k];
            sum = {sum.r + from[k].r * part, sum.g + from[k].g * part, sum.b + from[k].b * part,
                   sum.a + from[k].a * part};
        }
        return bounded(sum);
    }
};

std::vector<Mixture> mixturesOf(int length, int scaled) {
    const float step = static_cast<float>(length) / static_cast<float>(scaled);
    std::vector<Mixture> all;
    for (int i = 0; i < scaled; ++i)
        all.emplace_back((static_cast<float>(i) + 0.5f) * step, std::max(1.f, step), length);
    return all;
}

// place(y) tells where row y of the new size goes. Of the old one it keeps as many rows as one of the new is made of.
template <class Rows, class Place> void scale(int w, int h, const Rows& rows, int width, int height, Place place) {
    const std::vector<Mixture> across = mixturesOf(w, width), down = mixturesOf(h, height);
    int most = 0;
    for (const Mixture& m : down) most = std::max(most, static_cast<int>(m.parts.size()));
    Sheet narrow(width, most + Sheet::RowsAtOnce);
    auto rowOf = [&](int y) { return &narrow.At(0, y % narrow.h); };

    int read = 0;
    for (int y = 0; y < height; ++y) {
        const Mixture& mixture = down[static_cast<size_t>(y)];
        const int count = static_cast<int>(mixture.parts.size());
        while (read < mixture.first + count) {
            const int some = std::min(Sheet::RowsAtOnce, h - read);
            const Color* from = rows(read, some);
            for (int x = 0; x < width; ++x)
                for (int i = 0; i < some; ++i) rowOf(read + i)[x] = across[static_cast<size_t>(x)].Of(from + i * w);
            read += some;
        }
        Color* to = place(y);
        std::fill_n(to, width, Color{0, 0, 0, 0});
        for (int k = 0; k < count; ++k) {
            const float part = mixture.parts[static_cast<size_t>(k)];
            const Color* from = rowOf(mixture.first + k);
            for (int x = 0; x < width; ++x)
                to[x] = {to[x].r + from[x].r * part, to[x].g + from[x].g * part, to[x].b + from[x].b * part,
                         to[x].a + from[x].a * part};
        }
        for (int x = 0; x < width; ++x) to[x] = bounded(to[x]);
    }
}

// Along lines: one step on them is `along` floats wide, and the next line begins `across` floats further.
template <int channels> void blurLines(float* all, int length, size_t along, int lines, size_t across, int radius) {
    constexpr int together = 32 / channels;
    using Step = std::array<float, static_cast<size_t>(together * channels)>;  // of so many lines at once
    std::vector<Step> from(static_cast<size_t>(length)), to(from.size());
    const float part = 1 / static_cast<float>(2 * radius + 1);
    for (int line = 0; line < lines; line += together) {
        const int count = std::min(together, lines - line);
        float* first = all + static_cast<size_t>(line) * across;
        for (size_t i = 0; i < from.size(); ++i)
            for (int k = 0; k < count; ++k)
                std::copy_n(first + i * along + static_cast<size_t>(k) * across, channels,
                            from[i].data() + k * channels);
        for (int pass = 0; pass < 3; ++pass) {  // three boxes are as good as the bell curve
            auto at = [&](int i) -> const Step& { return from[static_cast<size_t>(std::clamp(i, 0, length - 1))]; };
            Step sum{};
            for (int i = -radius; i <= radius; ++i)
                for (size_t k = 0; k < sum.size(); ++k) sum[k] += at(i)[k] * part;
            for (int i = 0; i < length; ++i) {
                to[static_cast<size_t>(i)] = sum;
                const Step &next = at(i + radius + 1), &last = at(i - radius);
                for (size_t k = 0; k < sum.size(); ++k) sum[k] += (next[k] - last[k]) * part;
            }
            std::swap(from, to);
        }
        for (size_t i = 0; i < from.size(); ++i)
            for (int k = 0; k < count; ++k)
                std::copy_n(from[i].data() + k * channels, channels,
                            first + i * along + static_cast<size_t>(k) * across);
    }
}
template <int channels> void blur(float* all, int w, int h, float sigma) {
    const int radius = std::max(1, static_cast<int>(std::sqrt(sigma * sigma * 4 + 1) / 2));
    const size_t row = static_cast<size_t>(w) * channels;
    blurLines<channels>(all, w, channels, h, row, radius);
    blurLines<channels>(all, h, row, w, channels, radius);
}
}  // namespace

Sheet Sheet::Resized(int width, int height) const& {
    if (width == w && height == h) return *this;
    Sheet out(std::max(1, width), std::max(1, height));
    auto rows = [this](int first, int) { return &At(0, first); };
    scale(w, h, rows, out.w, out.h, [&](int y) { return &out.At(0, y); });
    return out;
}

Shared<Texture> Sheet::Resized(int w, int h, const Rows& rows, int width, int height) {
    width = std::max(1, width);
    height = std::max(1, height);
    Texture::Pixels all(static_cast<size_t>(width) * static_cast<size_t>(height));
    Sheet strip;
    scale(w, h, rows, width, height, [&](int y) {
        if (y >= strip.bottom) {
            strip.CopyTo(all, width);
            strip = Sheet(width, height, y, std::min(height, y + RowsAtOnce));
        }
        return &strip.At(0, y);
    });
    strip.CopyTo(all, width);
    return Shared<Texture>::Make(width, height, std::move(all), Texture::Multiplied);
}

Shared<Texture> Sheet::Resized(const Texture& t, int width, int height) {
    std::vector<Color> some;
    auto rows = [&](int first, int count) {
        const uint32_t* from = t.Read().data() + first * t.width;
        some.resize(static_cast<size_t>(count * t.width));
        std::transform(from, from + some.size(), some.begin(), &colorOf);
        return some.data();
    };
    return Resized(t.width, t.height, rows, width, height);
}

Sheet Sheet::Blurred(float sigma) const {
    static_assert(sizeof(Color) == 4 * sizeof(float));
    Sheet s = *this;
    blur<4>(&s.pixels[0].r, w, h, sigma);
    return s;
}

Sheet Sheet::ShadowOf(const Sheet& s, int margin, int drop, const Color& c, float sigma) {
    Sheet out(s.w + 2 * margin, s.h + 2 * margin);
    std::vector<float, OnPixelMemory<float>> cover(out.pixels.size());
    for (int y = 0; y < s.h; ++y)
        for (int x = 0; x < s.w; ++x)
            cover[static_cast<size_t>((y + margin + drop) * out.w + x + margin)] = s.At(x, y).a;
    blur<1>(cover.data(), out.w, out.h, sigma);
    for (size_t i = 0; i < cover.size(); ++i) {
        const float a = cover[i] * c.a;
        out.pixels[i] = {c.r * a, c.g * a, c.b * a, a};
    }
    return out;
}

Sheet Sheet::Turned(float degrees) const {
    Sheet out(w, h);
    float angle = degrees * 3.14159265f / 180, c = std::cos(angle), s = std::sin(angle);
    float mx = static_cast<float>(w) / 2, my = static_cast<float>(h) / 2;
    out.Each(Area(), [&](int x, int y, float px, float py) {
        float fx = c * (px - mx) + s * (py - my) + mx - 0.5f, fy = c * (py - my) - s * (px - mx) + my - 0.5f;
        int left = static_cast<int>(std::floor(fx)), top = static_cast<int>(std::floor(fy));
        Color sum{0, 0, 0, 0};
        for (int k = 0; k < 4; ++k) {
            int sx = left + (k & 1), sy = top + (k >> 1);
            if (sx < 0 || sy < 0 || sx >= w || sy >= h) continue;
            float part = (1 - std::fabs(fx - static_cast<float>(sx))) * (1 - std::fabs(fy - static_cast<float>(sy)));
            const Color& p = At(sx, sy);
            sum = {sum.r + p.r * part, sum.g + p.g * part, sum.b + p.b * part, sum.a + p.a * part};
        }
        out.At(x, y) = sum;
    });
    return out;
}

Sheet Sheet::Mirrored() const {
    Sheet out = *this;
    for (int y = 0; y < h; ++y) std::reverse(&out.At(0, y), &out.At(0, y) + w);
    return out;
}

Sheet Sheet::Widened(int width) const {
    if (width <= w) return *this;
    Sheet out(width, h);
    int middle = w / 2, right = w - middle - 1;
    for (int y = 0; y < h; ++y) {
        const Color* from = &At(0, y);
        Color* to = &out.At(0, y);
        std::copy_n(from, middle, to);
        std::fill(to + middle, to + width - right, from[middle]);
        std::copy_n(from + middle + 1, right, to + width - right);
    }
    return out;
}

Shared<Texture> Sheet::ToTexture(int width) const {
    width = std::max(width, w);
    Texture::Pixels out(static_cast<size_t>(width) * static_cast<size_t>(h));
    CopyTo(out, width);
    return Shared<Texture>::Make(width, h, std::move(out), Texture::Multiplied);
}

void Sheet::CopyTo(Texture::Pixels& all, int width) const {
    static constexpr int bayer[4][4] = {{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};
    auto pixel = [](const Color& c, int x, int y) {
        float dither = (static_cast<float>(bayer[y & 3][x & 3]) + 0.5f) / 16;  // long gradients show no bands
        int alpha = static_cast<int>(Clamp01(c.a) * 255 + 0.5f);
        auto part = [&](float v) {
            return static_cast<uint32_t>(std::clamp(static_cast<int>(v * 255 + dither), 0, alpha));
        };
        return static_cast<uint32_t>(alpha) << 24 | part(c.r) << 16 | part(c.g) << 8 | part(c.b);
    };
    const int middle = w / 2, more = width - w;
    for (int y = top; y < bottom && w > 0; ++y) {
        uint32_t *row = all.data() + y * width, repeated[4];
        for (int x = 0; x < 4; ++x) repeated[x] = pixel(At(middle, y), x, y);
        for (int x = 0; x < middle; ++x) row[x] = pixel(At(x, y), x, y);
        for (int x = middle; x < middle + more; ++x) row[x] = repeated[x & 3];
        for (int x = middle + more; x < width; ++x) row[x] = pixel(At(x - more, y), x, y);
    }
}
}  // namespace paint
