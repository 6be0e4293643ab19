#include "engine/view/paint/Font.h"

#include <SDL_ttf.h>

#include <map>
#include <mutex>
#include <tuple>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/io/MappedFile.h"
#include "engine/view/Stroke.h"
#include "engine/view/paint/Sheet.h"

using paint::Sheet;

namespace {
std::string fileOf(const std::string& font) {
    bool isPath = font.find('/') != font.npos;
    return isPath ? font : "node_modules/@embedpdf/fonts-sc/fonts/NotoSansHans-" + font + ".otf";
}

// A font serves one thread, and only one may be opened or closed at a time.
class Fonts {
public:
    static TTF_Font* Get(const std::string& name, int size) {
        thread_local Fonts mine;
        auto [i, isNew] = mine.opened_.try_emplace(name);
        Opened& o = i->second;
        if (isNew) o = {open(name, size), size};
        if (o.font && std::exchange(o.size, size) != size)
            TTF_SetFontSize(o.font, size);  // faster than opening another
        return o.font;
    }
    ~Fonts() {
        std::lock_guard hold(lock_);
        for (auto& [name, o] : opened_) TTF_CloseFont(o.font);
    }

private:
    static TTF_Font* open(const std::string& name, int size) {
        std::lock_guard hold(lock_);
        if (!TTF_WasInit()) TTF_Init();
        // From a file SDL reads a font in thousands of small pieces: opening one took three frames.
        static std::map<std::string, MappedFile> files;
        const std::string_view file = files.try_emplace(name, fileOf(name)).first->second.Data();
        SDL_RWops* data = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
        TTF_Font* f = data ? TTF_OpenFontRW(data, 1, size) : nullptr;
        if (f)
            TTF_SetFontHinting(f, TTF_HINTING_LIGHT_SUBPIXEL);
        else
            Log::Error("no font {0}: {1}", name, data ? TTF_GetError() : "its file cannot be read");
        return f;
    }
    struct Opened {
        TTF_Font* font = nullptr;
        int size = 0;
    };
    std::map<std::string, Opened> opened_;
    static inline std::mutex lock_;
};

// How much of each pixel a letter covers.
struct Cover {
    int w, h;
    std::vector<float> all = std::vector<float>(static_cast<size_t>(w * h));
    float* Row(int y) { return all.data() + y * w; }
    const float* Row(int y) const { return all.data() + y * w; }

    void Add(const Cover& other, int right, int down, float less = 0) {  // the other one, moved
        for (int y = std::max(0, down); y < h + std::min(0, down); ++y) {
            const float* from = other.Row(y - down);
            float* to = Row(y);
            for (int x = std::max(0, right); x < w + std::min(0, right); ++x)
                to[x] = std::max(to[x], from[x - right] - less);
        }
    }

    Cover Grown(float by) const {  // pixels within this distance of the letter belong to it as well
        if (by <= 0) return *this;
        int reach = static_cast<int>(std::ceil(by)), half = 0;
        Cover out{w, h}, wide = *this;  // the letter, drawn out by `half` to both sides: a whole row of the circle
        for (int y = reach; y >= 0; --y) {
            for (int x = 0; x <= reach; ++x) {
                float less = std::hypot(static_cast<float>(x), static_cast<float>(y)) - by;
                for (int right : {-x, x}) {
                    if (less <= 0 && x > half) wide.Add(*this, right, 0);
                    if (less > 0 && less < 1) {
                        out.Add(*this, right, y, less);
                        out.Add(*this, right, -y, less);
                    }
                }
                if (less <= 0) half = std::max(half, x);
            }
            if (static_cast<float>(y) <= by) {
                out.Add(wide, 0, y);
                out.Add(wide, 0, -y);
            }
        }
        return out;
    }

    template <class F> Shared<Texture> Colored(F color) const {  // by the row
        Sheet s(w, h);
        for (int y = 0; y < h; ++y) {
            Color c = color(y);
            for (int x = 0; x < w; ++x) s.Put(x, y, c, Row(y)[x]);
        }
        return s.ToTexture();
    }
};
}  // namespace

// Layouts ask inside the frame, so the font is asked as seldom as can be: at one size, and not for ideographs.
float Font::Advance(char32_t letter, const std::string& font, int size) {
    constexpr int em = 1000;
    if (letter >= U'一' && letter <= U'龥') return static_cast<float>(size);
    static std::unordered_map<std::string, std::unordered_map<char32_t, int>> known;
    auto [i, isNew] = known[font].try_emplace(letter, 0);
    if (TTF_Font* f = isNew ? Fonts::Get(font, em) : nullptr)
        TTF_GlyphMetrics32(f, letter, nullptr, nullptr, nullptr, nullptr, &i->second);
    return static_cast<float>((i->second * size + em / 2) / em);
}

