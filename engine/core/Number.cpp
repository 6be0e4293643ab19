/*
 * Turns text into numbers and numbers into text. Reading runs through one template, read, with a
 * step before it that drops commas for decimals; ParseInt and its kin turn the error code into an
 * Error, TryParse into false. For FormatNumber the value travels as a Shown, and inStyle tries a
 * LetterStyle first, then a Picture. Rounded digits are built without a sign, and Shown decides on
 * the minus at the end, from the digits that will show.
 */
#include "engine/core/Number.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <limits>
#include <optional>

#include "engine/core/Error.h"
#include "engine/core/Text.h"

// Takes the whole trimmed text or nothing: from_chars stops at the first character it can't use,
// so "12a" ends early and is refused.
template <class N> static std::errc read(std::string_view text, N& out) {
    std::string_view t = Trim(text);
    // from_chars knows a minus but no plus, so the plus is cut off here. "+-5" would then pass as
    // -5, so it is made empty, which from_chars refuses.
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
    std::string plain(text);
    std::erase(plain, ',');
    double value = 0;
    const std::errc error = read(std::string_view(plain), value);
    if (error != std::errc{}) return error;
    if (!std::isfinite(value)) return std::errc::invalid_argument;  // "nan" or "infinity"
    out = value;
    return {};
}

// Goes through the double overload and narrows: 1e39 fits a double but becomes infinite as a
// float, which counts as out of range.
static std::errc readDecimal(std::string_view text, float& out) {
    double value = 0;
    const std::errc error = readDecimal(text, value);
    if (error != std::errc{}) return error;
    const auto single = static_cast<float>(value);
    if (!std::isfinite(single)) return std::errc::result_out_of_range;
    out = single;
    return {};
}

static void check(std::errc e, std::string_view text) {
    // Must come before the next test, which would take this code too and report no number.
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
float ParseFloat(std::string_view text) {
    float v = 0;
    check(readDecimal(text, v), text);
    return v;
}

bool TryParse(std::string_view text, int& out) { return read(text, out) == std::errc{}; }
bool TryParse(std::string_view text, int64_t& out) { return read(text, out) == std::errc{}; }
bool TryParse(std::string_view text, double& out) { return readDecimal(text, out) == std::errc{}; }
bool TryParse(std::string_view text, float& out) { return readDecimal(text, out) == std::errc{}; }

int ToInt(double value) {
    // clamp lets NaN through, and casting NaN or a value beyond int is undefined, so both are
    // dealt with before the cast: 3e9 gives 2147483647.
    if (std::isnan(value)) return 0;
    constexpr double least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(value, least, most));
}
int RoundToInt(double value) { return ToInt(std::nearbyint(value)); }  // the usual rounding mode; nobody changes it

static std::string printed(const char* format, double value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    char text[400];  // 309 digits and what decimals a style may ask for
    std::snprintf(text, sizeof text, format, value);
    return text;
}
std::string ToText(double value) { return printed("%.15G", value); }
std::string ToText(float value) { return printed("%.7G", value); }

template <class F> static std::string shortest(F value) {
    char text[40];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}
std::string Shortest(double value) { return shortest(value); }
std::string Shortest(float value) { return shortest(value); }

