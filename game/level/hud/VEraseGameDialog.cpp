#include "game/level/hud/VEraseGameDialog.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/board/VEraseMapBoard.h"
#include "game/level/PlayRules.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VM3GameSettingsDialog.h"
#include "game/level/hud/BoosterBar.h"
#include "game/level/hud/EnergyMeter.h"
#include "game/level/hud/GoalsDisplay.h"
#include "game/level/hud/MovesDisplay.h"
#include "game/level/hud/StartVideoOffer.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/story/VIntroManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMatch3::VEraseGameDialog, VMatch3::VEraseGameDialog::NAME);

namespace VMatch3 {
void VEraseGameDialog::Wake() {
    sendPushEvent = false;  // the controller announces it, once the level has appeared
    _moves = object->Get<MovesDisplay>();
    _goals = object->Get<GoalsDisplay>();
    _boosters = object->Get<BoosterBar>();
    _energy = object->Get<EnergyMeter>();
    _video = object->Get<StartVideoOffer>();
}

void VEraseGameDialog::Start() {
    if (!_controller) return;
    if (auto background = VEraseManager::BackgroundSprite(); !background.empty()) gameEndCoverBg->sprite = background;
    _boosters->InitBooster();
    _energy->CheckUnlockEnergy(true);
}

void VEraseGameDialog::Init(Ref<VEraseMapController> controller) {
    _controller = controller;
    _level = {controller->eraseRuntime(), controller->isEditor()};
    _leftMove = _level.play->moveLeft;
    Listen(_level.play->MoveChangeEvent, [this] { MoveChanged(); });
    Listen(_level.play->EnergyScoreUpdateEvent, [this] { _energy->UpdateEnergy(); });

    _boosters->Init(controller);
    _moves->Init(_level);
    _goals->Init(_level);
    _energy->Init(_level);
    UpdateNewLevel();
    if (!_level.isEditor) InitBadges();
    InitTitle();
    ShowTimedEvents();

    const int levelId = _level.play->levelId;
    _hasTutorial = !_level.isEditor && VIntroManager::HasInM3LevelFte(levelId);
    constexpr const char* unseenFrom = VM3GameSettingsDialog::KEY_HELP_UNSEEN_FROM_LEVEL;
    Preferences.SetInt(unseenFrom, std::max(Preferences.GetInt(unseenFrom), levelId));
}

void VEraseGameDialog::UpdateNewLevel() {
    _moves->ShowLimit();
    MoveChanged();
    _goals->InitTarget();
    ShowPart();
    _energy->UpdateEnergy();
}

void VEraseGameDialog::ShowPart() {
    partSign->object->SetActive(_level.play->PartCount() > 1);
    VLocalizeLabel::SetText(partSign, "TID_CODE_LEVEL_PART", _level.play->CurrentPart(), _level.play->PartCount());
}

// ---- clips ----
static void PlayClip(const Ref<SceneObject>& on, const std::string& clip, Callback<> then = {}) {
    VEraseManager::PlayAnimationIgnoreTimeScale(on->GetOrAdd<Animation>(), clip, std::move(then));
}

void VEraseGameDialog::ShowAnimation(Callback<> callback) { PlayClip(object, "UI_game_appear", std::move(callback)); }
void VEraseGameDialog::HideAnimation(Callback<> callback) {
    PlayClip(object, "UI_game_disappear", std::move(callback));
}

void VEraseGameDialog::On(VUIEvents::SetGameEndCoverBg& e) {
    gameEndCoverBg->object->SetActive(e.openOrClose);
    if (e.openOrClose) PlayClip(gameEndCoverBg->object, "Bg_appear");
}

// ---- the title ----
void VEraseGameDialog::InitBadges() {
    const int hard = _level.GetHardLevel();
    normalLevelGo->SetActive(hard == NORMAL_GRADE && _level.play->gameMode != VGameMode::CHALLENGE);
    challengeLevelGo->SetActive(_level.play->gameMode == VGameMode::CHALLENGE);
    hardLevelGo->SetActive(hard == HARD_GRADE);
    superHardLevelGo->SetActive(hard == SUPER_HARD_GRADE);
}

void VEraseGameDialog::InitTitle() {
    const int levelId = _level.play->levelId;
    switch (_level.play->gameMode) {
        case VGameMode::NORMAL:
        case VGameMode::ELITE:
            for (auto& title : {normalLevelTitle, hardLevelTitle, superHardLevelTitle, normalLevelTitleEx})
                title->text = std::to_string(levelId);
            break;
        case VGameMode::MASTER:
            VLocalizeLabel::SetText(normalLevelTitle, "TID_UI_M3MASTER_LEVEL");
            beforeNumber->SetActive(false);
            afterNumber->SetActive(false);
            break;
        case VGameMode::EXTRALEVEL:
            normalLevelTitle->text = std::to_string(VExtraLevelHelper::GetIndexByLevelId(levelId));
            break;
        case VGameMode::PALACE:
            if (auto& node = _level.Settings().extraInfo)
                normalLevelTitle->text = std::to_string(node->indexKey.levelLineIndex);
            break;
        case VGameMode::CHALLENGE: VLocalizeLabel::SetText(challengeTitle, "TID_UI_HOME_CHALLENGE"); break;
    }
}

// ---- moves ----
void VEraseGameDialog::MoveChanged() {
    if (_moves->IsUnlimited()) return;
    _moves->Update();
    if (_level.play->moveLeft < _leftMove) VEraseStepHelper::Tell(_guests, &IEraseStepComponent::OnMoveMade);
    _leftMove = _level.play->moveLeft;
}

// ---- timed events ----
void VEraseGameDialog::ShowTimedEvents() {
    festivalNode->SetActive(_level.play->hasFestivalActivity());
    festivalCurrencyCollected->SetActive(false);
    if (_level.play->hasFestivalActivity()) {
        festivalImg->sprite = VResourceManager::CreateSync<Sprite>(_level.Settings().currencyIcon);
        festivalText->text = std::to_string(_level.play->festivalCurrencyCount);
    }
    ShowGuests();
}

void VEraseGameDialog::ShowGuests() {
    guests->SetActive(true);
    _guests = VEraseStepHelper::TryLoadEraseStepComps(_level.play->gameMode, VEraseStep::InGame, this, _level.play);
    VEraseStepHelper::Tell(_guests, &IEraseStepComponent::PlayAppearAnimation);
    guests->SetActive(!_guests.empty());
}

void VEraseGameDialog::On(GameEvents::EraseFestivalCurrency&) {
    ++_festivalCurrencyCount;
    if (!_festivalFlyCompleted) festivalText->text = std::to_string(_festivalCurrencyCount);
}

void VEraseGameDialog::On(GameEvents::EraseHideFestivalCurrency&) {
    _festivalFlyCompleted = true;
    festivalText->object->SetActive(false);
    festivalCurrencyCollected->SetActive(true);
}

void VEraseGameDialog::PlayCurrencyCollect() { GoalsDisplay::PlayCollectAnim(festivalImg->object, 1); }

// The level has appeared. One with a tutorial, and the weekly challenge, offer no video.
void VEraseGameDialog::On(VUIEvents::DialogPushFinish& e) {
    if (e.dialogName != dialogName) return;
    if (_hasTutorial || _level.play->gameMode == VGameMode::CHALLENGE)
        _video->Hide();
    else
        _video->CheckRvAvailability();
}

// ---- the pause ----
void VEraseGameDialog::OnLoseTop() {
    VGameDialogBase::OnLoseTop();
    const bool keepsSpeed = std::exchange(_breakSetEraseTimeScale, false);
    if (!_controller) return;
    _controller->Pause(true);
    if (!keepsSpeed && !_level.play->goal.IsTargetFinished()) Send(GameEvents::SetEraseTimeScale::Create(1));
}

void VEraseGameDialog::OnBecomeTop(bool fromPush) {
    VGameDialogBase::OnBecomeTop(fromPush);
    if (_controller) _controller->Resume();
    if (!_isGameEnded) Send(GameEvents::SetEraseTimeScale::Create(VGameSettings::Instance()->eraseTimeScale()));
}

void VEraseGameDialog::OnSetting() {
    const int tutorial = VGameRuntime::GetIntroRunningGroup();
    if (tutorial > 0 && tutorial != static_cast<int>(VIntroGroup::Intro_M3_Speed)) return;
    if (!_controller || _level.play->goal.IsTargetFinished() || _level.play->IsLevelEnded()) return;
    if (_controller->eraseMapBoard()->isMoving() || _controller->appearAnimPlaying()) return;
    if (_level.play->gameMode != VGameMode::CHALLENGE) {
        VUIManager::PushDialog<VM3GameSettingsDialog>("Game_Settings_Dialog");
        return;
    }
    VUIManager::PushDialog<VM3GameSettingsDialog>("Game_Weekly_Settings_Dialog")->Init(_openedSettings);
    if (_level.play->moveUsed > 0) ++_openedSettings;
}

void VEraseGameDialog::OnBackKey() {
    if (_boosters->boosterId().empty())
        VGameDialogBase::OnBackKey();
    else
        _boosters->OnMask();
}
}  // namespace VMatch3
