/*
 * Keeps the pictures that were added by name and decodes them when they are needed. Now() notes
 * the frame, orders decoding if there is no texture, and takes over the result once it is done, so
 * a picture may have no texture at first. One that can be decoded anew may drop its texture with
 * Go. A change of resources only marks a picture as outdated; FollowFile then reads the new size
 * and starts over while the old texture stays.
 */
#include "engine/view/AddedPictures.h"

#include <set>

#include "engine/core/Text.h"
#include "engine/view/PictureFiles.h"
#include "engine/view/PictureHead.h"
#include "engine/view/Pictures.h"
#include "engine/view/PicturesKept.h"
#include "engine/view/PixelSize.h"

using engine::AddedPicture;

static std::unordered_map<std::string, AddedPicture> added;

std::unordered_map<std::string, AddedPicture>& engine::addedPictures() { return added; }

AddedPicture* engine::addedPicture(const std::string& name) {
    auto found = added.find(name);
    return found == added.end() ? nullptr : &found->second;
}

// ---- files ----
static std::function<Painted()> decoder(const std::string& name, const std::function<std::string()>& read, Vector2 size,
                                        const Borders& borders) {
    // Captured by value, because the function is kept and can run after these parameters are gone.
    return [name, read, size = engine::PixelSize(size), borders] {
        Painted photo = Painted::Decode(name, read(), size);
        photo.borders = borders;
        return photo;
    };
}

static std::optional<Vector2> sizeOfFile(const std::string& file) {
    // The whole file is read only when its first bytes name no size.
    const std::optional<Vector2> size = engine::sizeOfPicture(Resources::Start(file, engine::HeadOfPng).value_or(""));
    return size ? size : engine::sizeOfPicture(Resources::Text(file).value_or(""));  // other kinds name it further on
}

template <class F> static void forPhotosOf(const std::vector<std::string>& files, F action) {
    if (added.empty()) return;
    std::set<std::string> names;
    for (const std::string& file : files) names.insert(Lower(file));
    for (auto& [name, photo] : added)
        if (names.contains(Lower(photo.file))) action(photo);
}

// A photo whose bundle has gone is not outdated: it can still be read.
static void compareWithFile(AddedPicture& photo) {
    const ResourceMark mark = Resources::MarkOf(photo.file);
    photo.isOutdated = mark.length >= 0 && !mark.IsOfTheSame(photo.mark);
}

// Initialising this constant is what registers the listener; its value is not used.
[[maybe_unused]] static const int comparing = Resources::changed +=
    [](const std::vector<std::string>& files) { forPhotosOf(files, &compareWithFile); };

// ---- one picture ----
int64_t AddedPicture::Pixels() const { return PixelSize(painted.size).Pixels(); }

// Size and borders stay, and the next Now() orders decoding again. Ask MayGo first: without decode
// the texture could not come back.
void AddedPicture::Go() {
    if (painted.texture) Painters::Free(std::exchange(painted.texture, nullptr));
    if (decoding) Painters::Free(std::exchange(decoding, nullptr));
}

void AddedPicture::startDecoding() {
    decoding = Painting<Painted>::Order(Painters::OfPictures, decode);
    countPicturesSoon();
}

void AddedPicture::Order() {
    if (decode && !painted.texture && !decoding) startDecoding();
}

void AddedPicture::FollowFile(const std::string& name) {
    // The flag is cleared first, so a file whose size cannot be read is not tried again until it
    // changes once more.
    if (!std::exchange(isOutdated, false)) return;
    const std::optional<Vector2> size = sizeOfFile(file);
    if (!size) return;
    mark = Resources::MarkOf(file);
    // A decoding under way is of the former file, and its result would replace what is set here.
    if (decoding) Painters::Free(std::exchange(decoding, nullptr));
    decode = decoder(name, Resources::Reader(file), *size, painted.borders);
    painted.size = *size;
    // Order() would do nothing here, as it stops at an existing texture. Without a texture, the
    // next Now() starts the decoding.
    if (painted.texture) startDecoding();
}

const Painted& AddedPicture::Now() {
    used = Clock::frame;
    Order();
    if (const Painted* done = decoding ? decoding->Result() : nullptr) {
        // Copied before decoding is let go, as done may point into it.
        painted = *done;
        decoding = nullptr;
    }
    return painted;
}

// ---- all of them ----
void Pictures::Add(const std::string& name, Shared<Texture> t, const Borders& borders) {
    Vector2 size = t->Size();
    added[name] = {{.texture = std::move(t), .size = size, .overhang = {}, .borders = borders}};
}

static bool addFile(const std::string& name, std::optional<Vector2> size, const std::function<std::string()>& read,
                    const Borders& borders) {
    if (!size) return false;
    AddedPicture photo{.painted = {.texture = nullptr, .size = *size, .overhang = {}, .borders = borders},
                       .decode = decoder(name, read, *size, borders)};
    // With painters at work, true is returned before anything is decoded. Without them the picture
    // is decoded at once, and a failure leaves an earlier one of that name in place.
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
    // Copies of the function share one buffer instead of each holding the bytes. The size had to
    // be read before png is moved.
    return addFile(name, size, [file = Shared<const std::string>::Make(std::move(png))] { return *file; }, borders);
}

bool engine::addPictureOfContent(const std::string& name, const std::string& file, const Borders& borders) {
    if (!addFile(name, sizeOfFile(file), Resources::Reader(file), borders)) return false;
    AddedPicture& photo = added[name];
    photo.file = file;
    photo.mark = Resources::MarkOf(file);
    return true;
}

void engine::forgetPicturesOf(const std::vector<std::string>& files) {
    forPhotosOf(files, [](AddedPicture& photo) {
        if (photo.MayGo() && photo.used < Clock::frame - framesJustSeen) photo.Go();
    });
}

void Pictures::Remove(const std::string& name) {
    // For an unknown name extract gives an empty node, and nothing happens.
    if (auto photo = added.extract(name)) Painters::Free(std::move(photo.mapped()));
}

bool Pictures::IsAdded(const std::string& name) { return added.contains(name); }
