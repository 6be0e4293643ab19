// The level manager. NOT THERE YET: no level runs, nor the level editor.
#pragma once

namespace VMatch3 {
class VEraseManager {
public:
    static constexpr bool isEditor = false;
    static bool IsInM3() { return false; }
};
}  // namespace VMatch3
