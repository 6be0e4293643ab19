// How many pictures stay in memory.
#pragma once
#include <cstdint>
#include <string>

namespace engine {
// At the end of each frame: when there is too much, frees what nobody has drawn for longest.
void makeRoomForPictures();
void countPicturesSoon();  // after a new one, so that makeRoomForPictures looks again

constexpr int64_t framesJustSeen = 10;  // what was drawn so lately stays in any case

bool isPainted(const std::string& picture);  // in any size; for tests
}  // namespace engine
