// The HUD of a level. NOT THERE YET: it waits for no flight.
#pragma once
#include "game/match3/model/BoardEnums.h"

namespace VMatch3 {
class VEraseGameDialog : public Component {
public:
    static constexpr float ENERGY_PREPARE_TIME = 0.4f;
    Ref<SceneObject> energyRoot;

    bool IsTargetDisplayFinished(VLvTarget) const { return true; }
    Vector3 GetTargetPosition(VLvTarget) const { return {}; }
    Vector3 GetMoveOrTimeLabelPosition() const { return {}; }
    Vector3 GetFestivalCurrencyPosition() const { return {}; }
    Vector3 GetBakeCakePotFlyPosition() const { return {}; }
    void PrepareTargetCollect(VLvTarget) {}
    void PlayTargetCollect(VLvTarget) {}
    void PlayAddMoveOrTime() {}
    void PlayCurrencyCollect() {}
    void PlayBakeCakePotCollect() {}
    void EnergyPrepare() {}
    void EnergyEnd() {}
};
}  // namespace VMatch3
