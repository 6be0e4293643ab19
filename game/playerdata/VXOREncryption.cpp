#include "game/playerdata/VXOREncryption.h"

#include "game/runtime/VGameConfig.h"

// The key changes 16-bit units. This small, it leaves every character as long as it is, and pairs of units paired.
static constexpr char32_t key = VGameConfig::ScramblerKey;
static_assert(key > 0 && key < 0x80);

static char32_t scrambled(char32_t c) {
    constexpr char32_t wide = 0x10000;
    return c < wide ? c ^ key : ((c - wide) ^ (key << 10 | key)) + wide;
}

std::string VXOREncryption::EncryptorDecryptor::EncryptDecrypt(std::string text) {
    auto isAscii = [](char c) { return static_cast<unsigned char>(c) < 0x80; };
    for (size_t at = 0; at < text.size();) {
        char *from = text.data() + at, *end = text.data() + text.size(), *to = from;
        while (to < end && isAscii(*to)) *to++ ^= static_cast<char>(key);  // nearly all of a save
        from = to;
        while (to < end && !isAscii(*to)) ++to;
        std::u32string characters = Characters({from, static_cast<size_t>(to - from)});
        std::transform(characters.begin(), characters.end(), characters.begin(), scrambled);
        std::string others = Utf8(characters);
        size_t start = static_cast<size_t>(from - text.data());
        text.replace(start, static_cast<size_t>(to - from), others);
        at = start + others.size();
    }
    return text;
}
