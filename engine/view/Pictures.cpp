#include "engine/view/Pictures.h"

#include <unordered_map>

#include "engine/core/Clock.h"
#include "engine/core/Dict.h"
#include "engine/view/Pen.h"
#include "engine/view/paint/Picture.h"
#include "engine/view/paint/Skins.h"

namespace {
struct Key {
    std::string name;
    int w, h;
    bool operator==(const Key&) const = default;
};
struct Hash {
    size_t operator()(const Key& k) const {
        return std::hash<std::string>()(k.name) ^
               engine::mix(static_cast<uint64_t>(k.w) << 32 | static_cast<uint64_t>(k.h));
    }
};
struct Entry {
    Painted painted;
    int64_t used;  // frame
};
std::unordered_map<Key, Entry, Hash> painted;
size_t bytes = 0;
std::unordered_map<std::string, Shared<Texture>> added;

size_t bytesOf(const Painted& p) { return p.texture->Read().size() * 4; }

template <class F> void forget(F which) {
    std::erase_if(painted, [&](auto& i) {
        if (!which(i.first, i.second)) return false;
        bytes -= bytesOf(i.second.painted);
        return true;
    });
}

Shared<Texture> textureOf(const paint::Sheet& s) { return Shared<Texture>::Make(s.w, s.h, s.Pixels()); }

Painted paintSkin(const std::string& name, int w, int h) {
    paint::Skin s = paint::PaintSkin(name, w, h);
    bool ends = name == "bar" || name.starts_with("bar.");
    if (s.wide) s.sheet = s.sheet.Widened(s.wide);
    return {textureOf(s.sheet), {}, {static_cast<float>(s.margin), static_cast<float>(s.above)}, ends};
}

// Pictures are square, fill the shorter side and stand on a soft shadow.
Painted paintPicture(const std::string& name, int w, int h) {
    int side = std::min(w, h);
    auto [sheet, margin] = paint::PaintWithShadow(name, side);
    auto over = [&](int all) { return static_cast<float>(margin) - static_cast<float>(all - side) / 2; };
    return {textureOf(sheet), {}, {over(w), over(h)}};
}
}  // namespace

bool Pictures::Has(const std::string& name) {
    if (name.starts_with("@")) return paint::HasSkin(name.substr(1));
    return added.contains(name) || paint::HasPicture(name);
}

Vector2 Pictures::SizeOf(const std::string& name) {
    if (auto i = added.find(name); i != added.end()) return i->second->Size();
    return {100, 100};
}

const Painted& Pictures::Get(const std::string& name, Vector2 size) {
    Key key{name, std::max(1, static_cast<int>(std::lround(size.x))),
            std::max(1, static_cast<int>(std::lround(size.y)))};
    auto known = painted.find(key);
    if (known != painted.end()) {
        known->second.used = Clock::frame;
        return known->second.painted;
    }
    Painted p;
    if (auto photo = added.find(name); photo != added.end())
        p.texture = photo->second;
    else
        p = name[0] == '@' ? paintSkin(name.substr(1), key.w, key.h) : paintPicture(name, key.w, key.h);
    p.size = {static_cast<float>(key.w), static_cast<float>(key.h)};
    Entry& e = painted[key] = {std::move(p), Clock::frame};
    bytes += bytesOf(e.painted);
    constexpr size_t enough = 256 << 20;
    if (bytes > enough) forget([](auto&, auto& old) { return old.used < Clock::frame - 600; });
    return e.painted;
}

void Pictures::Add(const std::string& name, Shared<Texture> t) {
    Remove(name);
    added[name] = std::move(t);
}

void Pictures::Remove(const std::string& name) {
    if (added.erase(name) == 0) return;
    forget([&](const Key& k, auto&) { return k.name == name; });
}

bool Pictures::IsAdded(const std::string& name) { return added.contains(name); }

float Painted::AlphaAt(Vector2 point) const {
    Vector2 all = size + overhang * 2;
    return texture->ColorAt({(point.x + overhang.x) / all.x, (point.y + overhang.y) / all.y}).a;
}

void Painted::Draw(Pen& pen, const Box& area, float fill) const {
    float x = area.w / size.x, y = area.h / size.y;  // 1 but while something grows
    Box all{area.x - overhang.x * x, area.y - overhang.y * y, area.w + 2 * overhang.x * x, area.h + 2 * overhang.y * y};
    if (fill >= 1) return pen.Draw(*texture, all);
    if (!ends) return pen.Draw(*texture, {all.x, all.y, all.w * fill, all.h}, {0, 0, fill, 1});
    float end = std::min(all.h / 2 + 1, all.w / 2), width = std::max(all.w * fill, 2 * end),
          cut = (width - end) / all.w;
    pen.Draw(*texture, {all.x, all.y, width - end, all.h}, {0, 0, cut, 1});
    pen.Draw(*texture, {all.x + width - end, all.y, end, all.h}, {1 - end / all.w, 0, end / all.w, 1});
}
