// How many pictures stay in memory.
#pragma once

namespace engine {
void makeRoomForPictures();  // at the end of each frame: frees what nobody has drawn for longest, when there is too
                             // much
}
