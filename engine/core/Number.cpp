#include "engine/core/Number.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <limits>

#include "engine/core/Error.h"
#include "engine/core/Text.h"

template <class N> static std::errc read(std::string_view text, N& out) {
    std::string_view t = Trim(text);
    if (t.starts_with('+')) {
        t.remove_prefix(1);
        t = t.starts_with('-') ? std::string_view() : t;
    }
    N value{};
    auto [end, error] = std::from_chars(t.data(), t.data() + t.size(), value);
    if (error != std::errc{}) return error;
    if (end != t.data() + t.size()) return std::errc::invalid_argument;
    out = value;
    return {};
}

static std::errc readDecimal(std::string_view text, double& out) {
    if (text.find(',') == text.npos) return read(text, out);
    std::string plain(text);
    std::erase(plain, ',');
    return read(plain, out);
}

static void check(std::errc e, std::string_view text) {
    if (e == std::errc::result_out_of_range) throw Error("number out of range: " + std::string(text));
    if (e != std::errc{}) throw Error("no number: \"" + std::string(text) + "\"");
}

int ParseInt(std::string_view text) {
    int v = 0;
    check(read(text, v), text);
    return v;
}
int64_t ParseLong(std::string_view text) {
    int64_t v = 0;
    check(read(text, v), text);
    return v;
}
double ParseDouble(std::string_view text) {
    double v = 0;
    check(readDecimal(text, v), text);
    return v;
}

bool TryParse(std::string_view text, int& out) { return read(text, out) == std::errc{}; }
bool TryParse(std::string_view text, int64_t& out) { return read(text, out) == std::errc{}; }
bool TryParse(std::string_view text, double& out) { return readDecimal(text, out) == std::errc{}; }
bool TryParse(std::string_view text, float& out) {
    double v;
    if (!TryParse(text, v)) return false;
    out = static_cast<float>(v);
    return true;
}

double RoundHalfEven(double value) { return std::nearbyint(value); }  // the default rounding mode; nobody changes it

int ToInt(double value) {
    if (std::isnan(value)) return 0;
    constexpr double least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(value, least, most));
}
int RoundToInt(double value) { return ToInt(RoundHalfEven(value)); }

int Divide(int a, int b) {
    if (b == 0) throw Error("division by 0");
    return b == -1 ? -a : a / b;
}
int Modulo(int a, int b) {
    if (b == 0) throw Error("division by 0");
    return b == -1 ? 0 : a % b;
}

static std::string general(const char* format, double value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    char text[40];
    std::snprintf(text, sizeof text, format, value);
    return text;
}
std::string ToText(double value) { return general("%.15G", value); }
std::string ToText(float value) { return general("%.7G", value); }

template <class F> static std::string shortest(F value) {
    char text[40];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}
std::string Shortest(double value) { return shortest(value); }
std::string Shortest(float value) { return shortest(value); }

// The digits before and after the point, rounded half away from 0 on the 15 digits that are sure.
static std::string fixed(double value, int decimals) {
    value = std::fabs(value);
    if (value >= 1e15) return general(("%." + std::to_string(decimals) + "f").c_str(), value);
    char text[40];
    std::snprintf(text, sizeof text, "%.14e", value);  // d.dddddddddddddde+xx
    int exponent = std::atoi(text + 17);
    std::string digits = std::string(1, text[0]) + std::string(text + 2, 14);
    if (exponent < 0) {
        digits.insert(0, static_cast<size_t>(-exponent), '0');
        exponent = 0;
    }
    size_t point = static_cast<size_t>(exponent) + 1, keep = point + static_cast<size_t>(decimals);
    digits.resize(std::max(digits.size(), keep + 1), '0');
    bool up = digits[keep] >= '5';
    digits.resize(keep);
    for (size_t i = keep; up && i-- > 0;) {
        up = digits[i] == '9';
        digits[i] = up ? '0' : static_cast<char>(digits[i] + 1);
    }
    if (up) {
        digits.insert(0, "1");
        ++point;
    }
    if (decimals > 0) digits.insert(point, ".");
    return digits;
}

