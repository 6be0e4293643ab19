#pragma once
#include "engine/core/Vector.h"

// Where something stands: turned, scaled and moved. Degrees turn about z first, then x, then y.
struct Matrix {
    Vector3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin;

    static Matrix Of(const Vector3& position, const Vector3& rotation, const Vector3& scale);
    bool operator==(const Matrix&) const = default;
    Vector3 Turn(const Vector3& v) const { return x * v.x + y * v.y + z * v.z; }  // a direction
    Vector3 operator*(const Vector3& point) const { return origin + Turn(point); }
    Matrix operator*(const Matrix& inner) const {
        return {Turn(inner.x), Turn(inner.y), Turn(inner.z), *this * inner.origin};
    }
    Matrix Inverse() const;  // all nothing when any direction was scaled to nothing
    Vector3 Scale() const;
    Vector3 Rotation() const;
    Box Around(const Box& area) const;  // of its four corners
};
