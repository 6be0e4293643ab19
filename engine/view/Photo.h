// What becomes a file, or another size, of a picture that was drawn.
#pragma once
#include <string>

#include "engine/view/Texture.h"

namespace Photo {
std::string Jpeg(const Texture& picture);  // its file, on black where it is transparent
Shared<Texture> Resized(const Texture& picture, int width, int height);
}  // namespace Photo
