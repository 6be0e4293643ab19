// Whoever keeps something of the player's club hears here that it is another one, in whatever way that came: joined,
// founded, left, expelled, or on another phone.
#pragma once
#include "game/events/VGameEvent.h"

namespace BrandEvents {
EVENT(ClubChanged) {
    bool isInOne{};  // the new one is in his record; one that he leaves still is
    CREATE(isInOne);
};
}  // namespace BrandEvents
