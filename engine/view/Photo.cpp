#include "engine/view/Photo.h"

#include <SDL_image.h>

#include "engine/view/paint/Sheet.h"

std::string Photo::Jpeg(const Texture& picture) {
    constexpr int quality = 90, headers = 4096;
    const int width = picture.width, height = picture.height, bytes = width * height * 4 + headers;
    std::string file(static_cast<size_t>(bytes), '\0');
    auto* pixels = const_cast<uint32_t*>(picture.Read().data());
    SDL_Surface* s = SDL_CreateRGBSurfaceWithFormatFrom(pixels, width, height, 32, width * 4, SDL_PIXELFORMAT_RGB888);
    SDL_RWops* to = SDL_RWFromMem(file.data(), bytes);
    const bool isWritten = s && to && IMG_SaveJPG_RW(s, to, 0, quality) == 0;
    file.resize(isWritten ? static_cast<size_t>(SDL_RWtell(to)) : 0);
    if (to) SDL_RWclose(to);
    SDL_FreeSurface(s);
    if (!isWritten) throw Error(std::string("cannot write a JPEG: ") + SDL_GetError());
    return file;
}

Shared<Texture> Photo::Resized(const Texture& picture, int width, int height) {
    return paint::Sheet(picture).Resized(width, height).ToTexture();
}
