// What identifies a player, shown so that he knows it and an onlooker does not: its head, asterisks for the next four
// characters, and `tail` characters after those. A text may end before.
#pragma once
#include <string>

inline std::string Masked(const std::string& text, size_t head, size_t tail) {
    constexpr size_t hidden = 4;
    return text.substr(0, head) + std::string(hidden, '*') + text.substr(std::min(head + hidden, text.size()), tail);
}
inline std::string MaskedMobile(const std::string& mobile) { return Masked(mobile, 3, 4); }