// The digits before and after the point, rounded half away from 0 on the 15 digits that are sure.
static std::string fixed(double value, int decimals) {
    value = std::fabs(value);
    if (value >= 1e15) return printed(("%." + std::to_string(decimals) + "f").c_str(), value);
    char text[40];
    // Rounding to 15 digits first removes binary noise: 2.675 is stored a little below that, yet
    // prints as 2.67500000000000 and so gives 2.68 with two decimals.
    std::snprintf(text, sizeof text, "%.14e", value);  // d.dddddddddddddde+xx
    int exponent = std::atoi(text + 17);
    std::string digits = std::string(1, text[0]) + std::string(text + 2, 14);
    // Zeros in front let a small number be cut like the others: 0.05 has exponent -2 and becomes
    // 005..., with the point after the first 0.
    if (exponent < 0) {
        digits.insert(0, static_cast<size_t>(-exponent), '0');
        exponent = 0;
    }
    size_t point = static_cast<size_t>(exponent) + 1, keep = point + static_cast<size_t>(decimals);
    // digits[keep] decides the rounding, so zeros are added until that place exists; max keeps
    // longer text from being cut too soon.
    digits.resize(std::max(digits.size(), keep + 1), '0');
    bool up = digits[keep] >= '5';
    digits.resize(keep);
    // Carries to the left while it meets nines. 9.995 with two decimals keeps 999, turns it to 000
    // and leaves `up` set; the 1 put in front below then gives 10.00.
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
    // Works from the right, so an insertion doesn't shift the places still to come: 1234567
    // becomes 1234,567, then 1,234,567. With i > 3, 123 gets no comma in front.
    for (size_t i = end; i > 3; i -= 3) digits.insert(i - 3, ",");
}

// ---- in a style ----
namespace {
// A number on its way into a style. An integer is kept beside its double, which is exact for whole
// numbers up to 2^53; the letters F, N and P use the double even so.
struct Shown {
    double value;
    bool isInteger;
    int64_t integer;  // the value, when isInteger

    bool IsNegative() const { return isInteger ? integer < 0 : value < 0; }
    std::string Plain() const { return isInteger ? std::to_string(integer) : ToText(value); }
    // Cuts the minus off the text instead of negating, as the least int64_t has no positive
    // counterpart.
    std::string Digits() const { return std::to_string(integer).substr(integer < 0); }
    // Looks at the printed digits: -0.004 with two decimals shows 0.00 and gets no minus.
    std::string Sign(const std::string& digits) const {  // nobody reads "-0"
        return IsNegative() && digits.find_first_of("123456789") != digits.npos ? "-" : "";
    }
};

// A picture of digits: 0 shows always, # only when there is something, "," groups, the rest stands as it is.
class Picture {
public:
    // The mask runs from the first 0 or # to the last; other characters inside it, as in "0 of 0",
    // make it no picture. before_ and after_ point into `style`, which must outlive the Picture.
    static std::optional<Picture> Read(std::string_view style) {
        const size_t first = style.find_first_of("0#"), last = style.find_last_of("0#");
        if (first == style.npos) return std::nullopt;
        const std::string_view mask = style.substr(first, last - first + 1);
        if (mask.find_first_not_of("0#,.") != mask.npos) return std::nullopt;
        const size_t point = std::min(mask.find('.'), mask.size());
        const std::string_view whole = mask.substr(0, point);
        const std::string_view decimals = mask.substr(std::min(point + 1, mask.size()));
        Picture picture;
        picture.before_ = style.substr(0, first);
        picture.after_ = style.substr(last + 1);
        picture.leastWhole_ = static_cast<size_t>(std::ranges::count(whole, '0'));
        picture.isGrouped_ = whole.find(',') != whole.npos;
        picture.mostDecimals_ = decimals.size();
        const size_t lastZero = decimals.find_last_of('0');
        // The last 0 makes the places before it sure as well: "0.#0" shows at least two decimals,
        // "0.0#" one or two.
        picture.leastDecimals_ = lastZero == decimals.npos ? 0 : lastZero + 1;
        return picture;
    }

    std::string Of(const Shown& number) const {
        std::string digits = number.isInteger ? number.Digits() : fixed(number.value, static_cast<int>(mostDecimals_));
        if (number.isInteger && mostDecimals_ > 0) digits += '.' + std::string(mostDecimals_, '0');
        // Stays right while zeros are dropped, since they lie behind the point. With no point it
        // is the whole length and the loop takes nothing, so 100 keeps its zeros.
        size_t point = std::min(digits.find('.'), digits.size());
        while (digits.size() > point + 1 + leastDecimals_ && digits.back() == '0') digits.pop_back();
        if (digits.ends_with('.')) digits.pop_back();
        if (leastWhole_ == 0 && digits.starts_with('0')) {
            digits.erase(0, 1);
            --point;
        }
        if (point < leastWhole_) digits.insert(0, leastWhole_ - point, '0');
        // Comes after the padding, so that filled-in zeros are grouped too: 7 in "0,000" gives
        // 0,007.
        if (isGrouped_) group(digits);
        return number.Sign(digits).append(before_).append(digits).append(after_);
    }

private:
    std::string_view before_, after_;
    size_t leastWhole_ = 0, leastDecimals_ = 0, mostDecimals_ = 0;
    bool isGrouped_ = false;
};

// A letter, and for most of them a number of digits: "D2", "N", "x8".
struct LetterStyle {
    char letter = 0;
    int digits = -1;  // none is said

