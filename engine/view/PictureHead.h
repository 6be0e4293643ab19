// The measures that a picture's file names, without decoding it: a few kilobytes may unpack to all of a phone's memory.
#pragma once
#include <cstddef>
#include <optional>
#include <string_view>

#include "engine/core/Vector.h"

namespace engine {
constexpr size_t HeadOfPng = 24;  // bytes of a PNG that are enough to know its size

// PNG, JPEG or WebP; none for other files, nor for a picture far larger than any screen.
std::optional<Vector2> sizeOfPicture(std::string_view file);
}  // namespace engine
