/*
 * Holds pictures as pixels multiplied by their alpha, decodes them from files and reads single
 * colours back. Each construction and each change() takes a new Id, by which others can tell that
 * the pixels may differ.
 */
#include "engine/view/Texture.h"

#include <SDL_image.h>

#include <algorithm>
#include <atomic>

#include "engine/view/PictureHead.h"
#include "engine/view/Pixel.h"

static int64_t nextId() {
    // Atomic, as pictures are decoded on several threads. The first Id is 1, so 0 can stand for no
    // picture.
    static std::atomic<int64_t> last;
    return ++last;
}

Texture::Texture(int width, int height, Pixels pixels, Colors colors)
    : width(width), height(height), pixels_(std::move(pixels)), id_(nextId()) {
    if (width < 0 || height < 0 || pixels_.size() != static_cast<size_t>(width) * static_cast<size_t>(height))
        throw Error("a texture's pixels do not fit its size");
    if (colors == Plain)
        for (uint32_t& p : pixels_) p = pixel::Faded(p | 0xFF000000, pixel::Alpha(p));
    opaque_ = std::all_of(pixels_.begin(), pixels_.end(), [](uint32_t p) { return pixel::Alpha(p) == 255; });
}

// A negative size makes no pixels here, and the other constructor then throws.
Texture::Texture(int width, int height)
    : Texture(width, height, Pixels(static_cast<size_t>(std::max(0, width * height))), Multiplied) {}

Texture::Pixels& Texture::change() {
    id_ = nextId();
    // What will be drawn is not known yet, so the picture no longer counts as opaque.
    opaque_ = false;
    return pixels_;
}

Shared<Texture> Texture::Decode(std::string_view file) {
    if (!engine::sizeOfPicture(file)) return nullptr;
    // Painters decode side by side, and what SDL does before the first picture of a kind is not made for that.
    [[maybe_unused]] static const int kinds = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG | IMG_INIT_WEBP);
    // SDL reads straight from `file`, which has to last until this returns; the 1 lets SDL close
    // the stream.
    SDL_Surface* loaded = IMG_Load_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1);
    SDL_Surface* s = loaded ? SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
    SDL_FreeSurface(loaded);
    if (!s) return nullptr;
    Pixels pixels;
    pixels.reserve(static_cast<size_t>(s->w) * static_cast<size_t>(s->h));
    for (int y = 0; y < s->h; ++y) {
        // A row may be longer in memory than its pixels, so rows are found by the pitch and copied
        // one by one.
        auto* row = reinterpret_cast<uint32_t*>(static_cast<char*>(s->pixels) + y * s->pitch);
        pixels.insert(pixels.end(), row, row + s->w);
    }
    auto t = Shared<Texture>::Make(s->w, s->h, std::move(pixels));
    SDL_FreeSurface(s);
    return t;
}

Color Texture::ColorAt(Vector2 part) const {
    if (pixels_.empty() || !Box{0, 0, 1, 1}.Contains(part)) return {0, 0, 0, 0};
    int x = std::min(static_cast<int>(part.x * Size().x), width - 1);
    // Rows run from the top while `part` runs from the bottom. With a height of 4, a y of 0 gives
    // 4, which is held to the last row, 3.
    int y = std::min(static_cast<int>((1 - part.y) * Size().y), height - 1);
    uint32_t p = pixels_[static_cast<size_t>(y * width + x)];
    auto channel = [&](int shift) { return static_cast<float>(p >> shift & 255); };
    float alpha = channel(24);
    // Without this, the division that undoes the multiplying would be by zero.
    if (alpha == 0) return {0, 0, 0, 0};
    return {channel(16) / alpha, channel(8) / alpha, channel(0) / alpha, alpha / 255};
}
