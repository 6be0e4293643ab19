/*
 * Defines an event that carries one text to its listeners.
 */
#pragma once
#include "game/events/VGameEvent.h"

namespace GameEvents {
EVENT(PromptShowTip) {
    std::string text;
    CREATE(text);
};
}  // namespace GameEvents
