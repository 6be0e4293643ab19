#include "game/ui/text/PlayersText.h"

#include "engine/core/Text.h"

// No tag begins with a carriage return, and none is drawn.
std::string PlayersText(const std::string& written) { return Replace(written, "<", "<\r"); }
