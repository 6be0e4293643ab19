#include "game/resources/images/FromStrangers.h"

#include "engine/io/WebRequest.h"
#include "engine/view/Photo.h"
#include "engine/view/PictureHead.h"

Shared<WebRequest> FromStrangers::Get(const std::string& url) {
    auto request = WebRequest::Get(url);
    request->mostBytes = 4'000'000;
    request->timeout = 30;
    return request;
}

// Each scan of a JPEG goes over the whole picture, and takes but a few bytes.
static bool hasEndlessScans(std::string_view file) {
    constexpr std::string_view jpeg = "\xFF\xD8", scan = "\xFF\xDA";
    constexpr int most = 50;
    if (!file.starts_with(jpeg)) return false;
    int scans = 0;
    for (size_t at = file.find(scan); at != file.npos && scans <= most; at = file.find(scan, at + scan.size())) ++scans;
    return scans > most;
}

Shared<Texture> FromStrangers::Picture(std::string_view file) {
    constexpr float longestSide = 2048;
    constexpr int shown = 256;  // pixels
    const auto size = engine::sizeOfPicture(file);
    if (!size || std::max(size->x, size->y) > longestSide || hasEndlessScans(file)) return nullptr;
    const Shared<Texture> texture = Texture::Decode(file);
    const bool isSmall = !texture || std::max(texture->width, texture->height) <= shown;
    return isSmall ? texture : Photo::Fitted(texture, shown, shown);
}
