#include "engine/view/Texture.h"

#include <SDL_image.h>

#include <algorithm>
#include <atomic>

#include "engine/view/Device.h"

static int64_t nextId() {
    static std::atomic<int64_t> last;
    return ++last;
}

Texture::Texture(int width, int height, Pixels pixels)
    : width(width), height(height), pixels_(std::move(pixels)), id_(nextId()) {}
Texture::Texture(int width, int height) : width(width), height(height), target_(true), id_(nextId()) {}
void Texture::changed() const { id_ = nextId(); }

Shared<Texture> Texture::Decode(std::string_view file) {
    SDL_Surface* loaded = IMG_Load_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1);
    if (!loaded) return nullptr;
    SDL_Surface* s = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(loaded);
    Pixels pixels;
    for (int y = 0; y < s->h; ++y) {
        auto* row = reinterpret_cast<uint32_t*>(static_cast<char*>(s->pixels) + y * s->pitch);
        pixels.insert(pixels.end(), row, row + s->w);
    }
    auto t = Shared<Texture>::Make(s->w, s->h, std::move(pixels));
    SDL_FreeSurface(s);
    return t;
}

Texture::~Texture() {
    if (copy_ && device_ == Device::number_) SDL_DestroyTexture(copy_);
}

SDL_Texture* Texture::onDevice() const {
    if (copy_ && device_ == Device::number_) return copy_;
    device_ = Device::number_;
    auto access = target_ ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC;
    copy_ = SDL_CreateTexture(Device::renderer_, SDL_PIXELFORMAT_ARGB8888, access, width, height);
    if (!copy_) throw Error(std::string("no texture: ") + SDL_GetError());
    if (!target_) SDL_UpdateTexture(copy_, nullptr, pixels_.data(), width * 4);
    opaque_ = !target_ && std::all_of(pixels_.begin(), pixels_.end(), [](uint32_t p) { return p >> 24 == 255; });
    SDL_SetTextureBlendMode(copy_, opaque_ ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(copy_, SDL_ScaleModeLinear);
    return copy_;
}

Color Texture::ColorAt(Vector2 part) const {
    int x = static_cast<int>(part.x * static_cast<float>(width)),
        y = static_cast<int>((1 - part.y) * static_cast<float>(height));
    x = std::min(x, width - 1), y = std::min(y, height - 1);
    if (x < 0 || y < 0 || part.x > 1 || part.y < 0) return {0, 0, 0, 0};
    if (target_) return {};
    uint32_t p = pixels_[static_cast<size_t>(y * width + x)];
    auto channel = [&](int shift) { return static_cast<float>(p >> shift & 255) / 255; };
    return {channel(16), channel(8), channel(0), channel(24)};
}

const Texture& Texture::Grey() const {
    if (target_) return *this;
    if (!grey_) {
        Pixels grey = pixels_;
        for (uint32_t& p : grey) {
            uint32_t light = ((p >> 16 & 255) * 77 + (p >> 8 & 255) * 150 + (p & 255) * 29) >> 8;
            p = (p & 0xFF000000) | light * 0x010101;
        }
        grey_ = Own<Texture>::Make(width, height, std::move(grey));
    }
    return *grey_;
}
