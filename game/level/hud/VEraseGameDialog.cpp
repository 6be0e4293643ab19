// The display's frame: its title, the moves or seconds that are left, and the pause.
#include "game/level/hud/VEraseGameDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/board/VEraseMapBoard.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VM3GameSettingsDialog.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/story/VIntroManager.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMatch3::VEraseGameDialog, VMatch3::VEraseGameDialog::NAME);

namespace VMatch3 {
void VEraseGameDialog::Wake() {
    sendPushEvent = false;  // the controller announces it, once the level has appeared
}

void VEraseGameDialog::Start() {
    if (!_controller) return;
    if (auto background = VEraseManager::BackgroundSprite(); !background.empty()) gameEndCoverBg->sprite = background;
    InitBooster();
    CheckUnlockEnergy(true);
}

void VEraseGameDialog::Init(Ref<VEraseMapController> controller) {
    boosterTemplate->SetActive(false);
    guidPage->SetActive(false);
    _controller = controller;
    _isEditor = controller->isEditor;
    _runtime = controller->eraseRuntime();
    _leftMove = _runtime->moveLeft;
    Listen(_runtime->MoveChangeEvent, [this] { MoveChanged(); });
    Listen(_runtime->EnergyScoreUpdateEvent, [this] { UpdateEnergy(); });

    for (auto& frame : {targetMainNormalNode, targetMainNormalNodeEx})
        frame->SetActive(_runtime->gameMode != VGameMode::CHALLENGE);
    for (auto& root : HasMainLayout() ? targetsMainNormal : targetsMainNormalEx) _currentTargets.emplace_back(root);
    UpdateNewLevel();
    if (!_isEditor) InitBadges();
    InitTitle();
    InitEvents();

    _hasFte = !_isEditor && VIntroManager::HasInM3LevelFte(_runtime->levelId);
    constexpr const char* farthestLevel = "m3_game_help_enter_level";
    Preferences.SetInt(farthestLevel, std::max(Preferences.GetInt(farthestLevel), _runtime->levelId));
}

void VEraseGameDialog::UpdateNewLevel() {
    InitLimit();  // one page may count moves, and the next one seconds
    MoveChanged();
    InitTarget();
    ShowPart();
    UpdateEnergy();
}

void VEraseGameDialog::ShowPart() {
    partSign->object->SetActive(_runtime->PartCount() > 1);
    VLocalizeLabel::SetText(partSign, "TID_CODE_LEVEL_PART", _runtime->CurrentPart(), _runtime->PartCount());
}

const VEraseMapExtraData& VEraseGameDialog::settings() const {
    static const VEraseMapExtraData none;
    return _runtime->extraMapData ? *_runtime->extraMapData : none;
}

bool VEraseGameDialog::IsEnergyOpen() const { return _isEditor || _runtime->isEnergyOpen(); }

bool VEraseGameDialog::HasMainLayout() const {
    return _runtime->gameMode == VGameMode::EXTRALEVEL || _runtime->gameMode == VGameMode::ELITE || IsEnergyOpen();
}

int VEraseGameDialog::GetHardLevel() const {
    if (_isEditor) return 0;
    if (_runtime->gameMode == VGameMode::ELITE) return VEliteTournamentHelper::EventData()->CurrentLevelData.HardLevel;
    auto level = VTableManager::GetM3LevelByID(_runtime->levelId);
    return level && _runtime->gameMode == VGameMode::NORMAL ? level->HardLevel : 0;
}

// ---- clips ----
void VEraseGameDialog::PlayClip(const Ref<SceneObject>& on, const std::string& clip, Callback<> then) {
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
    const int hard = GetHardLevel();
    normalLevelGo->SetActive(hard == 0 && _runtime->gameMode != VGameMode::CHALLENGE);
    challengeLevelGo->SetActive(_runtime->gameMode == VGameMode::CHALLENGE);
    hardLevelGo->SetActive(hard == 1);
    superHardLevelGo->SetActive(hard == 2);
}

void VEraseGameDialog::InitTitle() {
    const int levelId = _runtime->levelId;
    switch (_runtime->gameMode) {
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
            if (auto& node = settings().extraInfo)
                normalLevelTitle->text = std::to_string(node->indexKey.levelLineIndex);
            break;
        case VGameMode::CHALLENGE: VLocalizeLabel::SetText(challengeTitle, "TID_UI_HOME_CHALLENGE"); break;
    }
}

// ---- moves and seconds ----
int VEraseGameDialog::MovesOrSeconds() const {
    return _runtime->mode() == VMapMode::TIME ? ToInt(std::ceil(_runtime->timeLeft)) : _runtime->moveLeft;
}

Ref<Text> VEraseGameDialog::LimitLabel() const {
    if (_runtime->mode() == VMapMode::TIME) return limitLabelTime;
    if (!HasMainLayout()) return limitLabelMoveNoEnergy;
    return GetHardLevel() == 0 ? limitLabelMove : limitLabelMoveHard;
}

Vector3 VEraseGameDialog::GetMoveOrTimeLabelPosition() const { return LimitLabel()->object->WorldPosition(); }

void VEraseGameDialog::InitLimit() {
    const bool isTimed = _runtime->mode() == VMapMode::TIME;
    const bool isUnlimited = settings().isUnlimitedStep && !isTimed;
    for (auto& label : {limitLabelMove, limitLabelMoveHard, limitLabelMoveNoEnergy, limitLabelTime})
        label->object->SetActive(label == LimitLabel() && !isUnlimited);
    unLimitFlag->SetActive(isUnlimited && HasMainLayout());
    unLimitFlagNoEnergy->SetActive(isUnlimited && !HasMainLayout());
    moveFlag->SetActive(!isTimed);
    timeFlag->SetActive(isTimed);
}

void VEraseGameDialog::MoveChanged() {
    if (settings().isUnlimitedStep && _runtime->mode() == VMapMode::MOVE) return;
    _moveChangeRoutine.Stop();
    if (const int start = std::exchange(from, -1); start >= 0 && object->Active())
        _moveChangeRoutine = StartRoutine(CountUp(start));
    else
        SetMoveText(MovesOrSeconds());
    CheckLeftStep();
    if (_runtime->moveLeft < _leftMove) VEraseStepHelper::Tell(_guests, &IEraseStepComponent::OnMoveMade);
    _leftMove = _runtime->moveLeft;
}

Routine VEraseGameDialog::CountUp(int start) {
    constexpr float interval = 0.15f, intervalPerSecond = 0.03f;
    const int target = MovesOrSeconds(), added = target - start;
    const bool isTimed = _runtime->mode() == VMapMode::TIME;
    const int steps = isTimed ? ToInt(intervalPerSecond * static_cast<float>(added) / interval) : added;
    for (int step = 0; step < steps; ++step) {
        SetMoveText(start + added * step / steps);
        fxMove->SetActive(true);
        GameUtils::StopParticalSystem(fxMove);
        GameUtils::PlayParticalSystem(fxMove);
        PlaySound("m_add_steps");
        co_await RealSeconds(interval);
    }
    SetMoveText(target);
}

void VEraseGameDialog::SetMoveText(int value) {
    if (_runtime->mode() == VMapMode::TIME) {
        limitLabelTime->text = Format("{0} : {1:D2}", value / 60, std::max(value % 60, 0));
        return;
    }
    for (auto& label : {limitLabelMove, limitLabelMoveHard, limitLabelMoveNoEnergy})
        label->text = std::to_string(value);
}

static const char* ReminderClip(bool hasMainLayout) { return hasMainLayout ? "5_anima_3" : "A_scale_idle_x1.15_quick"; }

void VEraseGameDialog::CheckLeftStep() {
    const int left = _runtime->moveLeft;
    const bool areFew = _runtime->mode() == VMapMode::MOVE && !_runtime->goal.IsTargetFinished() && left > 0 &&
                        left < VGameRuntime::GameConfig()->M3StepRemind;
    if (std::exchange(_limitPlaing, areFew) == areFew) return;
    if (areFew) return PlayStepReminder();
    (HasMainLayout() ? limitNode : limitNodeNoEnergy)->Rest(ReminderClip(HasMainLayout()));
}

void VEraseGameDialog::PlayStepReminder() {
    if (_limitPlaing)
        PlayClip((HasMainLayout() ? limitNode : limitNodeNoEnergy)->object, ReminderClip(HasMainLayout()));
}

void VEraseGameDialog::On(GameEvents::SetEraseTimeScale&) {
    Delay(0, [this] { PlayStepReminder(); });  // the level's logic has yet to hear of the new speed
}

// ---- the pause ----
void VEraseGameDialog::OnLoseTop() {
    VGameDialogBase::OnLoseTop();
    const bool keepsSpeed = std::exchange(_breakSetEraseTimeScale, false);
    if (!_controller) return;
    _controller->Pause(true);
    if (!keepsSpeed && !_runtime->goal.IsTargetFinished()) Send(GameEvents::SetEraseTimeScale::Create(1));
}

void VEraseGameDialog::OnBecomeTop(bool fromPush) {
    VGameDialogBase::OnBecomeTop(fromPush);
    if (_controller) _controller->Resume();
    if (!_isGameEnded) Send(GameEvents::SetEraseTimeScale::Create(VGameSettings::Instance()->eraseTimeScale()));
}

void VEraseGameDialog::OnSetting() {
    const int tutorial = VGameRuntime::GetIntroRunningGroup();
    if (tutorial > 0 && tutorial != static_cast<int>(VIntroGroup::Intro_M3_Speed)) return;
    if (!_controller || _runtime->goal.IsTargetFinished() || _runtime->IsLevelEnded()) return;
    if (_controller->eraseMapBoard()->isMoving() || _controller->appearAnimPlaying()) return;
    if (_runtime->gameMode != VGameMode::CHALLENGE) {
        VUIManager::PushDialog<VM3GameSettingsDialog>("Game_Settings_Dialog");
        return;
    }
    VUIManager::PushDialog<VM3GameSettingsDialog>("Game_Weekly_Settings_Dialog")->Init(openSettingTimes);
    if (_runtime->moveUsed > 0) ++openSettingTimes;
}
}  // namespace VMatch3
