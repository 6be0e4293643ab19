/*
 * Turns bytes into digests and texts and back, and draws random ids; OpenSSL does MD5 and Base64,
 * the system gives the entropy. No function keeps state, so they can be called in any order. Hex
 * is the shared step: UrlEncode builds its codes from it and RandomId its digits, which RandomUuid
 * then groups. Bad Base64 comes back as nullopt and a broken code in a URL is copied as it stands,
 * while a failing digest or entropy call throws Error.
 */
#include "engine/core/Digest.h"

#include <cctype>
#include <charconv>
#include <memory>

#include <openssl/evp.h>
#include <unistd.h>

#include "engine/core/Error.h"
#include "engine/core/Text.h"

static unsigned char* bytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
static const unsigned char* bytesOf(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string Md5(std::string_view data, std::string_view more) {
    // The deleter frees the context on both ways out, also when Error is thrown below.
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    std::string digest(16, '\0');
    bool done = EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr) &&
                EVP_DigestUpdate(context.get(), data.data(), data.size()) &&
                EVP_DigestUpdate(context.get(), more.data(), more.size()) &&
                EVP_DigestFinal_ex(context.get(), bytesOf(digest), nullptr);
    if (!done) throw Error("this system has no MD5");
    return digest;
}

std::string Hex(std::string_view bytes) {
    constexpr std::string_view hextable = "0123456789abcdef";
    std::string text;
    for (char byte : bytes) {
        // A char may be signed, so the shift can give a negative number; & 15 brings it back to
        // 0..15. The byte 0xE9 gives 14, then 9: "e9".
        text += hextable[byte >> 4 & 15];
        text += hextable[byte & 15];
    }
    return text;
}

std::string Base64(std::string_view bytes) {
    // Each started group of 3 bytes takes 4 letters: 4 bytes give (4 + 2) / 3 * 4 = 8. The closing
    // zero that EVP_EncodeBlock adds falls on the string's own terminator.
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(bytesOf(text), bytesOf(bytes), static_cast<int>(bytes.size()));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=');
    // Without any '=' find gives npos, which is never below the size. "Q===" has padding 2 but its
    // first '=' at 1, below 4 - 2, and is refused.
    const bool isPaddedInside = text.find('=') < text.size() - padding;
    if (text.size() % 4 != 0 || isPaddedInside) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    int count = EVP_DecodeBlock(bytesOf(bytes), bytesOf(text), static_cast<int>(text.size()));
    // The decoder returns -1 for bad letters and counts padding as zero bytes: "QQ==" gives 3, of
    // which 3 - 2 = 1 is real.
    if (count < static_cast<int>(padding)) return std::nullopt;
    bytes.resize(static_cast<size_t>(count) - padding);
    return bytes;
}

std::string UrlEncode(std::string_view text) {
    std::string encoded;
    for (char letter : text) {
        if (std::isalnum(static_cast<unsigned char>(letter)) || std::string_view("-_.~").find(letter) != text.npos)
            encoded += letter;
        else if (letter == ' ')
            encoded += '+';
        else
            encoded += '%' + Upper(Hex({&letter, 1}));
    }
    return encoded;
}

std::string UrlDecode(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        const char* digits = text.data() + i + 1;
        // from_chars stops at the first character that is no digit, so its end must lie behind
        // both: "%41" becomes "A", while "%4z" or a "%4" at the end stays.
        if (text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            plain += static_cast<char>(byte);
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

std::string RandomId() {
    std::string bytes(16, '\0');
    if (getentropy(bytes.data(), bytes.size()) != 0) throw Error("this system has no entropy");
    return Hex(bytes);
}

std::string RandomUuid() {
    std::string id = RandomId();
    // From back to front, so that a dash put in does not shift the places still to come.
    for (size_t at : {20u, 16u, 12u, 8u}) id.insert(at, "-");
    return id;
}
