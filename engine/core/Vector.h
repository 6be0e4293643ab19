// Places, sizes and colours.
#pragma once
#include <cmath>

// += goes through +, so the two agree. Equality compares the floats exactly.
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
    // With constructors this is no aggregate, so the braces in the operators below call this one.
    Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vector3(Vector2 v) : x(v.x), y(v.y) {}
    // Implicit, and drops z: a Vector3 passed as a Vector2 and turned back has z = 0.
    operator Vector2() const { return {x, y}; }
    bool operator==(const Vector3&) const = default;
    Vector3 operator+(const Vector3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3 operator-(const Vector3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vector3& operator+=(const Vector3& o) { return *this = *this + o; }
    float Length() const { return std::hypot(x, y, z); }
};

// A rectangle; (x, y) is its lower left corner.
struct Box {
    float x = 0, y = 0, w = 0, h = 0;
    bool operator==(const Box&) const = default;
    // Takes the corners as given: a max below min gives a negative size.
    static Box Between(Vector2 min, Vector2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
    Vector2 Min() const { return {x, y}; }
    Vector2 Max() const { return {x + w, y + h}; }
    Vector2 Size() const { return {w, h}; }
    Vector2 Center() const { return {x + w / 2, y + h / 2}; }
    Vector2 At(Vector2 part) const { return {x + w * part.x, y + h * part.y}; }  // (0, 0) to (1, 1)
    // Widens on both sides: x = 0, w = 10 grown by 2 gives x = -2, w = 14.
    Box Grown(float by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
    Box Moved(Vector2 by) const { return {x + by.x, y + by.y, w, h}; }
    // Edges count as inside here but not in Overlaps: boxes from 0 to 2 and from 2 to 4 share the
    // place 2 and don't overlap.
    bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x <= x + w && p.y <= y + h; }
    bool Contains(const Box& o) const { return Contains(o.Min()) && Contains(o.Max()); }
    bool Overlaps(const Box& o) const { return x < o.x + o.w && o.x < x + w && y < o.y + o.h && o.y < y + h; }
    Box Common(const Box& o) const {  // without width or height when they don't overlap
        Vector2 min{std::fmax(x, o.x), std::fmax(y, o.y)},
            max{std::fmin(x + w, o.x + o.w), std::fmin(y + h, o.y + o.h)};
        // Raises max to min where there is a gap: from 0 to 2 and from 5 to 7 gives min 5, max 2,
        // so width 0 at x = 5.
        return Between(min, {std::fmax(min.x, max.x), std::fmax(min.y, max.y)});
    }
};

// Starts as opaque white, which leaves another colour as it is when multiplied. Parts aren't held
// to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color& operator*=(const Color& o) { return *this = *this * o; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

inline float Clamp01(float v) { return v < 0 ? 0 : v > 1 ? 1 : v; }
// `t` is held between 0 and 1, so the result stays between the ends: from 10 to 20, 0.25 gives
// 12.5 and 1.5 gives 20.
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline Color Lerp(const Color& a, const Color& b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}
inline Vector3 Lerp(const Vector3& a, const Vector3& b, float t) { return a + (b - a) * Clamp01(t); }
