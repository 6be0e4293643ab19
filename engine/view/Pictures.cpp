#include "engine/view/Pictures.h"

#include <algorithm>
#include <map>
#include <set>
#include <unordered_map>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/io/Resources.h"
#include "engine/view/Painters.h"
#include "engine/view/PictureFiles.h"
#include "engine/view/PictureHead.h"
#include "engine/view/PicturesKept.h"
#include "engine/view/WideDrawing.h"
#include "engine/view/paint/Picture.h"
#include "engine/view/paint/Skins.h"

namespace {
struct Size {
    int w, h;
    explicit Size(Vector2 pixels) : w(side(pixels.x)), h(side(pixels.y)) {}
    auto operator<=>(const Size&) const = default;
    int64_t Pixels() const { return int64_t{w} * h; }
    Vector2 Vector() const { return {static_cast<float>(w), static_cast<float>(h)}; }

    static int side(float pixels) {
        constexpr float largest = 4096;  // beyond it pictures are stretched
        return pixels > 1 ? static_cast<int>(std::lround(std::min(pixels, largest))) : 1;
    }
};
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
void countSoon() { nextCount = std::min(nextCount, Clock::frame); }

struct Added {
    Painted painted;
    std::function<Painted()> decode = nullptr;     // of a file: unseen for long, it is decoded anew
    Shared<Painting<Painted>> decoding = nullptr;  // until it is done
    int64_t used = Clock::frame;
    std::string file{};       // where it comes from, if that is a file of the content
    ResourceMark mark{};      // of that file, as it was read
    bool isOutdated = false;  // there is another one now

    // Also what was decoded and then never seen.
    bool MayGo() const { return decode && (painted.texture || decoding); }
    int64_t Pixels() const { return Size(painted.size).Pixels(); }
    void Go() {
        if (painted.texture) Painters::Free(std::exchange(painted.texture, nullptr));
        if (decoding) Painters::Free(std::exchange(decoding, nullptr));
    }