    // `style` must not be empty; inStyle sees to that. "gold 0" is no letter style, as "old 0" is
    // no number, and may still be a picture.
    static std::optional<LetterStyle> Read(std::string_view style) {
        LetterStyle read{style[0]};
        const bool isOne = std::isalpha(static_cast<unsigned char>(style[0])) &&
                           (style.size() == 1 || (TryParse(style.substr(1), read.digits) && read.digits >= 0));
        return isOne ? std::optional(read) : std::nullopt;
    }

    // None when the style doesn't suit the number.
    std::optional<std::string> Of(const Shown& number) const {
        // Keeps the longest text inside the buffer of printed: 309 digits, a point and 60 decimals
        // are 370 characters.
        constexpr int most = 60;
        if (digits > most) return std::nullopt;
        const int decimals = digits < 0 ? 2 : digits;
        switch (std::toupper(letter)) {
            case 'G': return number.Plain();
            // Padded before the sign, so the minus doesn't count: -5 in "D3" gives -005.
            case 'D': return number.isInteger ? std::optional(withSign(number, padded(number.Digits()))) : std::nullopt;
            case 'X': return number.isInteger ? std::optional(padded(hexadecimal(number.integer))) : std::nullopt;
            case 'F': return withSign(number, fixed(number.value, decimals));
            case 'N': {
                std::string text = fixed(number.value, decimals);
                group(text);
                return withSign(number, text);
            }
            case 'P': return withSign(number, fixed(number.value * 100, decimals) + "%");
            default: return std::nullopt;
        }
    }

private:
    static std::string withSign(const Shown& number, const std::string& text) { return number.Sign(text) + text; }
    std::string padded(std::string text) const {
        // Compared as int: with no digits said, -1 would turn into a huge unsigned number.
        if (digits > static_cast<int>(text.size())) text.insert(0, static_cast<size_t>(digits) - text.size(), '0');
        return text;
    }
    std::string hexadecimal(int64_t integer) const {  // negative ones have 32 bits where those suffice
        const bool isShort = integer >= INT32_MIN && integer < 0;
        const uint64_t bits = isShort ? static_cast<uint32_t>(integer) : static_cast<uint64_t>(integer);
        char text[20];
        const std::string lower(text, std::to_chars(text, text + sizeof text, bits, 16).ptr);
        return letter == 'X' ? Upper(lower) : lower;
    }
};

std::optional<std::string> inStyle(const Shown& number, std::string_view style) {
    if (style.empty() || !std::isfinite(number.value)) return number.Plain();  // what is no number has no digits
    // A letter style is final: one with an unknown letter, such as "L0", gives nothing and isn't
    // tried as a picture.
    if (auto letter = LetterStyle::Read(style)) return letter->Of(number);
    if (auto picture = Picture::Read(style)) return picture->Of(number);
    return std::nullopt;
}

bool appendInStyle(std::string& out, const Shown& number, std::string_view style) {
    const auto text = inStyle(number, style);
    out += text ? *text : number.Plain();
    return text.has_value();
}
}  // namespace

bool FormatNumber(std::string& out, int64_t value, std::string_view style) {
    return appendInStyle(out, {static_cast<double>(value), true, value}, style);
}
bool FormatNumber(std::string& out, double value, std::string_view style) {
    return appendInStyle(out, {value, false, 0}, style);
}
