// A cell of the jackpot.
#pragma once
#include "game/ui/rewards/VSimpleRewardItem.h"

class VLuckyDrawRewardItem : public VSimpleRewardItem {
public:
    void InitState(bool isRare, bool isObtained, bool isOnly);
    void SetText(bool showX) override;
    void SetObtainedTrue() { obtainedMark->SetActive(true); }
    bool IsSpecial() const { return _isSpecial; }  // a rare reward that comes only once
    bool IsObtained() const { return obtainedMark->ActiveItself(); }

    // ---- the light ----
    void PlayShakeAnim();                      // passes over it
    void PlayMedalAnim();                      // stays on it
    void ResetMedalAnimation();                // the light has gone elsewhere
    void PlayRefreshAnim(Action onDisappear);  // another reward takes its place

private:
    NODE(SceneObject, rareMark, obtainedMark, chosenMark);
    bool _isSpecial = false;
};
