// The button of a booster that is used on the board. A tap selects it, or offers to buy it.
#pragma once
#include "game/runtime/VComponentBase.h"

namespace VMatch3 {
class BoosterBar;
}

class VM3BoosterBtn : public VComponentBase {
public:
    std::string boosterId;

    void Init(Ref<VMatch3::BoosterBar> bar, Row<VTableBooster::Entry> entry, bool isEditor);
    void UpdateBooster(bool targetDisplayDialogClosed);
    void UpdateBoosterUI();
    CLICK(OnClick);
    void BuyBooster();

    // ---- aiming ----
    void StartBooster();
    void FinishBooster();
    void SetUsing(bool isUsing) { choose->SetActive(isUsing); }
    void HighLight(bool enable);                              // above the mask
    Ref<SceneObject> Face() const { return button->object; }  // what is tapped
    Ref<SceneObject> GetSubBooster(int index) const { return subs[index]; }
    bool UseSubItem(int index);  // false when the booster has no such picture

    // ---- the board suggests it ----
    void PlayHintAnimation();
    void StopHintAnimation();
    void ClearBoosterHint();

private:
    ON(GameEvents::BoosterChange, e);
    ON(GameEvents::GameTargetDisplayDialogClosed) { UpdateBooster(true); }
    ON(GameEvents::ShowRuntimeBoosterHint, e);
    ON(GameEvents::EraseLevelOperated) { ClearBoosterHint(); }

    int Count() const;
    bool IsUnlocked() const;
    bool IsBusy() const { return _motion == Motion::Own; }
    void ShowLocked();
    void ShowUnlocked();
    void Reveal();
    void ShowStock();
    void ShowCount(int count);
    void ShowUnlimited();
    void Play(const std::string& clip);
    void DoAnimation(float duration);  // takes no taps for so many real seconds
    void Pause(bool disableInput);
    void Resume();

    NODE(Button, button);
    NODE(Animation, ani);
    NODE(Image, icon);
    NODE(Text, num);
    NODE(SceneObject, locked, buy, numParent, choose);
    NODES(SceneObject, subs);  // for tutorials to point at
    NODES(SceneObject, levelUnlimitedGOs);
    NODES(SceneObject, timeUnlimitedGOs);
    OPTIONAL_NODE(SceneObject, freeTag, fxItem);
    OPTIONAL_NODE(Text, unlimitedTimeText);

    Ref<VMatch3::BoosterBar> _bar;
    Row<VTableBooster::Entry> _entry;
    bool _isEditor = false;
    enum class Unlimited { No, ForTime, InLevel } _unlimited = Unlimited::No;
    enum class Motion { None, Own, Hint } _motion = Motion::None;  // in its own it takes no taps
    bool _isHinted = false;                                        // until the next move or the end of an aiming
    bool _boosterButtonPressed = false;
    bool showFree = false;
    bool _targetDisplayDialogClosed = false;  // the level has begun
};
