#include "engine/view/PictureHead.h"

#include <cstdint>

namespace {
using Measures = std::optional<Vector2>;

uint32_t byteAt(std::string_view file, size_t at) {
    return at < file.size() ? static_cast<unsigned char>(file[at]) : 0;
}
uint32_t bigEndian(std::string_view file, size_t at, size_t bytes) {
    uint32_t number = 0;
    for (size_t i = 0; i < bytes; ++i) number = number << 8 | byteAt(file, at + i);
    return number;
}
uint32_t littleEndian(std::string_view file, size_t at, size_t bytes) {
    uint32_t number = 0;
    for (size_t i = bytes; i > 0; --i) number = number << 8 | byteAt(file, at + i - 1);
    return number;
}
Vector2 measures(uint32_t width, uint32_t height) { return {static_cast<float>(width), static_cast<float>(height)}; }

Measures ofPng(std::string_view file) {
    constexpr size_t kind = 12, width = 16, height = 20;
    if (file.size() < engine::HeadOfPng || file.substr(kind, 4) != "IHDR") return std::nullopt;
    return measures(bigEndian(file, width, 4), bigEndian(file, height, 4));
}

// A row of segments: one of them, the frame, tells the measures. Before it only those are passed over that every reader
// takes to be equally long: after another, a decoder might find a different frame.
Measures ofJpeg(std::string_view file) {
    constexpr size_t markerSize = 2, height = 5, width = 7, frameHead = 9;
    auto isFrame = [](uint32_t marker) {
        return marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
    };
    auto isPassedOver = [](uint32_t marker) {
        const bool isTable = marker == 0xC4 || marker == 0xDB || marker == 0xDD;
        const bool isNote = (marker >= 0xE0 && marker <= 0xEF) || marker == 0xFE;
        return isTable || isNote;
    };
    for (size_t at = markerSize; at + frameHead <= file.size();) {
        if (byteAt(file, at) != 0xFF) return std::nullopt;
        const uint32_t marker = byteAt(file, at + 1);
        if (marker == 0xFF)  // a filling byte
            ++at;
        else if (isFrame(marker))
            return measures(bigEndian(file, at + width, 2), bigEndian(file, at + height, 2));
        else if (!isPassedOver(marker))
            return std::nullopt;
        else
            at += markerSize + bigEndian(file, at + markerSize, 2);
    }
    return std::nullopt;
}

Measures ofWebP(std::string_view file) {
    constexpr size_t kind = 12, end = 30;
    constexpr size_t extendedWidth = 24, extendedHeight = 27, lossyWidth = 26, lossyHeight = 28, losslessSides = 21;
    constexpr uint32_t fourteenBits = 0x3FFF;
    if (file.size() < end) return std::nullopt;
    const std::string_view chunk = file.substr(kind, 4);
    if (chunk == "VP8X")
        return measures(littleEndian(file, extendedWidth, 3) + 1, littleEndian(file, extendedHeight, 3) + 1);
    if (chunk == "VP8 ")
        return measures(littleEndian(file, lossyWidth, 2) & fourteenBits,
                        littleEndian(file, lossyHeight, 2) & fourteenBits);
    if (chunk != "VP8L") return std::nullopt;
    const uint32_t both = littleEndian(file, losslessSides, 4);
    return measures((both & fourteenBits) + 1, (both >> 14 & fourteenBits) + 1);
}
}  // namespace

static Measures readMeasures(std::string_view file) {
    if (file.starts_with("\x89PNG\r\n\x1a\n")) return ofPng(file);
    if (file.starts_with("\xFF\xD8")) return ofJpeg(file);
    if (file.starts_with("RIFF") && file.substr(8).starts_with("WEBP")) return ofWebP(file);
    return std::nullopt;
}

std::optional<Vector2> engine::sizeOfPicture(std::string_view file) {
    constexpr float mostPixels = 32e6f;
    const Measures size = readMeasures(file);
    return size && size->x * size->y > 0 && size->x * size->y <= mostPixels ? size : std::nullopt;
}
