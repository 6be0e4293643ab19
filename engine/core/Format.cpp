#include "engine/core/Format.h"

#include <charconv>

#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/Number.h"

FormatArg::FormatArg(const DateTime& d) : kind(Date), integer(d.Milliseconds()) {}

static bool append(std::string& out, const FormatArg& a, std::string_view style) {
    switch (a.kind) {
        case FormatArg::Text: out += a.text; return true;
        case FormatArg::Integer: return FormatNumber(out, 0, true, a.integer, style);
        case FormatArg::Single:
            if (style.empty()) {
                out += ToText(static_cast<float>(a.real));
                return true;
            }
            return FormatNumber(out, ParseDouble(ToText(static_cast<float>(a.real))), false, 0,
                                style);  // 7 digits are sure
        case FormatArg::Double: return FormatNumber(out, a.real, false, 0, style);
        case FormatArg::Date: {
            DateTime d = DateTime::FromMilliseconds(a.integer);
            out += style.empty() ? d.Text() : d.Text(style);
            return true;
        }
    }
    return false;
}

// {index}, {index:style}, {index,width}; {{ and }} stand for the braces themselves.
bool FormatInto(std::string& out, std::string_view f, const FormatArg* args, size_t count) {
    bool good = true;
    for (size_t i = 0; i < f.size(); ++i) {
        char c = f[i];
        if ((c == '{' || c == '}') && i + 1 < f.size() && f[i + 1] == c) {
            out += f[++i];
            continue;
        }
        if (c != '{') {
            good &= c != '}';
            out += c;
            continue;
        }
        size_t end = f.find('}', i);
        if (end == f.npos) {
            out.append(f.substr(i));
            return false;
        }
        std::string_view spec = f.substr(i + 1, end - i - 1), style;
        i = end;
        if (size_t colon = spec.find(':'); colon != spec.npos) {
            style = spec.substr(colon + 1);
            spec = spec.substr(0, colon);
        }
        int width = 0, index = -1;
        if (size_t comma = spec.find(','); comma != spec.npos) {
            good &= TryParse(spec.substr(comma + 1), width);
            spec = spec.substr(0, comma);
        }
        if (!TryParse(spec, index) || index < 0 || static_cast<size_t>(index) >= count) {
            good = false;
            continue;
        }
        std::string one;
        good &= append(one, args[index], style);
        size_t wide = static_cast<size_t>(std::min(std::abs(width), 200));
        if (one.size() < wide) one.insert(width > 0 ? 0 : one.size(), wide - one.size(), ' ');
        out += one;
    }
    return good;
}

std::string FormatList(std::string_view format, const FormatArg* args, size_t count) {
    std::string out;
    if (!FormatInto(out, format, args, count)) Log::Error("bad format: " + std::string(format));
    return out;
}
