// How a type is written and read, by name. The templates behind it are engine/data/Codec.h.
#pragma once

struct Vector2;
struct Vector3;
struct Color;

namespace engine {
struct Codec;
template <class T> const Codec& codec();
template <> const Codec& codec<Vector2>();  // [x, y]
template <> const Codec& codec<Vector3>();  // [x, y, z]
template <> const Codec& codec<Color>();    // [r, g, b, a]
}  // namespace engine
