// What the painters still owe the screen.
#pragma once
#include <cstdint>
#include <string>

namespace engine {
bool isPainted(const std::string& picture);  // in any size
void noteMissingPictures();                  // in this frame
int64_t lastFrameWithMissingPictures();      // one that was drawn before something on it was painted
}  // namespace engine
