// The stream cipher RC4, which the save's format asks for. It keeps curious eyes off, and no more.
#pragma once
#include <optional>
#include <string>

class VRC4Encryption {
public:
    // Key and data count as UTF-16LE; what is enciphered is written in Base64.
    static std::string Encrypt(std::string_view key, std::string_view data);
    static std::optional<std::string> Decrypt(std::string_view key, std::string_view base64);
    static std::string Transform(std::string_view keyBytes, std::string bytes);  // twice gives the bytes back
};
