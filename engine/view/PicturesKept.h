// How many pictures stay in memory.
#pragma once
#include <string>

namespace engine {
// At the end of each frame: when there is too much, frees what nobody has drawn for longest.
void makeRoomForPictures();
bool isPainted(const std::string& picture);  // in any size
}  // namespace engine
