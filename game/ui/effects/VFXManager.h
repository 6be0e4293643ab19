// Plays particle effects by the names of their templates. One that is over is kept, and played again the next time.
//
//   VFXManager::Instance()->PlayAsync("Main/FX/Fx_Sparkle", false, button);
#pragma once
#include "game/runtime/Singleton.h"
#include "game/ui/effects/VFxObject.h"

class VFXManager : public Singleton<VFXManager> {
public:
    // The callback gets the effect just before it plays, and is not called when there is none.
    void PlayAsync(const std::string& name, bool loop = false, const Ref<SceneObject>& parent = nullptr,
                   Callback<Ref<VFxObject>> callback = {});
    void DestroyFX(const VFxObject& fx);  // forgets it

private:
    struct Load : Operation {
        bool IsDone() const override { return isDone; }
        bool isDone = false;
        Ref<SceneObject> made;
    };
    Routine PlayFxASync(std::string name, bool loop, Ref<SceneObject> parent, Callback<Ref<VFxObject>> callback);
    static Shared<Load> LoadFx(const std::string& name);
    void RecycleFx(const Ref<VFxObject>& fx) { fxDie[fx->Name()].push_back(fx); }
    void Frame() override;

    Dict<std::string, List<Ref<VFxObject>>> fxLive, fxDie;
};
