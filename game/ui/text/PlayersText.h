#pragma once
#include <string>

// What players have written is shown as it stands: a "<b>" in it is no tag of a Text. Nobody can type more than the
// game shows; yet a changed client could send it, to cover its neighbours or to hold up whoever sees it.
std::string PlayersText(const std::string& name, int mostLetters = 20);
std::string PlayersMessage(const std::string& written);  // of a chat, or a club's notice: it has no lines of its own
std::string PlayersLetter(const std::string& written);   // of a letter, which keeps its lines
