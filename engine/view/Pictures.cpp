#include "engine/view/Pictures.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include "engine/core/Clock.h"
#include "engine/io/Resources.h"
#include "engine/view/AddedPictures.h"
#include "engine/view/Painters.h"
#include "engine/view/PictureHead.h"
#include "engine/view/PicturesKept.h"
#include "engine/view/PixelSize.h"
#include "engine/view/WideDrawing.h"
#include "engine/view/paint/Picture.h"
#include "engine/view/paint/Skins.h"

namespace {
using engine::AddedPicture;
using Size = engine::PixelSize;

struct Entry {
    Shared<Painting<Painted>> painting;
    const Painted* painted = nullptr;  // its result, once it was seen
    int64_t used = 0;                  // frame
    bool isAhead = false;              // no frame has asked for it

    int64_t Pixels(Size size) const {  // with its shadow, once it was seen
        return painted && painted->texture ? Size(painted->texture->Size()).Pixels() : size.Pixels();
    }
};
using Sizes = std::map<Size, Entry>;
std::unordered_map<std::string, Sizes> known;

constexpr int64_t never = std::numeric_limits<int64_t>::max();
int64_t nextCount = never;  // frame, at whose end pictures are counted

std::pair<std::string, Size> scenery{"", Size({})};  // what ReadyScenery was told

// ---- drawings ----
std::unordered_map<std::string, std::optional<Vector2>> drawings;  // their sizes; none: there is no such drawing

std::string fileOfDrawing(const std::string& name) { return name + ".png"; }

std::optional<Vector2> readSizeOf(const std::string& name) {
    const std::optional<Vector2> size =
        engine::sizeOfPicture(Resources::Start(fileOfDrawing(name), engine::HeadOfPng).value_or(""));
    return size && engine::isWide(*size) ? engine::usualPartOf(*size) : size;
}

const Vector2* sizeOfDrawing(const std::string& name) {
    if (name.find('/') == name.npos) return nullptr;
    if (auto i = drawings.find(name); i != drawings.end()) return i->second ? &*i->second : nullptr;
    const auto found = drawings.emplace(name, readSizeOf(name)).first;
    return found->second ? &*found->second : nullptr;
}

// In a smaller window it is reduced here, once and well. It is never enlarged: the canvas does that as it draws.
Size sizeToPaint(const std::string& name, Vector2 pixels) {
    const Vector2* own = sizeOfDrawing(name);
    return Size(own ? Vector2{std::min(own->x, pixels.x), std::min(own->y, pixels.y)} : pixels);
}

Painted readDrawing(const std::string& name, Size size) {
    const std::string file = fileOfDrawing(name), png = Resources::Text(file).value_or("");
    if (engine::isWide(engine::sizeOfPicture(png).value_or(Vector2())))
        if (const Shared<Texture> all = Texture::Decode(png)) return engine::cutToScreen(*all, size.Vector());
    return Painted::Decode(file, png, size);
}

Painted paintSkin(const std::string& name, Size size) {
    paint::Skin s = paint::PaintSkin(name, size.w, size.h);
    Shared<Texture> texture = s.ToTexture();
    Vector2 overhang{static_cast<float>(s.margin), static_cast<float>(s.above)};
    return {.texture = texture,
            .size = size.Vector(),
            .overhang = overhang,
            .solid = Painted::SolidPartOf(*texture),
            .ends = name == "bar" || name.starts_with("bar."),
            .raised = static_cast<float>(s.raised)};
}

// Pictures are square, fill the shorter side and stand on a soft shadow.
Painted paintPicture(const std::string& name, Size size) {
    int side = std::min(size.w, size.h);
    auto [sheet, margin] = paint::PaintWithShadow(name, side);
    auto over = [&](int all) { return static_cast<float>(margin) - static_cast<float>(all - side) / 2; };
    return {sheet.ToTexture(), size.Vector(), {over(size.w), over(size.h)}};
}

// ---- memory ----
void forgetUnseenFor(int64_t frames, int leastPixels = 0) {
    for (auto& [name, sizes] : known)
        std::erase_if(sizes, [&](auto& i) {
            auto& [size, entry] = i;
            const bool goes = entry.used < Clock::frame - frames && entry.Pixels(size) >= leastPixels &&
                              std::pair(name, size) != scenery;
            if (goes) Painters::Free(std::move(entry.painting));
            return goes;
        });
    for (auto& [name, photo] : engine::addedPictures())
        if (photo.MayGo() && photo.used < Clock::frame - frames && photo.Pixels() >= leastPixels) photo.Go();
}

// What was not drawn for the longest time goes first: after a level the room is still there. Small pictures go last:
// all buttons together take less than one wall. False: there is still too much, but it was seen a moment ago.
bool makeRoom() {
    constexpr int64_t manyPixels = 8 << 20;  // 34 MB
    constexpr int64_t largeButton = 300 * 240;
    struct One {
        int64_t used, pixels;
        std::function<void()> go;
    };
    std::vector<One> all;
    int64_t pixels = 0;
    for (auto& [name, photo] : engine::addedPictures()) {
        if (!photo.MayGo()) continue;
        all.push_back({photo.used, photo.Pixels(), [&photo] { photo.Go(); }});
        pixels += photo.Pixels();
    }
    for (auto& [name, sizes] : known)
        for (auto& [size, entry] : sizes) {
            auto go = [&sizes, size] { Painters::Free(sizes.extract(size).mapped().painting); };
            if (std::pair(name, size) != scenery) all.push_back({entry.used, entry.Pixels(size), go});
            pixels += entry.Pixels(size);
        }
    if (pixels <= manyPixels) return true;
    auto turn = [](const One& one) { return std::pair(one.pixels <= largeButton, one.used); };
    std::sort(all.begin(), all.end(), [&](const One& a, const One& b) { return turn(a) < turn(b); });
    for (const One& one : all) {
        if (pixels <= manyPixels) return true;
        if (one.used >= Clock::frame - engine::framesJustSeen) continue;
        one.go();
        pixels -= one.pixels;
    }
    return pixels <= manyPixels;
}

Painted paintAnything(const std::string& name, Size size, bool isDrawing) {
    if (isDrawing) return readDrawing(name, size);
    return name.starts_with("@") ? paintSkin(name.substr(1), size) : paintPicture(name, size);
}

Entry& order(const std::string& name, Size size, Painters::Trade trade) {
    constexpr int64_t soonWanted = 20 * 60;  // frames
    Entry& e = known[name][size];
    const bool isAhead = trade == Painters::OfPicturesAhead;
    e.used = Clock::frame + (isAhead ? soonWanted : 0);
    if (!e.painting) {
        e.isAhead = isAhead;
        e.painting = Painting<Painted>::Order(trade, [name, size, isDrawing = sizeOfDrawing(name) != nullptr] {
            return paintAnything(name, size, isDrawing);
        });
        engine::countPicturesSoon();
    } else if (e.isAhead && !isAhead) {
        e.isAhead = false;
        Painters::Add(trade, e.painting);
    }
    return e;
}

// A thumbnail over a whole wall would be worse than nothing.
bool mayStandIn(Size size, Size wanted) {
    constexpr int mostStretched = 4;
    return size.w * mostStretched >= wanted.w && size.h * mostStretched >= wanted.h;
}

const Painted& nearest(Sizes& sizes, Size wanted) {
    static const Painted nothing;
    auto away = [&](const Entry& e) { return (e.painted->size - wanted.Vector()).Length(); };
    Entry* best = nullptr;
    for (auto& [size, e] : sizes) {
        if (!e.painted && e.painting->IsDone()) e.painted = e.painting->Result();
        if (e.painted && mayStandIn(size, wanted) && (!best || away(e) < away(*best))) best = &e;
    }
    if (!best) return nothing;
    best->used = Clock::frame;
    return *best->painted;
}
}  // namespace

