// What the cloud has of what the player has done and won. Whoever has played more on this device is asked before
// another save takes the place of his.
#pragma once
#include "engine/core/Callback.h"

class VUserData;

namespace SentPlay {
// A gift that waits in each save is no play: nobody is asked about it.
void Give(VUserData& user, const Action& gift);
}  // namespace SentPlay
