// What becomes a file, or another size, of a picture that was drawn.
#pragma once
#include <string>

#include "engine/view/Painters.h"
#include "engine/view/Texture.h"

// Each of these takes longer than a frame may: it is work for the painters.
namespace Photo {
// What a photo as large as the screen is taken on: so much memory takes longer to come than the picture to be painted.
Shared<Painting<Shared<Texture>>> Paper(Vector2 pixels);
std::string Jpeg(const Texture& picture);  // its file, on black where it is transparent
// As much of its middle as has that shape, in that size.
Shared<Texture> Fitted(const Shared<Texture>& picture, int width, int height);
Shared<Painting<Shared<Texture>>> Open(const std::string& path);  // none in it when there is no such picture
}  // namespace Photo
