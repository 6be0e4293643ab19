/*
 * Holds an MD5 as two 64-bit halves, the first 16 digits in high_. Of goes through hexadecimal
 * text, so that Parse alone turns digits into halves; Text is the way back.
 */
#include "engine/core/Hash128.h"

#include <charconv>

#include "engine/core/Digest.h"

Hash128 Hash128::Of(std::string_view data) { return Parse(Hex(Md5(data))); }

static bool parse(std::string_view digits, uint64_t& value) {
    const char* end = digits.data() + digits.size();
    return std::from_chars(digits.data(), end, value, 16).ptr == end;
}

Hash128 Hash128::Parse(std::string_view digits) {
    Hash128 hash;
    const bool isOne =
        digits.size() == 32 && parse(digits.substr(0, 16), hash.high_) && parse(digits.substr(16), hash.low_);
    // A bad second half leaves high_ already filled, so failure returns a fresh hash.
    return isOne ? hash : Hash128();
}

std::string Hash128::Text() const {
    std::string bytes;
    for (const uint64_t half : {high_, low_})
        for (int bit = 56; bit >= 0; bit -= 8) bytes += static_cast<char>(half >> bit);
    return Hex(bytes);
}