static void group(std::string& digits) {
    size_t end = std::min(digits.find('.'), digits.size());
    for (size_t i = end; i > 3; i -= 3) digits.insert(i - 3, ",");
}

// A picture of digits: 0 shows always, # only when there is something, "," groups, the rest stands as it is.
static bool picture(std::string& out, double value, bool isInteger, int64_t integer, std::string_view style) {
    size_t first = style.find_first_of("0#"), last = style.find_last_of("0#");
    if (first == style.npos) return false;
    std::string_view mask = style.substr(first, last - first + 1);
    if (mask.find_first_not_of("0#,.") != mask.npos) return false;
    size_t point = std::min(mask.find('.'), mask.size());
    std::string_view whole = mask.substr(0, point), part = mask.substr(std::min(point + 1, mask.size()));
    size_t least = static_cast<size_t>(std::count(whole.begin(), whole.end(), '0'));
    size_t kept = std::min(part.find_last_of('0') + 1, part.size());  // no 0 at all: none is kept

    bool negative = isInteger ? integer < 0 : value < 0;
    std::string digits =
        isInteger ? std::to_string(integer).substr(negative) : fixed(value, static_cast<int>(part.size()));
    if (isInteger && !part.empty()) digits += '.' + std::string(part.size(), '0');
    size_t dot = std::min(digits.find('.'), digits.size());
    while (digits.size() > dot + 1 + kept && digits.back() == '0') digits.pop_back();
    if (digits.ends_with('.')) digits.pop_back();
    if (least == 0 && digits.starts_with('0')) {
        digits.erase(0, 1);
        --dot;
    }
    if (dot < least) digits.insert(0, least - dot, '0');
    if (whole.find(',') != whole.npos) group(digits);
    if (negative && digits.find_first_of("123456789") != digits.npos) out += '-';
    out.append(style.substr(0, first)).append(digits).append(style.substr(last + 1));
    return true;
}

bool FormatNumber(std::string& out, double value, bool isInteger, int64_t integer, std::string_view style) {
    if (isInteger) value = static_cast<double>(integer);
    auto plain = [&] { out += isInteger ? std::to_string(integer) : ToText(value); };
    if (style.empty()) {
        plain();
        return true;
    }
    int width = -1;
    char kind = static_cast<char>(std::toupper(style[0]));
    bool named = std::isalpha(style[0]) && (style.size() == 1 || (TryParse(style.substr(1), width) && width >= 0));
    if (!named) {
        if (picture(out, value, isInteger, integer, style)) return true;
        plain();
        return false;
    }
    if (width > 60) {
        plain();
        return false;
    }
    std::string digits;
    bool negative = value < 0;
    switch (kind) {
        case 'G': plain(); return true;
        case 'D':
            if (!isInteger) {
                plain();
                return false;
            }
            digits = std::to_string(integer).substr(negative);
            break;
        case 'X': {
            if (!isInteger) {
                plain();
                return false;
            }
            char text[20];
            auto bits =
                integer >= INT32_MIN && integer < 0 ? static_cast<uint32_t>(integer) : static_cast<uint64_t>(integer);
            std::snprintf(text, sizeof text, style[0] == 'X' ? "%lX" : "%lx", bits);
            digits = text;
            negative = false;
            break;
        }
        case 'F':
            digits = fixed(value, width < 0 ? 2 : width);
            width = 0;
            break;
        case 'N':
            digits = fixed(value, width < 0 ? 2 : width);
            width = 0;
            group(digits);
            break;
        case 'P':
            digits = fixed(value * 100, width < 0 ? 2 : width) + "%";
            width = 0;
            break;
        default: plain(); return false;
    }
    if (width > static_cast<int>(digits.size())) digits.insert(0, static_cast<size_t>(width) - digits.size(), '0');
    if (negative && digits.find_first_of("123456789") != digits.npos) out += '-';
    out += digits;
    return true;
}
