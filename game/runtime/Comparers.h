// Order, equality and hash of plain values as one object.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

template <class T> struct DefaultComparer {
    static int Compare(const T& x, const T& y) {
        if constexpr (std::is_floating_point_v<T>)
            if (x != x || y != y) return (y != y) - (x != x);  // no number comes before every number
        return (x > y) - (x < y);
    }
    static bool Equals(const T& x, const T& y) { return x == y; }
    static size_t GetHashCode(const T& v) { return std::hash<T>()(v); }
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
