/*
 * Logs only changes: repeated calls of Play or Stop find _played already set.
 */
#include "game/ui/touch/VParallaxTrigger.h"

TYPE_NAME(VParallaxTrigger, "VParallaxTrigger");

void VParallaxTrigger::Play() {
    if (!std::exchange(_played, true)) Log::Info("effect play");
}

void VParallaxTrigger::Stop() {
    if (std::exchange(_played, false)) Log::Info("effect stop");
}
