/*
 * Cuts players' text to a number of letters and only then makes it literal, so that the limit
 * counts what was written.
 */
#include "game/ui/text/PlayersText.h"

#include "engine/core/Text.h"
#include "engine/view/Literal.h"

static std::string shortened(const std::string& written, int most) {
    constexpr size_t longestLetter = 4;  // bytes
    const size_t mostLetters = static_cast<size_t>(most);
    // Only the start is decoded, however long the text: for 20 letters 21 * 4 = 84 bytes. The one
    // letter more tells whether anything was cut.
    const std::u32string letters = Characters(std::string_view(written).substr(0, (mostLetters + 1) * longestLetter));
    return letters.size() <= mostLetters ? written : Utf8(letters.substr(0, mostLetters)) + "...";
}

std::string PlayersText(const std::string& name, int mostLetters) {
    std::string line = shortened(name, mostLetters);
    std::ranges::replace(line, '\n', ' ');
    return Literal(line);
}

std::string PlayersMessage(const std::string& written) {
    constexpr int mostLetters = 150;
    return PlayersText(written, mostLetters);
}

std::string PlayersLetter(const std::string& written) {
    constexpr int mostLetters = 2000;
    return Literal(shortened(written, mostLetters));
}
