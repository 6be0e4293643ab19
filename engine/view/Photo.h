// What becomes a file, or another size, of a picture that was drawn.
#pragma once
#include <string>

#include "engine/view/Painters.h"
#include "engine/view/Texture.h"

// Each of these takes longer than a frame may: it is work for the painters.
namespace Photo {
std::string Jpeg(const Texture& picture);  // its file, on black where it is transparent
// As much of its middle as has that shape, in that size.
Shared<Texture> Fitted(const Shared<Texture>& picture, int width, int height);
Shared<Painting<Shared<Texture>>> Open(const std::string& path);  // none in it when there is no such picture
}  // namespace Photo
