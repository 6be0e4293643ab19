// Shows the goals when a page begins; before a coin level it sells a multiplier for its coins.
#pragma once
#include "engine/motion/Skeleton.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VM3GameTargetDisplayDialog : public VGameDialogBase {
public:
    void Init(Shared<VEraseRuntimeData> eraseRuntimeData, bool isEditor, Callback<> callback);
    CLICK(OnClickX1) { Choose(1); }
    CLICK(OnClickX2) { Buy(0, "coin_level_x2"); }
    CLICK(OnClickX3) { Buy(1, "coin_level_x3"); }
    void OnClose() override;
    void OnAppearFinished() override;
    void OnLoseTop() override;
    void OnBecomeTop(bool fromPush = false) override;

private:
    void InitCoinLevel(int levelId);
    void InitNormalLevel(const VEraseRuntimeData& play);
    void PlayOpenAnimation();
    void Buy(int index, const char* slot);
    void Choose(int multiply);

    NODES(SceneObject, targets);
    NODES(SceneObject, btnX);
    NODES(Text, gemText);
    NODE(SceneObject, normalLevelRoot, coinLevelRoot, gemIcon);
    NODE(Text, coinDescText);
    OPTIONAL_NODE(Skeleton, targetAnimation, coinAnimation);
    Ref<Skeleton> _portraitAnimation;
    bool _isEditor = false, _autoContinue = false, _isLeaving = false;
    Callback<> _callback;
};
}  // namespace VMatch3
