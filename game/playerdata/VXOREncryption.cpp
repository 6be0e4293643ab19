#include "game/playerdata/VXOREncryption.h"

#include <cstring>

#include "game/runtime/VGameConfig.h"

using Scrambler = VXOREncryption::EncryptorDecryptor;

// The key changes 16-bit units. Up to 0x3FF it leaves pairs of them paired, so that emoji survive; from 0x80 on it
// makes no control characters of a text.
static char32_t checkedKey() {
    int key = VGameConfig::ScramblerKey;
    if (key < 0x80 || key > 0x3FF) throw Error("ScramblerKey is not in 0x80 to 0x3FF");
    return static_cast<char32_t>(key);
}

static bool isAscii(char c) { return static_cast<unsigned char>(c) < 0x80; }

// Nearly all of a save is ASCII, hence the haste: eight are looked at in one step.
static size_t asciiLength(std::string_view text) {
    size_t length = 0;
    for (uint64_t eight; length + sizeof eight <= text.size(); length += sizeof eight) {
        std::memcpy(&eight, text.data() + length, sizeof eight);
        if (eight & 0x8080808080808080) break;
    }
    while (length < text.size() && isAscii(text[length])) ++length;
    return length;
}

// Each becomes two bytes of UTF-8.
static void scrambleAscii(const char* from, size_t count, char* to, char32_t key) {
    const auto high = static_cast<char>(0xC0 | key >> 6), low = static_cast<char>(0x80 | (key & 0x3F));
    for (size_t i = 0; i < count; ++i) {
        to[2 * i] = static_cast<char>(high ^ (from[i] >= 0x40));
        to[2 * i + 1] = static_cast<char>(low ^ (from[i] & 0x3F));
    }
}
static void appendAscii(std::string& to, std::string_view ascii, char32_t key) {
    size_t start = to.size();
    to.resize(start + 2 * ascii.size());
    scrambleAscii(ascii.data(), ascii.size(), to.data() + start, key);
}

static void appendOthers(std::string& to, std::string_view others, char32_t key) {
    constexpr char32_t wide = 0x10000;  // two units
    std::u32string characters = Characters(others);
    for (char32_t& c : characters) c = c < wide ? c ^ key : ((c - wide) ^ (key << 10 | key)) + wide;
    to += Utf8(characters);
}

void Scrambler::Append(std::string& to, std::string_view text) {
    const char32_t key = checkedKey();
    for (auto at = text.begin(); at != text.end();) {
        auto others = at + asciiLength({at, text.end()});
        appendAscii(to, {at, others}, key);
        at = std::find_if(others, text.end(), isAscii);
        appendOthers(to, {others, at}, key);
    }
}

std::string Scrambler::EncryptDecrypt(std::string_view text) {
    std::string other;
    Append(other, text);
    return other;
}
