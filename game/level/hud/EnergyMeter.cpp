#include "game/level/hud/EnergyMeter.h"

#include "engine/motion/Tween.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMatch3::EnergyMeter, "EnergyMeter");

namespace VMatch3 {
void EnergyMeter::Init(const ShownLevel& level) {
    _level = level;
    singlePlane->SetActive(!HasDoublePlane());
    doublePlane->SetActive(HasDoublePlane());
}

void EnergyMeter::CheckUnlockEnergy(bool init) {
    const bool open = _level.IsEnergyOpen();
    energyIncludedNode->SetActive(open);
    energyRoot->SetActive(open);
    energyExcludedNode->SetActive(!open);

    const std::string seenKey = _level.isEditor ? "" : "energyItem" + VUserData::Current()->GetUserId();
    const bool seen = !_level.isEditor && Preferences.GetInt(seenKey) != 0;
    if (!open || seen || init) return energyLocked->SetActive(!open || !seen);
    if (!_level.isEditor) Preferences.SetInt(seenKey, 1);
    VEraseManager::PlayAnimationIgnoreTimeScale(eneryAni->GetOrAdd<Animation>(), "Game_energy_unlock");
}

void EnergyMeter::UpdateEnergy() {
    constexpr const char* tweenId = "UpdateEnergy";
    const float full = static_cast<float>(VGameRuntime::GameConfig()->M3MaxEnergy);
    Tween::KillId(tweenId);
    Tween::Fill(energy, std::min(1.f, static_cast<float>(_level.play->energyScore) / full), 1)
        .Ease(Ease::OutSine)
        .Id(tweenId);
    if (energyValue) energyValue->text = std::to_string(_level.play->energyScore);
}

void EnergyMeter::EnergyPrepare() {
    energyPrepareEffect->SetActive(false);
    energyPrepareEffect->SetActive(true);
    energyAnim->SetActive(false);
    doublePlane->SetActive(false);
    UpdateEnergy();
    Delay(VEraseManager::InGameTime(ENERGY_PREPARE_TIME), [this] { energyPrepareEffect->SetActive(false); });
}

void EnergyMeter::EnergyEnd() {
    Ref<SceneObject> plane = HasDoublePlane() ? doublePlane : energyAnim;
    plane->SetActive(true);
    VEraseManager::PlayAnimationIgnoreTimeScale(plane->GetOrAdd<Animation>(), "zhifeiji_B");
}
}  // namespace VMatch3
