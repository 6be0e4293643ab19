// Keeps curious eyes off files of the device. It is no protection: who reads this can undo it.
#pragma once
#include <string>

namespace VXOREncryption {
struct EncryptorDecryptor {
    static std::string EncryptDecrypt(std::string text);  // twice gives the text back
};
}  // namespace VXOREncryption
