// The energy counter: how much there is, and when the next comes, that it is full, or how long play stays free.
#pragma once
#include "game/runtime/VTimerManager.h"
#include "game/ui/counters/VUserResLabel.h"

class VUserEnergyComp : public VUserResLabel {
public:
    VItemType GetItemType() const override { return VItemType::ENERGY; }
    CLICK(OnClicked);

    NODE(SceneObject, limitedHeartGo, unlimitedHeartGo);
    OPTIONAL_NODE(SceneObject, plus);
    NODE(SceneObject, fullEnergyBar);  // above the limit
    NODE(Text, energyCurValue, cdValue);
    NODE(Image, imgFull);
    PROP(bool, isShowPlus) = true;

private:
    void Start() override;
    void OnSyncPause() override { _refreshing.Stop(); }
    void OnEnergyChanged();
    void UpdateUi();
    void UpdateUiImpl();

    VelSDK::LoopedCallback _refreshing;  // also while the counter is covered, but not while energy flies to it
};
