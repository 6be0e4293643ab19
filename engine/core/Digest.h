// Digests, encodings of bytes and the system's entropy. Bytes travel as texts.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string Md5(std::string_view data, std::string_view more = {});  // the 16 bytes, of both in a row
std::string Hex(std::string_view bytes);                             // in lower case
std::string Base64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
std::string UrlEncode(std::string_view text);  // as in a form: a blank is "+"
std::string UrlDecode(std::string_view text);  // what is no code stays

// 32 hexadecimal digits that nobody can foresee, whatever the game's generator was seeded with.
std::string RandomId();
std::string RandomUuid();  // such digits in groups of 8-4-4-4-12
