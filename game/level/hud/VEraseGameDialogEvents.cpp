// What stands beside moves and goals: the energy meter, the counters of timed events, and the offer of a video.
#include "engine/motion/Tween.h"
#include "game/activities/pass/VBattlePassHelper.h"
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
    InitBattlePass();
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

bool VEraseGameDialog::HasDoublePlane() const {
    return settings().isBattlePassBoughtCredit &&
           VBattlePassHelper::IsHaveExtraEnergyPlane(VBattlePassHelper::GetBattlePassEntry());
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

// ---- the battle pass ----
void VEraseGameDialog::InitBattlePass() {
    const bool earnsCredits = !_isEditor && settings().isBattlePassOpen && !VBattlePassHelper::IsReachedMaxLevel();
    battlePassUIRoot->SetActive(earnsCredits);
    battlePassTipRoot->SetActive(false);
    if (!earnsCredits) return;
    if (auto credit = VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(VItemType::BATTLE_PASS_CREDIT)))
        battlePassIcon->sprite = credit->Icon;
    battlePassLabel->text =
        std::to_string(VBattlePassHelper::GetCurrentLevelCount(_runtime->levelId, _runtime->gameMode));
}

void VEraseGameDialog::On(GameEvents::GameLevelPageStarted&) {
    if (!VGameRuntime::IsIntroRunning()) TryShowBattlePassTips();
}

void VEraseGameDialog::TryShowBattlePassTips() {
    if (_isEditor || !settings().isBattlePassOpen) return;
    const bool isDouble = settings().IsBattlePassDoublePointOpen;
    const bool earnsCredits = !VBattlePassHelper::IsReachedMaxLevel();
    const int credits = VGameRuntime::GameConfig()->GetBattlePassLevelCreditByIndex(0);
    const int hard = _runtime->gameMode == VGameMode::NORMAL ? GetHardLevel() : 0;
    auto record = VBattlePassHelper::EventData();

    if (_runtime->gameMode == VGameMode::ELITE && !isDouble) {
        battlePassTipRoot->SetActive(false);
    } else if (hard > 0) {
        const bool isFirstTry = VUserData::Current()->m3UserData->GetPlayCount(_runtime->levelId) < 2;
        auto pass = VBattlePassHelper::GetBattlePassEntry();
        if ((isFirstTry || isDouble) && earnsCredits && hard == 1)
            ShowBattlePassTip("TID_CODE_DIFFICULT_BATTLE_PASS_TIPS", credits * pass->CreditMultHard);
        else if ((isFirstTry || isDouble) && earnsCredits)
            ShowBattlePassTip("TID_CODE_VERY_DIFFICULT_BATTLE_PASS_TIPS", credits * pass->CreditMultSuperhard);
    } else if (!record->isNormalLevelShowTip || (isDouble && earnsCredits)) {
        record->isNormalLevelShowTip = true;
        ShowBattlePassTip("TID_CODE_NORMAL_BATTLE_PASS_TIPS", credits);
    }
    if (battlePassUIRoot->ActiveItself()) CloseBattleRoot(battlePassTipRoot->ActiveItself() ? 3 : 1.5f);
}

void VEraseGameDialog::ShowBattlePassTip(const char* textId, int credits) {
    const bool isDouble = settings().IsBattlePassDoublePointOpen;
    battlePassTipRoot->SetActive(true);
    battlePassDoublePointBg->SetActive(isDouble);
    if (isDouble)
        VLocalizeLabel::SetText(battlePassTipText, "TID_CODE_BATTLE_PASS_DOUBLE_POINTS_TIPS",
                                settings().BattlePassPointsRatio);
    else
        VLocalizeLabel::SetText(battlePassTipText, textId, credits);
}

void VEraseGameDialog::CloseBattleRoot(float seconds) {
    _closeBattlePassIenumator.Stop();
    _closeBattlePassIenumator = Delay(VEraseManager::InGameTime(seconds), [strip = battlePassUIRoot] {
        PlayClip(strip, "battle_pass_disappear", loose([strip] {
            if (strip) strip->SetActive(false);
        }));
    });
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