bool Pictures::Has(const std::string& name) {
    if (name.starts_with("@")) return paint::HasSkin(name.substr(1));
    return HasOwnSize(name) || paint::HasPicture(name);
}

bool Pictures::HasOwnSize(const std::string& name) { return IsAdded(name) || sizeOfDrawing(name); }

Vector2 Pictures::SizeOf(const std::string& name) {
    if (AddedPicture* photo = engine::addedPicture(name)) {
        photo->FollowFile(name);
        return photo->painted.size;
    }
    if (const Vector2* drawn = sizeOfDrawing(name)) return *drawn;
    return {100, 100};
}

const Painted& Pictures::Get(const std::string& name, Vector2 pixels) {
    if (AddedPicture* photo = engine::addedPicture(name)) {
        photo->FollowFile(name);
        return photo->Now();  // stretched to any size
    }
    const Size size = sizeToPaint(name, pixels);
    Entry& e = order(name, size, Painters::OfPictures);
    if (!e.painted) e.painted = e.painting->Result();
    return e.painted ? *e.painted : nearest(known[name], size);
}

const Painted& Pictures::AsItWas(const std::string& name, Vector2 pixels) {
    if (const AddedPicture* photo = engine::addedPicture(name)) return photo->painted;
    return nearest(known[name], sizeToPaint(name, pixels));
}

bool engine::isPainted(const std::string& picture) {
    if (const AddedPicture* photo = engine::addedPicture(picture)) return bool(photo->painted.texture);
    auto sizes = known.find(picture);
    return sizes != known.end() &&
           std::ranges::any_of(sizes->second, [](auto& i) { return i.second.painting->IsDone(); });
}

void Pictures::PaintAhead(const std::string& name, Vector2 pixels) {
    if (!IsAdded(name)) order(name, sizeToPaint(name, pixels), Painters::OfPicturesAhead);
}

void Pictures::ReadyScenery(const std::string& name, Vector2 pixels) {
    scenery = {name, sizeToPaint(name, pixels)};
    PaintAhead(name, pixels);
}

// A bundle may bring new pictures, or others of the same names.
[[maybe_unused]] static const int listening = Resources::changed += [](const std::vector<std::string>& files) {
    for (const std::string& name : paint::PicturesChangedBy(files)) {
        drawings.erase(name);
        known.erase(name);
    }
};

// Small pictures stay for minutes: for their few megabytes, a dialog that opens again is complete at once.
void Pictures::ForgetUnseen() {
    constexpr int second = 60, minutes = 60 * second, large = 512 * 512;
    forgetUnseenFor(second, large);
    forgetUnseenFor(10 * minutes);
}

void engine::countPicturesSoon() { nextCount = std::min(nextCount, Clock::frame); }

void engine::makeRoomForPictures() {
    constexpr int64_t moment = 15;  // frames
    if (Clock::frame >= nextCount) nextCount = makeRoom() ? never : Clock::frame + moment;
}
