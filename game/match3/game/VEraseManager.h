// The level manager. NOT THERE YET: no level runs, nor the level editor.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseElement.h"
#include "game/runtime/RoutineExtensions.h"

namespace VMatch3 {
class VEraseManager {
public:
    static constexpr bool isEditor = false;
    static bool IsInM3() { return false; }
    static Shared<VEraseRuntimeData> CurrentPlay() { return nullptr; }
    static std::string BackgroundSprite() { return {}; }
    static std::string GetFestivalResourceName(VElementName) { return {}; }
    static std::string GetFestivalCurrencyElementIcon() { return {}; }
    static std::string GetCurrencyTargetElementResource(const VEraseElement&) { return {}; }
    static std::string GetElementSprite(const std::string& name) { return name; }
    static std::string GetElementResource(VElementName name) { return VTableManager::GetM3ElementByID(name)->Resource; }
    static std::string GetTargetResource(VLvTarget target) { return VTableManager::GetM3GoalByID(target)->Resource; }
    static std::string GetElementTemplate(const VEraseElement& element) { return element.cfg->Template; }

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
