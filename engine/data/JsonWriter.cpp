#include "engine/data/JsonWriter.h"

#include <array>

#include "engine/data/Json.h"

static constexpr std::array<bool, 256> needsCare = [] {
    std::array<bool, 256> all{};
    for (size_t c = 0; c < all.size(); ++c) all[c] = c < ' ' || c >= 0x7F || c == '"' || c == '\\';
    return all;
}();

void JsonWriter::Text(std::string_view value) {
    bool care = false;
    for (char c : value) care |= needsCare[static_cast<unsigned char>(c)];
    if (care)
        Plain(PrintJson(value));
    else
        Quoted(value);
}
