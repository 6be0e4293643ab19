#pragma once
#include "engine/scene/SceneObject.h"

namespace layout {
// Numbers that change when anything changes that the automatic layout of an object depends on. Taking them is quick.
struct Fingerprint {
    uint64_t nodes = 1;     // which there are, and where in the tree
    uint64_t contents = 1;  // which are active, and what they show
};
Fingerprint FingerprintOf(const SceneObject& o);
}  // namespace layout
