// Numbered placeholders filled at run time: the texts are data. Format("{0} of {1:D2}", a, b).
// A bad format is logged and gives what could be made of it; TryFormat tells instead.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/NamedEnum.h"

class DateTime;

struct FormatArg {
    enum Kind : char { Text, Integer, Single, Double, Date } kind;
    std::string text;
    int64_t integer = 0;  // also a date's milliseconds
    double real = 0;

    FormatArg(bool b) : kind(Text), text(b ? "True" : "False") {}
    FormatArg(char c) : kind(Text), text(1, c) {}
    FormatArg(float f) : kind(Single), real(f) {}
    FormatArg(double d) : kind(Double), real(d) {}
    FormatArg(std::string s) : kind(Text), text(std::move(s)) {}
    FormatArg(std::string_view s) : kind(Text), text(s) {}
    FormatArg(const char* s) : kind(Text), text(s ? s : "") {}
    FormatArg(const DateTime& d);
    template <class I>
        requires std::is_integral_v<I>
    FormatArg(I i) : kind(Integer), integer(static_cast<int64_t>(i)) {}
    template <class E>
        requires std::is_enum_v<E>
    FormatArg(E e) : kind(Text), text(NameOf(e)) {}
};

bool FormatInto(std::string& out, std::string_view format, const FormatArg* args, size_t count);  // false: bad format
std::string FormatList(std::string_view format, const FormatArg* args, size_t count);

template <class... A> std::string Format(std::string_view format, const A&... a) {
    const FormatArg args[] = {FormatArg(a)..., FormatArg(0)};
    return FormatList(format, args, sizeof...(A));
}
template <class... A> bool TryFormat(std::string& out, std::string_view format, const A&... a) {
    const FormatArg args[] = {FormatArg(a)..., FormatArg(0)};
    return FormatInto(out, format, args, sizeof...(A));
}