    void Order() {
        if (decode && !painted.texture && !decoding) Decode();
    }
    void Decode() {
        decoding = Painting<Painted>::Order(Painters::OfPictures, decode);
        countSoon();
    }
    // What is seen stays as it was until the new one is there.
    void Become(std::function<Painted()> newer, Vector2 size) {
        if (decoding) Painters::Free(std::exchange(decoding, nullptr));
        decode = std::move(newer);
        painted.size = size;
        if (painted.texture) Decode();
    }
    const Painted& Now() {
        used = Clock::frame;
        Order();
        if (const Painted* done = decoding ? decoding->Result() : nullptr) {
            painted = *done;
            decoding = nullptr;
        }
        return painted;
    }
};
std::unordered_map<std::string, Added> added;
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

Painted decoded(const std::string& name, std::string_view png, Size size) {
    Shared<Texture> texture = Texture::Decode(png);
    if (!texture) {
        Log::Error("the picture {0} is damaged", name);
        texture = Shared<Texture>::Make(size.w, size.h);
    }
    if (texture->width != size.w || texture->height != size.h)
        texture = paint::Sheet::Resized(*texture, size.w, size.h);
    return {texture, size.Vector(), {}, Painted::SolidPartOf(*texture)};
}

Painted readDrawing(const std::string& name, Size size) {
    const std::string file = fileOfDrawing(name), png = Resources::Text(file).value_or("");
    if (engine::isWide(engine::sizeOfPicture(png).value_or(Vector2())))
        if (const Shared<Texture> all = Texture::Decode(png)) return engine::cutToScreen(*all, size.Vector());
    return decoded(file, png, size);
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

// ---- photos ----
std::function<Painted()> decoder(const std::string& name, const std::function<std::string()>& read, Vector2 size,
                                 const Borders& borders) {
    return [name, read, size = Size(size), borders] {
        Painted photo = decoded(name, read(), size);
        photo.borders = borders;
        return photo;
    };
}

std::optional<Vector2> sizeOfFile(const std::string& file) {
    const std::optional<Vector2> size = engine::sizeOfPicture(Resources::Start(file, engine::HeadOfPng).value_or(""));
    return size ? size : engine::sizeOfPicture(Resources::Text(file).value_or(""));  // other kinds name it further on
}

Added& upToDate(const std::string& name, Added& photo) {
    if (!std::exchange(photo.isOutdated, false)) return photo;
    if (const std::optional<Vector2> size = sizeOfFile(photo.file)) {
        photo.mark = Resources::MarkOf(photo.file);
        photo.Become(decoder(name, Resources::Reader(photo.file), *size, photo.painted.borders), *size);
    }
    return photo;
}

template <class F> void forPhotosOf(const std::vector<std::string>& files, F action) {
    if (added.empty()) return;
    std::set<std::string> names;
    for (const std::string& file : files) names.insert(Lower(file));
    for (auto& [name, photo] : added)
        if (names.contains(Lower(photo.file))) action(photo);
}

// A photo whose bundle has gone is not outdated: it can still be read.
void compareWithFile(Added& photo) {
    const ResourceMark mark = Resources::MarkOf(photo.file);
    photo.isOutdated = mark.length >= 0 && !mark.IsOfTheSame(photo.mark);
}

constexpr int64_t justSeen = 10;  // frames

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
    for (auto& [name, photo] : added)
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
    for (auto& [name, photo] : added) {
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
        if (one.used >= Clock::frame - justSeen) continue;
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
        countSoon();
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
    if (auto i = added.find(name); i != added.end()) return upToDate(name, i->second).painted.size;
    if (const Vector2* drawn = sizeOfDrawing(name)) return *drawn;
    return {100, 100};
}

const Painted& Pictures::Get(const std::string& name, Vector2 pixels) {
    if (auto photo = added.find(name); photo != added.end())
        return upToDate(name, photo->second).Now();  // stretched to any size
    const Size size = sizeToPaint(name, pixels);
    Entry& e = order(name, size, Painters::OfPictures);
    if (!e.painted) e.painted = e.painting->Result();
    return e.painted ? *e.painted : nearest(known[name], size);
}

const Painted& Pictures::AsItWas(const std::string& name, Vector2 pixels) {
    if (auto photo = added.find(name); photo != added.end()) return photo->second.painted;
    return nearest(known[name], sizeToPaint(name, pixels));
}

bool engine::isPainted(const std::string& picture) {
    if (auto photo = added.find(picture); photo != added.end()) return bool(photo->second.painted.texture);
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
    forPhotosOf(files, &compareWithFile);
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

void engine::forgetPicturesOf(const std::vector<std::string>& files) {
    forPhotosOf(files, [](Added& photo) {
        if (photo.MayGo() && photo.used < Clock::frame - justSeen) photo.Go();
    });
}

void engine::makeRoomForPictures() {
    constexpr int64_t moment = 15;  // frames
    if (Clock::frame >= nextCount) nextCount = makeRoom() ? never : Clock::frame + moment;
}

void Pictures::Add(const std::string& name, Shared<Texture> t, const Borders& borders) {
    Vector2 size = t->Size();
    added[name] = {{.texture = std::move(t), .size = size, .overhang = {}, .borders = borders}};
}

static bool addFile(const std::string& name, std::optional<Vector2> size, const std::function<std::string()>& read,
                    const Borders& borders) {
    if (!size) return false;
    Added photo{.painted = {.texture = nullptr, .size = *size, .overhang = {}, .borders = borders},
                .decode = decoder(name, read, *size, borders)};
    if (!Painters::AreStarted()) {
        photo.painted.texture = Texture::Decode(read());
        if (!photo.painted.texture) return false;
    }
    (added[name] = std::move(photo)).Order();
    return true;
}

bool Pictures::AddFile(const std::string& name, std::string png, const Borders& borders) {
    constexpr std::string_view lastPart = "IEND\xae\x42\x60\x82";  // one that was cut off has none
    if (!png.ends_with(lastPart)) return false;
    const std::optional<Vector2> size = engine::sizeOfPicture(png);
    return addFile(name, size, [file = Shared<const std::string>::Make(std::move(png))] { return *file; }, borders);
}

bool engine::addPictureOfContent(const std::string& name, const std::string& file, const Borders& borders) {
    if (!addFile(name, sizeOfFile(file), Resources::Reader(file), borders)) return false;
    Added& photo = added[name];
    photo.file = file;
    photo.mark = Resources::MarkOf(file);
    return true;
}

void Pictures::Remove(const std::string& name) {
    if (auto photo = added.extract(name)) Painters::Free(std::move(photo.mapped()));
}

bool Pictures::IsAdded(const std::string& name) { return added.contains(name); }
