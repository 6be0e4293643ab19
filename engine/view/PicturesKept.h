// How many pictures stay in memory.
#pragma once

namespace engine {
// At the end of each frame: when there is too much, frees what nobody has drawn for longest.
void makeRoomForPictures();
}  // namespace engine
