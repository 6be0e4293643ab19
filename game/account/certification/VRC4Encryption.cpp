#include "game/account/certification/VRC4Encryption.h"

#include <array>
#include <codecvt>
#include <locale>
#include <numeric>

#include "engine/core/Digest.h"
#include "engine/core/Text.h"

// Wherever it is made, it gets empty texts for what cannot be converted: without them it would raise.
using Utf16LittleEndian = std::wstring_convert<std::codecvt_utf16<char32_t, 0x10FFFF, std::little_endian>, char32_t>;

static std::string utf16(std::string_view text) { return Utf16LittleEndian("").to_bytes(Characters(text)); }

// OpenSSL has this cipher only in a legacy module that a system need not carry.
std::string VRC4Encryption::Transform(std::string_view keyBytes, std::string bytes) {
    if (keyBytes.empty()) throw Error("a cipher needs a key");
    std::array<uint8_t, 256> state;
    std::iota(state.begin(), state.end(), 0);
    uint8_t mixed = 0;
    for (size_t at = 0; at < state.size(); ++at) {
        mixed += state[at] + static_cast<uint8_t>(keyBytes[at % keyBytes.size()]);
        std::swap(state[at], state[mixed]);
    }
    uint8_t first = 0, second = 0;
    for (char& byte : bytes) {
        second += state[++first];
        std::swap(state[first], state[second]);
        byte ^= static_cast<char>(state[static_cast<uint8_t>(state[first] + state[second])]);
    }
    return bytes;
}

std::string VRC4Encryption::Encrypt(std::string_view key, std::string_view data) {
    return Base64(Transform(utf16(key), utf16(data)));
}

std::optional<std::string> VRC4Encryption::Decrypt(std::string_view key, std::string_view base64) {
    auto bytes = FromBase64(base64);
    if (!bytes) return std::nullopt;
    return Utf8(Utf16LittleEndian("", U"").from_bytes(Transform(utf16(key), *bytes)));
}
