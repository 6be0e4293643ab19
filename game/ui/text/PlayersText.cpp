#include "game/ui/text/PlayersText.h"

#include "engine/view/Literal.h"

std::string PlayersText(const std::string& written) { return Literal(written); }
