// Order, equality and hash of plain values as one object. Nobody uses them yet.
#pragma once
#include <any>
#include <cstdint>
#include <functional>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Error.h"

template <class T> struct DefaultComparer {
    static int Compare(const T& x, const T& y) {
        if constexpr (std::is_floating_point_v<T>)
            if (x != x || y != y) return (y != y) - (x != x);  // no number comes before every number
        return (x > y) - (x < y);
    }
    static bool Equals(const T& x, const T& y) { return x == y; }
    static size_t GetHashCode(const T& v) {
        if constexpr (std::is_same_v<T, DateTime>)
            return std::hash<int64_t>()(v.Milliseconds());
        else
            return std::hash<T>()(v);
    }

    // For values whose type is known only when the program runs. An empty one comes before all others.
    template <std::same_as<std::any> Any> static int Compare(const Any& x, const Any& y) {
        if (!x.has_value() || !y.has_value()) return x.has_value() - y.has_value();
        return Compare(valueOf(x), valueOf(y));
    }
    template <std::same_as<std::any> Any> static bool Equals(const Any& x, const Any& y) {
        if (!x.has_value() || !y.has_value()) return x.has_value() == y.has_value();
        return Equals(valueOf(x), valueOf(y));
    }
    template <std::same_as<std::any> Any> static size_t GetHashCode(const Any& v) {
        return v.has_value() ? GetHashCode(valueOf(v)) : 0;
    }

private:
    static const T& valueOf(const std::any& v) {
        if (auto value = std::any_cast<T>(&v)) return *value;
        throw Error("InvalidArgumentForComparison");
    }
};
using SbyteComparer = DefaultComparer<int8_t>;
using ByteComparer = DefaultComparer<uint8_t>;
using ShortComparer = DefaultComparer<int16_t>;
using UshortComparer = DefaultComparer<uint16_t>;
using IntComparer = DefaultComparer<int>;
using UintComparer = DefaultComparer<uint32_t>;
using LongComparer = DefaultComparer<int64_t>;
using UlongComparer = DefaultComparer<uint64_t>;
using SingleComparer = DefaultComparer<float>;
using DoubleComparer = DefaultComparer<double>;
using StringComparer = DefaultComparer<std::string>;
using DateTimeComparer = DefaultComparer<DateTime>;
using TimeSpanComparer = DoubleComparer;  // spans are seconds
