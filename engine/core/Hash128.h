// What content is known by: its MD5. Not valid while all its digits are zero.
#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

class Hash128 {
public:
    Hash128() = default;
    static Hash128 Of(std::string_view data);
    static Hash128 Parse(std::string_view digits);  // not valid, unless these are 32 hexadecimal digits

    bool IsValid() const { return high_ != 0 || low_ != 0; }
    std::string Text() const;  // 32 digits, in lower case
    auto operator<=>(const Hash128&) const = default;

private:
    uint64_t high_ = 0, low_ = 0;
};
