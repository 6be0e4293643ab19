/*
 * Builds a transform from position, degrees and scale, and takes it apart again. The fields x, y
 * and z are the turned axes, each as long as its scale, so Scale reads lengths and Rotation first
 * divides them out. Inverse and Around work on the axes directly and need no angles.
 */
#include "engine/core/Matrix.h"

#include <algorithm>

static constexpr float radian = 3.14159265f / 180;

static Vector3 cross(const Vector3& a, const Vector3& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
static float dot(const Vector3& a, const Vector3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

Matrix Matrix::Of(const Vector3& position, const Vector3& rotation, const Vector3& scale) {
    if (rotation == Vector3()) return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
    float cx = std::cos(rotation.x * radian), sx = std::sin(rotation.x * radian);
    float cy = std::cos(rotation.y * radian), sy = std::sin(rotation.y * radian);
    float cz = std::cos(rotation.z * radian), sz = std::sin(rotation.z * radian);
    return {Vector3(cy * cz + sy * sx * sz, cx * sz, -sy * cz + cy * sx * sz) * scale.x,
            Vector3(-cy * sz + sy * sx * cz, cx * cz, sy * sz + cy * sx * cz) * scale.y,
            Vector3(sy * cx, -sx, cy * cx) * scale.z, position};
}

Matrix Matrix::Inverse() const {
    Vector3 a = cross(y, z), b = cross(z, x), c = cross(x, y);
    // The size is the determinant. A scale of 2, 4, 5 gives a.x = 20 and size 40, so the inverse
    // has 20 / 40 = 1/2 in x.
    float size = dot(x, a), f = size == 0 ? 0 : 1 / size;
    Matrix m{Vector3(a.x, b.x, c.x) * f, Vector3(a.y, b.y, c.y) * f, Vector3(a.z, b.z, c.z) * f, {}};
    // Comes after the axes are set, as Turn uses them: the old origin must land on zero.
    m.origin = m.Turn(origin) * -1;
    return m;
}

// What is mirrored, in whatever direction, counts as mirrored in y and turned.
Vector3 Matrix::Scale() const { return {x.Length(), dot(cross(x, y), z) < 0 ? -y.Length() : y.Length(), z.Length()}; }

Vector3 Matrix::Rotation() const {
    Vector3 size = Scale();
    auto part = [](float v, float length) { return length == 0 ? 0 : v / length; };
    // Of puts -sin(rotation.x) times the scale into z.y, so this is the sine of the turn about x.
    // Near 1 or -1 the turns about y and z share one axis and cannot be told apart: 90, 30, 50
    // reads back as 90, 0, 20.
    float up = -part(z.y, size.z);
    if (std::fabs(up) > 0.99999f)  // looks straight up or down: all of the turn counts as one about z
        return {up > 0 ? 90.f : -90.f, 0, std::atan2(-part(y.x, size.y), part(x.x, size.x)) / radian};
    return Vector3(std::asin(up), std::atan2(part(z.x, size.z), part(z.z, size.z)),
                   std::atan2(part(x.y, size.x), part(y.y, size.y))) *
           (1 / radian);
}

Box Matrix::Around(const Box& area) const {
    // One corner is moved, the two edges are only turned, and their sums give the other corners. A
    // quarter turn about z takes the box 0, 0, 2, 1 to w = (0, 2) and h = (-1, 0), so the result
    // is -1, 0, 1, 2.
    Vector2 a = *this * Vector3(area.x, area.y), w = Turn({area.w, 0}), h = Turn({0, area.h});
    auto [left, right] = std::minmax({a.x, a.x + w.x, a.x + h.x, a.x + w.x + h.x});
    auto [low, high] = std::minmax({a.y, a.y + w.y, a.y + h.y, a.y + w.y + h.y});
    return {left, low, right - left, high - low};
}
