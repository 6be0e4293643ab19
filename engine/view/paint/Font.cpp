#include "engine/view/paint/Font.h"

#include <SDL_ttf.h>

#include <map>
#include <tuple>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/view/paint/Sheet.h"

using paint::Sheet;

// Opening one takes longer than changing its size, and what SDL forgets then is kept here.
static TTF_Font* open(const std::string& font, int size) {
    static auto& opened = *new std::map<std::string, TTF_Font*>;  // never closed: they are always in use
    auto [i, isNew] = opened.try_emplace(font, nullptr);
    if (isNew) {
        if (!TTF_WasInit()) TTF_Init();
        i->second = TTF_OpenFont(("node_modules/@embedpdf/fonts-sc/fonts/NotoSansHans-" + font + ".otf").c_str(), size);
        if (i->second)
            TTF_SetFontHinting(i->second, TTF_HINTING_LIGHT_SUBPIXEL);
        else
            Log::Error("no font {0}: {1}", font, TTF_GetError());
    }
    if (i->second) TTF_SetFontSize(i->second, size);
    return i->second;
}

float Font::Advance(char32_t letter, const std::string& font, int size) {
    static std::unordered_map<uint64_t, float> known;
    uint64_t key =
        static_cast<uint64_t>(letter) << 32 | static_cast<uint64_t>(size) << 8 | static_cast<uint8_t>(font[0]);
    auto [i, isNew] = known.try_emplace(key, 0.f);
    TTF_Font* f = isNew ? open(font, size) : nullptr;
    int advance = 0;
    if (f && TTF_GlyphMetrics32(f, letter, nullptr, nullptr, nullptr, nullptr, &advance) == 0)
        i->second = static_cast<float>(advance);
    return i->second;
}

// Pixels within this distance of the letter belong to it as well.
static Sheet grown(const Sheet& s, float by) {
    if (by <= 0) return s;
    if (by > 8) return grown(grown(s, 8), by - 8);
    int reach = static_cast<int>(std::ceil(by));
    struct Near {
        int x, y;
        float less;
    };
    std::vector<Near> around;
    for (int y = -reach; y <= reach; ++y)
        for (int x = -reach; x <= reach; ++x) {
            float less = std::hypot(static_cast<float>(x), static_cast<float>(y)) - by;
            if (less < 1) around.push_back({x, y, std::max(less, 0.f)});
        }
    Sheet out(s.w, s.h);
    for (int y = reach; y < s.h - reach; ++y)
        for (int x = reach; x < s.w - reach; ++x) {
            float most = 0;
            for (const Near& n : around) most = std::max(most, s.At(x + n.x, y + n.y).a - n.less);
            out.At(x, y).a = most;
        }
    return out;
}

template <class F> static Shared<Texture> colored(const Sheet& cover, F color) {  // by the row
    Sheet s(cover.w, cover.h);
    for (int y = 0; y < s.h; ++y) {
        Color c = color(y);
        for (int x = 0; x < s.w; ++x) s.Put(x, y, c, cover.At(x, y).a);
    }
    return Shared<Texture>::Make(s.w, s.h, s.Pixels());
}

static Shared<Glyph> painted(char32_t letter, const TextStyle& style, int pixels) {
    auto glyph = Shared<Glyph>::Make();
    TTF_Font* f = open(style.font, pixels);
    SDL_Surface* s = f ? TTF_RenderGlyph32_Blended(f, letter, {255, 255, 255, 255}) : nullptr;
    if (!s) return glyph;
    float zoom = static_cast<float>(pixels) / static_cast<float>(style.size);
    float edge = (static_cast<float>(style.outline + style.thick)) * zoom,
          drop = static_cast<float>(style.shadow) * zoom;
    int margin = static_cast<int>(std::ceil(edge + drop)) + 2, left = 0;
    TTF_GlyphMetrics32(f, letter, &left, nullptr, nullptr, nullptr, nullptr);
    Sheet cover(s->w + 2 * margin, s->h + 2 * margin);
    for (int y = 0; y < s->h; ++y)
        for (int x = 0; x < s->w; ++x) {
            auto* row = reinterpret_cast<uint32_t*>(static_cast<char*>(s->pixels) + y * s->pitch);
            cover.At(x + margin, y + margin).a = static_cast<float>(row[x] >> 24) / 255;
        }
    SDL_FreeSurface(s);

    // Capitals and ideographs stand around this height; the line's middle goes there.
    auto em = static_cast<float>(pixels), middle = static_cast<float>(margin + TTF_FontAscent(f)) - 0.375f * em;
    glyph->corner = {static_cast<float>(std::min(left, 0) - margin), std::round(middle) - static_cast<float>(cover.h)};
    glyph->over = colored(grown(cover, static_cast<float>(style.thick) * zoom), [&](int y) {
        return paint::Mix(style.top, style.bottom, Clamp01((static_cast<float>(y) - middle) / (0.9f * em) + 0.5f));
    });
    if (style.outline > 0) {
        Sheet around = grown(cover, edge), shadow = around;
        int down = static_cast<int>(std::lround(drop));
        for (int y = down; y < shadow.h; ++y)
            for (int x = 0; x < shadow.w; ++x)
                shadow.At(x, y).a = std::max(around.At(x, y).a, around.At(x, y - down).a);
        glyph->under = colored(shadow, [&](int) { return style.edge; });
    }
    return glyph;
}

Shared<Glyph> Font::Get(char32_t letter, const TextStyle& s, int pixels) {
    auto rgb = [](const Color& c) {
        auto part = [](float v) { return static_cast<uint32_t>(Clamp01(v) * 255); };
        return part(c.r) << 16 | part(c.g) << 8 | part(c.b);
    };
    using Look = std::tuple<char32_t, int, int, std::string, int, int, int, uint32_t, uint32_t, uint32_t>;
    static std::map<Look, Shared<Glyph>> known;
    Look look{letter, pixels, s.size, s.font, s.outline, s.thick, s.shadow, rgb(s.edge), rgb(s.top), rgb(s.bottom)};
    constexpr size_t many = 4000;
    if (known.size() > many) std::erase_if(known, [](auto& i) { return i.second.use_count() == 1; });
    Shared<Glyph>& g = known[look];
    if (!g) g = painted(letter, s, pixels);
    return g;
}
