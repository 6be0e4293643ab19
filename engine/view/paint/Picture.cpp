#include "engine/view/paint/Picture.h"

#include <atomic>
#include <deque>

#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/view/Theme.h"
#include "engine/view/paint/Layers.h"
#include "engine/view/paint/Recolour.h"
#include "engine/view/paint/Shapes.h"
#include "engine/view/paint/Skins.h"

namespace paint {
namespace {
constexpr float size = MasterSize;

// The common pictures, and those that features keep in files of their own.
Json readManifest() {
    Json all = ParseJson(Resources::Text("pictures").value_or(""));
    for (const std::string& file : Resources::Below("Pictures")) {
        Json more;
        if (!TryParseJson(Resources::Text(file).value_or(""), more)) Log::Error("{0} is no JSON", file);
        for (auto& [name, picture] : more.items()) {
            if (all.contains(name) && all[name] != picture) Log::Error("{0}: there is another picture {1}", file, name);
            all[name] = picture;
        }
    }
    return all;
}

// Older ones stay: a painter may be reading them.
const Json* addManifest() {
    static std::deque<Json> all;
    return &all.emplace_back(readManifest());
}
std::atomic<const Json*>& newestManifest() {
    static std::atomic<const Json*> newest = addManifest();
    return newest;
}
const Json& manifest() { return *newestManifest(); }

// ---- as it comes ----
Sheet trimmed(const Sheet& s) {  // every picture fills its square, whatever air its painter left
    int left = s.w, right = 0, top = s.h, bottom = 0;
    for (int y = 0; y < s.h; ++y)
        for (int x = 0; x < s.w; ++x) {
            if (s.At(x, y).a < 0.1f) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    int side = std::max(right - left, bottom - top) + 2;
    Sheet out(side, side);
    out.Draw(s, (side - right - left) / 2, (side - bottom - top) / 2);
    return out.Resized(MasterSize, MasterSize);
}

Sheet loadDrawing(const std::string& name) {
    auto data = Resources::Text(name + ".png");
    auto texture = data ? Texture::Decode(*data) : nullptr;
    if (texture) return trimmed(Sheet(*texture));
    Log::Error("there is no drawing {0}", name);
    return Sheet(MasterSize, MasterSize);
}

Sheet load(const std::string& code) {
    if (code.find('/') != code.npos) return loadDrawing(code);
    std::string file = "node_modules/@lobehub/fluent-emoji-3d/assets/" + code;
    for (const char* end : {".webp", "-fe0f.webp"}) {
        auto data = Files::Read(file + end);
        auto texture = data ? Texture::Decode(*data) : nullptr;
        if (texture) return trimmed(Sheet(*texture));
    }
    Log::Error("no picture has the code {0}", code);
    return Sheet(MasterSize, MasterSize);
}

// ---- putting together ----
Sheet compose(const Json& j);
Sheet find(const std::string& name) {
    const Json& all = manifest();
    auto i = all.find(name);
    if (i == all.end()) return load(name);
    return i->is_string() ? find(i->get<std::string>()) : compose(*i);
}

Sheet placed(const Sheet& s, float x, float y, float scale) {
    int side = static_cast<int>(size * scale);
    Sheet out(MasterSize, MasterSize);
    out.Draw(s.Resized(side, side), static_cast<int>(size * (0.5f + x - scale / 2)),
             static_cast<int>(size * (0.5f + y - scale / 2)));
    return out;
}

// What would stick out of its square when it is turned is made so much smaller that all of it is seen.
Sheet turned(const Sheet& s, float degrees) {
    const float angle = degrees * 3.14159265f / 180, c = std::cos(angle), n = std::sin(angle), half = size / 2;
    Vector2 low{half, half}, high{-half, -half};
    for (int y = 0; y < s.h; ++y)
        for (int x = 0; x < s.w; ++x) {
            if (s.At(x, y).a < 0.1f) continue;
            const float across = static_cast<float>(x) + 0.5f - half, down = static_cast<float>(y) + 0.5f - half;
            const Vector2 at{c * across - n * down, n * across + c * down};
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
    if (std::max({-low.x, -low.y, high.x, high.y}) < half + 1) return s.Turned(degrees);
    const float scale = size / (std::max(high.x - low.x, high.y - low.y) + 3);
    const Vector2 middle = (low + high) * (-0.5f * scale / size);
    return placed(s, c * middle.x + n * middle.y, c * middle.y - n * middle.x, scale).Turned(degrees);
}

// {"skin": ["sofa.ocean", 600, 270]}: painted in that size, in the middle of a square that is half as large again as
// its longer side: what sticks out, such as curtains, finds room there.
Sheet skinned(const Json& skin) {
    const int w = skin.at(1).get<int>(), h = skin.at(2).get<int>(), side = std::max(w, h) * 3 / 2;
    const Skin painted = PaintSkin(skin.at(0).get<std::string>(), w, h);
    Sheet square(side, side);
    square.Draw(painted.sheet, (side - painted.sheet.w) / 2, (side - painted.sheet.h) / 2 - painted.raised);
    return square.Resized(MasterSize, MasterSize);
}

Sheet firstOf(const Json& j) {
    if (j.contains("skin")) return skinned(j["skin"]);
    const std::string of = TextOf(j, "of");
    return of.empty() ? Sheet(MasterSize, MasterSize) : find(of);
}

Sheet compose(const Json& j) {
    Sheet s = firstOf(j);
    Recolour(s, j);
    if (j.contains("draw")) DrawLayer(s, TextOf(j, "draw"));
    DrawShapes(s, ChildOf(j, "shapes"));
    if (BoolOf(j, "mirror")) s = s.Mirrored();
    if (j.contains("rot")) s = turned(s, NumberIn(j, "rot", 0));
    if (j.contains("scale") || j.contains("x") || j.contains("y"))
        s = placed(s, NumberIn(j, "x", 0), NumberIn(j, "y", 0), NumberIn(j, "scale", 1));
    if (j.contains("halo")) s = Halo(s, NumberIn(j, "halo", 0));
    for (const Json& l : ChildOf(j, "layers")) {
        Sheet layer = compose(l);
        if (BoolOf(l, "inside"))
            for (size_t i = 0; i < layer.pixels.size(); ++i) {
                float a = s.pixels[i].a;
                layer.pixels[i] *= {a, a, a, a};
            }
        if (BoolOf(l, "under")) std::swap(s, layer);
        s.Draw(layer, 0, 0);
    }
    return s;
}

Sheet tile(const std::string& name) {
    float hue = static_cast<float>(std::hash<std::string>()(name) % 360) * 3.14159265f / 180;
    Color c{0.78f + 0.16f * std::cos(hue), 0.76f + 0.16f * std::cos(hue - 2.1f), 0.8f + 0.16f * std::cos(hue + 2.1f),
            1};
    Sheet s(MasterSize, MasterSize), sparkle = placed(load("2728"), 0, 0, 0.56f);
    s.RoundBox({8, 8, 240, 240}, 60, Lighter(c, 0.45f), c);
    for (Color& p : sparkle.pixels) p = {p.a, p.a, p.a, p.a};
    s.Draw(sparkle, 0, 0, 0.85f);
    return s;
}

bool isMadeOf(const Json& picture, const std::set<std::string>& names) {
    if (picture.is_string()) return names.contains(picture.get_ref<const std::string&>());
    return picture.is_structured() &&
           std::any_of(picture.begin(), picture.end(), [&](const Json& part) { return isMadeOf(part, names); });
}

// What was enlarged gets its crisp outline back, and a little more contrast inside.
void sharpen(Sheet& s, float zoom) {
    Sheet soft = s.Blurred(1.2f * zoom);
    for (size_t i = 0; i < s.pixels.size(); ++i) {
        Color &p = s.pixels[i], &b = soft.pixels[i];
        if (p.a <= 0) continue;
        float a = Clamp01((p.a - 0.5f) * zoom * 1.15f + 0.5f);
        auto part = [&](float v, float around) {
            float c = v / p.a;
            return Clamp01(c + 0.5f * (c - (b.a > 0.01f ? around / b.a : c))) * a;
        };
        p = {part(p.r, b.r), part(p.g, b.g), part(p.b, b.b), a};
    }
}
}  // namespace

std::set<std::string> PicturesChangedBy(const std::vector<std::string>& files) {
    std::set<std::string> changed;
    for (const std::string& file : files)
        if (file.ends_with(".png")) changed.insert(file.substr(0, file.rfind('.')));
    auto describesPictures = [](const std::string& file) {
        return file == "pictures.json" || file.starts_with("Pictures/");
    };
    if (std::ranges::any_of(files, describesPictures)) {
        const Json &older = manifest(), &newer = *addManifest();
        newestManifest() = &newer;
        for (auto& [name, picture] : newer.items())
            if (!older.contains(name) || older[name] != picture) changed.insert(name);
    }
    for (size_t before = 0; before < changed.size();) {  // until nothing more is made of them
        before = changed.size();
        for (auto& [name, picture] : manifest().items())
            if (isMadeOf(picture, changed)) changed.insert(name);
    }
    return changed;
}

bool HasPicture(const std::string& name) { return manifest().contains(name); }

Sheet PaintPicture(const std::string& name) { return HasPicture(name) ? find(name) : tile(name); }

std::pair<Sheet, int> PaintWithShadow(const std::string& name, int side) {
    Sheet s = PaintPicture(name).Resized(side, side);
    if (side > MasterSize) sharpen(s, static_cast<float>(side) / size);
    float dark = NumberIn(ChildOf(manifest(), name.c_str()), "shadow", 0.35f);
    if (dark <= 0) return {std::move(s), 0};
    int margin = std::max(4, side / 10), drop = std::max(2, side / 24);
    Color shade = Theme::Colors("shade").top;
    Sheet shadow = Sheet::ShadowOf(s, margin, drop, Faint(shade, dark), std::max(1.5f, static_cast<float>(side) / 40));
    shadow.Draw(s, margin, margin);
    return {std::move(shadow), margin};
}
}  // namespace paint
