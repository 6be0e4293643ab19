// The level manager. NOT THERE YET: no level runs, nor the level editor.
#pragma once
#include "game/runtime/RoutineExtensions.h"

namespace VMatch3 {
class VEraseManager {
public:
    static constexpr bool isEditor = false;
    static bool IsInM3() { return false; }

    static inline std::string CurrentMatchBackground;  // the path of its picture
    static inline float timeScale = 1;                 // of game time, while a level runs
    // In the clip's own time, however fast the level runs.
    static void PlayAnimationIgnoreTimeScale(const Ref<Animation>& animation, const std::string& clipName,
                                             Callback<> callback = {}) {
        if (!animation->Has(clipName)) return callback();
        animation->Play(clipName, timeScale != 0 ? 1 / timeScale : 1);
        if (callback) RoutineExtensions::DoDelay(callback, animation->Length(clipName) * timeScale);
    }
};
}  // namespace VMatch3
