/*
 * Finds the point at a given part of a path. The constructor turns a CatmullRom into short
 * straight pieces and sums their lengths in way_, so that At can move along them at an even speed;
 * a Bezier is computed from its points directly.
 */
#include "engine/motion/Path.h"

#include <algorithm>
#include <array>

#include "engine/core/Error.h"

static Vector3 between(const Vector3& a, const Vector3& b, float part) { return a + (b - a) * part; }

// Blends neighbouring points until one is left. The array holds four, which the constructor's
// check ensures.
static Vector3 bezier(const std::vector<Vector3>& points, float t) {
    std::array<Vector3, 4> p;
    std::copy(points.begin(), points.end(), p.begin());
    for (size_t n = points.size() - 1; n > 0; --n)
        for (size_t i = 0; i < n; ++i) p[i] = between(p[i], p[i + 1], t);
    return p[0];
}

// Each piece bends as its neighbours ask.
static std::vector<Vector3> spline(const std::vector<Vector3>& p) {
    constexpr int steps = 10;
    std::vector<Vector3> all{p[0]};
    for (size_t i = 0; i + 1 < p.size(); ++i) {
        Vector3 a = p[i], b = p[i + 1];
        // An end point stands in for the neighbour it lacks.
        Vector3 leave = (b - p[i > 0 ? i - 1 : 0]) * 0.5f, arrive = (p[std::min(i + 2, p.size() - 1)] - a) * 0.5f;
        for (int s = 1; s <= steps; ++s) {
            float t = static_cast<float>(s) / steps, rest = 1 - t;
            all.push_back(a * (rest * rest * (1 + 2 * t)) + b * (t * t * (3 - 2 * t)) + leave * (t * rest * rest) -
                          arrive * (t * t * rest));
        }
    }
    return all;
}

Path::Path(Kind kind, const std::vector<Vector3>& points) : kind_(kind), points_(points), way_{0} {
    if (points.size() < 2 || (kind == Bezier && points.size() > 4))
        throw Error("a path needs two points or more, and a Bezier four at most");
    if (kind == CatmullRom) points_ = spline(points);
    for (size_t i = 1; i < points_.size(); ++i) way_.push_back(way_.back() + (points_[i] - points_[i - 1]).Length());
}

Vector3 Path::At(float part) const {
    if (kind_ == Bezier) return bezier(points_, part);
    float way = part * way_.back();
    // The first and last entries are left out of the search, so i always names a piece, and parts
    // below 0 or above 1 extend the outer ones. With lengths 0, 10, 30, part 0.5 is 15: a quarter
    // into the second piece.
    auto next = std::upper_bound(way_.begin() + 1, way_.end() - 1, way) - way_.begin();
    auto i = static_cast<size_t>(next);
    float length = way_[i] - way_[i - 1];
    // Points that coincide make a piece without length, which must not divide.
    return length > 0 ? between(points_[i - 1], points_[i], (way - way_[i - 1]) / length) : points_[i];
}
