/*
 * Fills numbered placeholders in a text with arguments whose kinds are known only at run time.
 * FormatInto walks the format, lets Placeholder take each pair of braces apart, has append write
 * the chosen argument in its style, and pads the result. An error does not stop the walk unless a
 * brace is never closed; it makes the result false, which FormatList logs and TryFormat returns.
 */
#include "engine/core/Format.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/Number.h"

FormatArg::FormatArg(const DateTime& d) : kind(Date), integer(d.Milliseconds()) {}

static bool append(std::string& out, const FormatArg& a, std::string_view style) {
    switch (a.kind) {
        case FormatArg::Text: out += a.text; return true;
        case FormatArg::Integer: return FormatNumber(out, a.integer, style);
        case FormatArg::Single: {
            // Going through text lets the style round the float's own decimal digits. Widened
            // directly, 0.1f would be 0.10000000149 and long styles would show that tail.
            const std::string digits = ToText(static_cast<float>(a.real));  // seven of them are sure
            if (style.empty() || !std::isfinite(a.real)) {
                out += digits;
                return true;
            }
            return FormatNumber(out, ParseDouble(digits), style);
        }
        case FormatArg::Double: return FormatNumber(out, a.real, style);
        case FormatArg::Date: {
            DateTime d = DateTime::FromMilliseconds(a.integer);
            out += style.empty() ? d.Text() : d.Text(style);
            return true;
        }
    }
    return false;
}

namespace {
// {index}, {index:style}, {index,width}
struct Placeholder {
    int index = -1;  // none
    int width = 0;   // below 0: blanks follow
    std::string_view style;
    bool isGood = true;

    explicit Placeholder(std::string_view text) {
        // The style is cut off first, so a comma within it is not taken for a width. "0,5:D2"
        // gives style "D2", width 5 and index 0.
        if (const size_t colon = text.find(':'); colon != text.npos) {
            style = text.substr(colon + 1);
            text = text.substr(0, colon);
        }
        if (const size_t comma = text.find(','); comma != text.npos) {
            isGood = TryParse(text.substr(comma + 1), width);
            text = text.substr(0, comma);
        }
        // A failure needs no flag here: FormatInto checks the index against 0 and the count of
        // arguments.
        TryParse(text, index);
    }
};
}  // namespace

// {{ and }} stand for the braces themselves.
bool FormatInto(std::string& out, std::string_view format, const FormatArg* args, size_t count) {
    constexpr int widest = 200;
    bool isGood = true;
    for (size_t i = 0; i < format.size(); ++i) {
        const char letter = format[i];
        const bool isBrace = letter == '{' || letter == '}';
        // In "{{0}}" both pairs count as doubled, so it comes out as "{0}" and no argument is
        // read.
        const bool isDoubled = isBrace && i + 1 < format.size() && format[i + 1] == letter;
        if (isDoubled) ++i;
        if (isDoubled || letter != '{') {
            // A lone '}' is still copied, but makes the format a bad one.
            isGood &= isDoubled || !isBrace;
            out += letter;
            continue;
        }
        const size_t end = format.find('}', i);
        if (end == format.npos) {
            out.append(format.substr(i));
            return false;
        }
        const Placeholder place(format.substr(i + 1, end - i - 1));
        i = end;
        isGood &= place.isGood;
        // A placeholder without an argument leaves nothing in the output, and the walk goes on
        // behind its brace.
        if (place.index < 0 || static_cast<size_t>(place.index) >= count) {
            isGood = false;
            continue;
        }
        std::string text;
        isGood &= append(text, args[place.index], place.style);
        // The width comes from the text, so it is held to 200 bytes before a string is made of it;
        // clamping first also keeps abs from overflowing on the lowest int. With "ab", a width of
        // 5 puts three blanks in front and -5 puts them behind.
        const auto width = static_cast<size_t>(std::abs(std::clamp(place.width, -widest, widest)));
        if (text.size() < width) text.insert(place.width > 0 ? 0 : text.size(), width - text.size(), ' ');
        out += text;
    }
    return isGood;
}

std::string FormatList(std::string_view format, const FormatArg* args, size_t count) {
    std::string out;
    // Error with one argument writes its text as it is, so the braces of the bad format are not
    // parsed again.
    if (!FormatInto(out, format, args, count)) Log::Error("bad format: " + std::string(format));
    return out;
}
