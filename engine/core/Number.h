// Numbers as the game's rules mean them: decimal text whatever the device language, 32-bit integers that wrap (the
// whole tree is built with -fwrapv).
#pragma once
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

// White space around the number and one leading sign are accepted. Anything else raises Error.
int ParseInt(std::string_view text);
int64_t ParseLong(std::string_view text);
double ParseDouble(std::string_view text);  // "." is the decimal point, "," parts groups
float ParseFloat(std::string_view text);

bool TryParse(std::string_view text, int& out);  // leaves `out` alone when it is no number
bool TryParse(std::string_view text, int64_t& out);
bool TryParse(std::string_view text, float& out);
bool TryParse(std::string_view text, double& out);

int RoundToInt(double value);  // half to even, then like ToInt
int ToInt(double value);       // cut towards 0; what does not fit gives the nearest that does, no number gives 0

std::string ToText(double value);  // as many digits as are sure: 0.1, 100000, 1E+20
std::string ToText(float value);
std::string Shortest(double value);  // reads back as the very same value
std::string Shortest(float value);

// Appends the number to `out`, halves rounded away from 0. Styles: "D2", "F2", "N0", "P0", "X2", or a picture of
// digits: "00", "#,##0", "0.0#". False when the style is none of these; then the plain number is appended.
bool FormatNumber(std::string& out, int64_t value, std::string_view style);
bool FormatNumber(std::string& out, double value, std::string_view style);

// For what a player owns: at the limit of its type a sum stays there.
template <class Number> Number LimitedSum(Number value, std::type_identity_t<Number> change) {
    using Limits = std::numeric_limits<Number>;
    if (change > 0 && value > Limits::max() - change) return Limits::max();
    if (change < 0 && value < Limits::min() - change) return Limits::min();
    return value + change;
}
