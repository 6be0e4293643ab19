// Some adverts never open, and some never tell that they have closed. Who waits for one is answered all the same.
#pragma once

namespace AdvertPatience {
constexpr double SecondsToOpen = 8;
constexpr double SecondsToTell = 3;  // between two signs that nothing lies above the game any more
}  // namespace AdvertPatience
