// Whoever keeps something of the player's club hears here that it is another one, in whatever way that came: joined,
// founded, left, expelled, or on another phone.
#pragma once
#include "game/events/VGameEvent.h"

namespace BrandEvents {
EVENT(ClubChanged) {
    bool isInOne{};  // his record has the new club by now, while one that he has left may still stand there
    CREATE(isInOne);
};
}  // namespace BrandEvents
