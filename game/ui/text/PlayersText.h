#pragma once
#include <string>

// What players have written is shown as it stands: a "<b>" in it is no tag of a Text.
std::string PlayersText(const std::string& written);
