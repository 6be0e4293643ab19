#include "engine/view/Photo.h"

#include <SDL_image.h>

#include "engine/io/Files.h"

// It shares the pixels. What is transparent counts as black.
static SDL_Surface* surfaceOf(const Texture::Pixels& pixels, int width, int height) {
    return SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.data()), width, height, 32, width * 4,
                                              SDL_PIXELFORMAT_RGB888);
}

Shared<Painting<Shared<Texture>>> Photo::Paper(Vector2 pixels) {
    return Painting<Shared<Texture>>::Order(
        Painters::OfPictures, [pixels] { return Shared<Texture>::Make(RoundToInt(pixels.x), RoundToInt(pixels.y)); });
}

std::string Photo::Jpeg(const Texture& picture) {
    constexpr int quality = 90, headers = 4096;
    const int width = picture.width, height = picture.height, bytes = width * height * 4 + headers;
    // Not filled: it takes no more memory than the file will have.
    const auto file = std::make_unique_for_overwrite<char[]>(static_cast<size_t>(bytes));
    SDL_Surface* s = surfaceOf(picture.Read(), width, height);
    SDL_RWops* to = SDL_RWFromMem(file.get(), bytes);
    const bool isWritten = s && to && IMG_SaveJPG_RW(s, to, 0, quality) == 0;
    const auto written = isWritten ? static_cast<size_t>(SDL_RWtell(to)) : 0;
    if (to) SDL_RWclose(to);
    SDL_FreeSurface(s);
    if (!isWritten) throw Error(std::string("cannot write a JPEG: ") + SDL_GetError());
    return {file.get(), written};
}

Shared<Texture> Photo::Fitted(const Shared<Texture>& picture, int width, int height) {
    if (picture->width == width && picture->height == height) return picture;
    SDL_Rect middle{0, 0, std::min(picture->width, picture->height * width / height),
                    std::min(picture->height, picture->width * height / width)};
    middle.x = (picture->width - middle.w) / 2;
    middle.y = (picture->height - middle.h) / 2;
    Texture::Pixels pixels(static_cast<size_t>(width) * static_cast<size_t>(height));
    SDL_Surface* from = surfaceOf(picture->Read(), picture->width, picture->height);
    SDL_Surface* to = surfaceOf(pixels, width, height);
    const bool isDone = from && to && SDL_SoftStretchLinear(from, &middle, to, nullptr) == 0;
    SDL_FreeSurface(from);
    SDL_FreeSurface(to);
    if (!isDone) throw Error(std::string("cannot resize a photo: ") + SDL_GetError());
    return Shared<Texture>::Make(width, height, std::move(pixels), Texture::Multiplied);
}

Shared<Painting<Shared<Texture>>> Photo::Open(const std::string& path) {
    return Painting<Shared<Texture>>::Order(Painters::OfPictures,
                                            [path] { return Texture::Decode(Files::Read(path).value_or("")); });
}
