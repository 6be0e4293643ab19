// Keeps curious eyes off files of the device. It is no protection: who reads this can undo it.
#pragma once
#include <string>

namespace VXOREncryption {
struct EncryptorDecryptor {
    static std::string EncryptDecrypt(std::string_view text);    // twice gives the text back
    static void Append(std::string& to, std::string_view text);  // adds the changed text to what stands there
};
}  // namespace VXOREncryption
