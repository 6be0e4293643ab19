// The meter that matches fill. When it is full, its plane leaves for the board.
#pragma once
#include "game/level/hud/ShownLevel.h"
#include "game/runtime/VComponentBase.h"

namespace VMatch3 {
class EnergyMeter : public VComponentBase {
public:
    static constexpr float ENERGY_PREPARE_TIME = 0.4f;

    void Init(const ShownLevel& level);
    // A new meter still wears its lock at `init`. When the level has appeared, it opens before the player's eyes.
    void CheckUnlockEnergy(bool init);
    void UpdateEnergy();
    void EnergyPrepare();  // the plane leaves
    void EnergyEnd();      // it has landed, and the next one comes
    Vector3 Position() const { return energyRoot->WorldPosition(); }

private:
    bool HasDoublePlane() const { return _level.Settings().hasExtraEnergyPlane; }

    NODE(SceneObject, energyRoot, energyIncludedNode, energyExcludedNode, energyLocked, eneryAni, energyPrepareEffect);
    NODE(SceneObject, energyAnim, singlePlane, doublePlane);
    NODE(Image, energy);
    OPTIONAL_NODE(Text, energyValue);

    ShownLevel _level;
};
}  // namespace VMatch3
