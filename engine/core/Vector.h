// Places, sizes and colours.
#pragma once
#include <cmath>

struct Vector2 {
    float x = 0, y = 0;
    bool operator==(const Vector2&) const = default;
    Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    Vector2 operator*(float f) const { return {x * f, y * f}; }
    Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    float Length() const { return std::hypot(x, y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;
    Vector3() = default;
    Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vector3(Vector2 v) : x(v.x), y(v.y) {}
    operator Vector2() const { return {x, y}; }
    bool operator==(const Vector3&) const = default;
    Vector3 operator+(const Vector3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3 operator-(const Vector3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vector3& operator+=(const Vector3& o) { return *this = *this + o; }
    float Length() const { return std::hypot(x, y, z); }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

inline float Clamp01(float v) { return v < 0 ? 0 : v > 1 ? 1 : v; }
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline Vector3 Lerp(const Vector3& a, const Vector3& b, float t) { return a + (b - a) * Clamp01(t); }
