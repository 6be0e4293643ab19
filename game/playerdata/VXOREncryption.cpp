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

static bool beginsPair(char c) { return (c & 0xE0) == 0xC0 && (c & 0x1E) != 0; }

static size_t pairsLength(std::string_view text) {
    size_t length = 0;
    while (length + 1 < text.size() && beginsPair(text[length]) && (text[length + 1] & 0xC0) == 0x80) length += 2;
    return length;
}

// Nearly all of a scrambled save is characters of two bytes.
static void appendPairs(std::string& to, std::string_view pairs, char32_t key) {
    const size_t start = to.size();
    to.resize(start + pairs.size());
    char* out = to.data() + start;
    for (size_t i = 0; i < pairs.size(); i += 2) {
        const char32_t high = pairs[i] & 0x1F, low = pairs[i + 1] & 0x3F, other = (high << 6 | low) ^ key;
        if (other >= 0x80) *out++ = static_cast<char>(0xC0 | other >> 6);
        *out++ = static_cast<char>(other < 0x80 ? other : 0x80 | (other & 0x3F));
    }
    to.resize(static_cast<size_t>(out - to.data()));
}

static void appendOthers(std::string& to, std::string_view others, char32_t key) {
    constexpr char32_t wide = 0x10000;  // two units
    std::u32string characters = Characters(others);
    for (char32_t& c : characters) c = c < wide ? c ^ key : ((c - wide) ^ (key << 10 | key)) + wide;
    to += Utf8(characters);
}

void Scrambler::Append(std::string& to, std::string_view text) {
    const char32_t key = checkedKey();
    while (!text.empty()) {
        auto take = [&text](size_t length) {
            const std::string_view taken = text.substr(0, length);
            text.remove_prefix(length);
            return taken;
        };
        appendAscii(to, take(asciiLength(text)), key);
        appendPairs(to, take(pairsLength(text)), key);
        size_t others = 0;
        while (others < text.size() && !isAscii(text[others]) && (others == 0 || !beginsPair(text[others]))) ++others;
        appendOthers(to, take(others), key);
    }
}

std::string Scrambler::EncryptDecrypt(std::string_view text) {
    std::string other;
    Append(other, text);
    return other;
}