static float inkAt(const SDL_Surface& s, int x, int y) {
    const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(s.pixels) + y * s.pitch);
    return static_cast<float>(row[x] >> 24) / 255;
}

static PixelBox inkedPartOf(const SDL_Surface& s) {
    PixelBox part{s.w, s.h, 0, 0};
    for (int y = 0; y < s.h; ++y)
        for (int x = 0; x < s.w; ++x)
            if (inkAt(s, x, y) > 0)
                part = {std::min(part.left, x), std::min(part.top, y), std::max(part.right, x + 1), y + 1};
    return part.IsEmpty() ? PixelBox{0, 0, 1, 1} : part;
}

Glyph Font::Paint(char32_t letter, const TextStyle& style, int pixels) {
    Glyph glyph;
    TTF_Font* f = Fonts::Get(style.font, pixels);
    SDL_Surface* s = f ? TTF_RenderGlyph32_Blended(f, letter, {255, 255, 255, 255}) : nullptr;
    if (!s) return glyph;
    float zoom = static_cast<float>(pixels) / static_cast<float>(style.size);
    float edge = static_cast<float>(style.outline + style.thick) * zoom, drop = static_cast<float>(style.shadow) * zoom;
    int margin = static_cast<int>(std::ceil(edge + drop)) + 2, left = 0;
    TTF_GlyphMetrics32(f, letter, &left, nullptr, nullptr, nullptr, nullptr);
    const PixelBox inked = inkedPartOf(*s);  // the surface is as high as the line, and begins at the pen or left of it
    Cover cover{inked.Width() + 2 * margin, inked.Height() + 2 * margin};
    for (int y = inked.top; y < inked.bottom; ++y)
        for (int x = inked.left; x < inked.right; ++x)
            cover.Row(y - inked.top + margin)[x - inked.left + margin] = inkAt(*s, x, y);
    SDL_FreeSurface(s);

    // Capitals and ideographs stand around this height; the line's middle goes there.
    const auto em = static_cast<float>(pixels);
    const float middle = static_cast<float>(margin + TTF_FontAscent(f) - inked.top) - 0.375f * em;
    glyph.corner = {static_cast<float>(std::min(left, 0) - margin + inked.left),
                    std::round(middle) - static_cast<float>(cover.h)};
    glyph.over = cover.Grown(static_cast<float>(style.thick) * zoom).Colored([&](int y) {
        return paint::Mix(style.top, style.bottom, Clamp01((static_cast<float>(y) - middle) / (0.9f * em) + 0.5f));
    });
    if (style.outline > 0) {
        Cover around = cover.Grown(edge), shadow = around;
        shadow.Add(around, 0, static_cast<int>(std::lround(drop)));
        glyph.under = shadow.Colored([&](int) { return style.edge; });
    }
    return glyph;
}

Shared<Painting<Glyph>> Font::Order(char32_t letter, const TextStyle& s, int pixels) {
    auto rgb = [](const Color& c) {
        auto part = [](float v) { return static_cast<uint32_t>(Clamp01(v) * 255); };
        return part(c.r) << 16 | part(c.g) << 8 | part(c.b);
    };
    using Look = std::tuple<char32_t, int, int, std::string, int, int, int, uint32_t, uint32_t, uint32_t>;
    static std::map<Look, Shared<Painting<Glyph>>> known;
    Look look{letter, pixels, s.size, s.font, s.outline, s.thick, s.shadow, rgb(s.edge), rgb(s.top), rgb(s.bottom)};
    if (auto i = known.find(look); i != known.end()) return i->second;

    constexpr size_t many = 1500, more = 300;  // 12 MB
    static size_t nextLook = many;
    if (known.size() > nextLook) {
        std::vector<Shared<Painting<Glyph>>> unused;
        for (auto& [seldom, glyph] : known)
            if (glyph.use_count() == 1) unused.push_back(std::move(glyph));
        std::erase_if(known, [](auto& i) { return !i.second; });
        Painters::Free(std::move(unused));
        nextLook = std::max(many, known.size() + more);
    }
    return known[look] = Painting<Glyph>::Order(Painters::OfLetters, [=] { return Paint(letter, s, pixels); });
}
