// The tutorials. NOT THERE YET: none runs.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/story/StoryTypes.h"

class VIntroLogic : public VLogicBase {
public:
    static bool IsSwitchedOn() { return false; }
    Ref<SceneObject> GetIntroSceneObjByGroup(VIntroGroup) const { return nullptr; }
    bool IsIntroRunning() const { return running; }
    bool IsMaskActive() const { return false; }
    int GetRunningGroup() const { return -1; }
    std::string GetRunningStepName() const { return {}; }
    bool IsStepFinished(const std::string& /*step*/) const { return true; }
    bool running = false;  // for tests to set
};
