// What stands beside moves and goals: the energy meter, the counters of timed events, and the offer of a video.
#include "engine/motion/Tween.h"
#include "game/ads/VMainVideoConfirmDialog.h"
#include "game/events/Ask.h"
#include "game/level/VEraseManager.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

namespace VMatch3 {
void VEraseGameDialog::InitEvents() {
    singlePlane->SetActive(!HasDoublePlane());
    doublePlane->SetActive(HasDoublePlane());

    festivalNode->SetActive(_runtime->hasFestivalActivity());
    festivalCurrencyCollected->SetActive(false);
    if (_runtime->hasFestivalActivity()) {
        festivalImg->sprite = VResourceManager::CreateSync<Sprite>(settings().currencyIcon);
        festivalText->text = std::to_string(_runtime->festivalCurrencyCount);
    }
    ShowGuests();
}

// ---- the energy meter ----
void VEraseGameDialog::CheckUnlockEnergy(bool init) {
    const bool open = IsEnergyOpen();
    energyIncludedNode->SetActive(open);
    energyRoot->SetActive(open);
    energyExcludedNode->SetActive(!open);

    const std::string seenKey = _isEditor ? "" : "energyItem" + VUserData::Current()->GetUserId();
    const bool seen = !_isEditor && Preferences.GetInt(seenKey) != 0;
    if (!open || seen || init) return energyLocked->SetActive(!open || !seen);
    if (!_isEditor) Preferences.SetInt(seenKey, 1);
    PlayClip(eneryAni, "Game_energy_unlock");
}

void VEraseGameDialog::UpdateEnergy() {
    constexpr const char* tweenId = "UpdateEnergy";
    const float full = static_cast<float>(VGameRuntime::GameConfig()->M3MaxEnergy);
    Tween::KillId(tweenId);
    Tween::Fill(energy, std::min(1.f, static_cast<float>(_runtime->energyScore) / full), 1)
        .Ease(Ease::OutSine)
        .Id(tweenId);
    if (energyValue) energyValue->text = std::to_string(_runtime->energyScore);
}

void VEraseGameDialog::EnergyPrepare() {
    energyPrepareEffect->SetActive(false);
    energyPrepareEffect->SetActive(true);
    energyAnim->SetActive(false);
    doublePlane->SetActive(false);
    UpdateEnergy();
    Delay(VEraseManager::InGameTime(ENERGY_PREPARE_TIME), [this] { energyPrepareEffect->SetActive(false); });
}

void VEraseGameDialog::EnergyEnd() {
    Ref<SceneObject> plane = HasDoublePlane() ? doublePlane : energyAnim;
    plane->SetActive(true);
    PlayClip(plane, "zhifeiji_B");
}

// ---- the festival's currency ----
void VEraseGameDialog::On(GameEvents::EraseFestivalCurrency&) {
    ++_festivalCurrencyCount;
    if (!_festivalFlyCompleted) festivalText->text = std::to_string(_festivalCurrencyCount);
}

void VEraseGameDialog::On(GameEvents::EraseHideFestivalCurrency&) {
    _festivalFlyCompleted = true;
    festivalText->object->SetActive(false);
    festivalCurrencyCollected->SetActive(true);
}

// ---- what guests of the level show ----
void VEraseGameDialog::ShowGuests() {
    guests->SetActive(true);
    _guests = VEraseStepHelper::TryLoadEraseStepComps(_runtime->gameMode, VEraseStep::InGame, this, _runtime);
    VEraseStepHelper::Tell(_guests, &IEraseStepComponent::PlayAppearAnimation);
    guests->SetActive(!_guests.empty());
}

// ---- moves for a video, until the first one is made ----
constexpr VRvType VIDEO = VRvType::gameStartAddStep;

void VEraseGameDialog::On(VUIEvents::DialogPushFinish& e) {
    if (e.dialogName != dialogName) return;
    if (_hasFte || _runtime->gameMode == VGameMode::CHALLENGE) return watchRv->SetActive(false);
    CheckRvAvailability();
}

void VEraseGameDialog::CheckRvAvailability() {
    if (rvStatus != RvStatus::NeverShown || !Ask<GameEvents::VGA_CheckRvAvailability>(VIDEO)) return;
    rvStatus = RvStatus::Shown;
    watchRv->SetActive(true);
    PlayClip(watchRv, "video_appear");
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VIDEO));
    const auto offer = Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(VIDEO);
    rvAddSteps->text = Format("+{0}", offer.rewardCount);
    VLocalizeLabel::SetText(rvRemainingCount, "TID_CODE_ADD_STEPS", offer.remainingCount);
}

void VEraseGameDialog::DismissRv() {
    if (rvStatus != RvStatus::Shown) return;
    rvStatus = RvStatus::Dismissed;
    PlayClip(watchRv, "video_disappear", loose([offer = watchRv] {
        if (offer) offer->SetActive(false);
    }));
}

void VEraseGameDialog::OnWatchRv() {
    if (rvStatus != RvStatus::Shown) return;
    if (VMainVideoConfirmDialog::IsRvDebug)
        Send(GameEvents::VGA_GameStartRvAddStep::Create(Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(VIDEO).rewardCount));
    else if (Ask<GameEvents::VGA_CheckRvAvailability>(VIDEO))
        Send(GameEvents::VGA_TryShowRv::Create(VIDEO, {}));
    else
        GameUtils::Prompt("TID_UI_NO_VIDEO");
}
}  // namespace VMatch3
