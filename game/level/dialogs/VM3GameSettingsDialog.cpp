#include "game/level/dialogs/VM3GameSettingsDialog.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VM3WeeklyEndConfirmDialog.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/level/VEraseManager.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/level/dialogs/VGameHelpDialog.h"
#include "game/level/dialogs/VM3EndGameDialog.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/story/VIntroManager.h"

TYPE_NAME(VM3GameSettingsDialog, "Game_Settings_Dialog");
TYPE_NAME(VM3GameSettingsDialog, "Game_Weekly_Settings_Dialog");
using namespace LevelDialogs;
using namespace VMatch3;

static bool IsBoardFast() { return VGameSettings::Instance()->eraseTimeScale() > 1.01f; }

void VM3GameSettingsDialog::Wake() { _runtime = VEraseManager::CurrentPlay(); }

void VM3GameSettingsDialog::Start() {
    if (!_runtime) return;
    Listen<VSettingEvents::MusicEnabled>([this](auto& e) {
        musicOn->SetActive(e.enabled);
        musicOff->SetActive(!e.enabled);
    });
    Listen<VSettingEvents::SoundEnabled>([this](auto& e) {
        soundOn->SetActive(e.enabled);
        soundOff->SetActive(!e.enabled);
    });
    if (restart) ShowRestart();
    const int level = _runtime->levelId;
    helpRemind->SetActive(level >= Preferences.GetInt(KEY_HELP_UNSEEN_FROM_LEVEL) &&
                          VIntroManager::HasInM3LevelFte(level));
    home->interactable = MayGoHome();
    ShowSpeed();
}

void VM3GameSettingsDialog::ShowRestart() {
    const bool hasMoved = _runtime->moveUsed > 0;
    restart->interactable = hasMoved;
    ShowIf(costRoot, hasMoved);
    Write(cost, VGameRuntime::GameConfig()->WeeklyChRestartGem);
    constexpr int openingsWithTip = 2;
    ShowIf(tip, hasMoved && _times < openingsWithTip);
    auto stage = VTableManager::GetM3StageWeeklyByID(_runtime->stageId);
    Write(recommendMove, stage ? std::to_string(stage->RecommendMoves) : "");
}

void VM3GameSettingsDialog::ShowSpeed() {
    const bool isFixed = _runtime->mapData().IsCoinLevel();
    timeScaleDisable->SetActive(isFixed);
    timeScaleOn->SetActive(!isFixed && IsBoardFast());
    timeScaleOff->SetActive(!isFixed && !IsBoardFast());
}

void VM3GameSettingsDialog::OnMusicON() { VGameSettings::Instance()->SetMusicEnabled(true); }
void VM3GameSettingsDialog::OnMusicOff() { VGameSettings::Instance()->SetMusicEnabled(false); }
void VM3GameSettingsDialog::OnSoundOn() { VGameSettings::Instance()->SetSoundEnabled(true); }
void VM3GameSettingsDialog::OnSoundOff() { VGameSettings::Instance()->SetSoundEnabled(false); }

void VM3GameSettingsDialog::OnTimeScale() {
    VGameSettings::Instance()->SetEraseTimeScale(IsBoardFast() ? 1 : VGameRuntime::GameConfig()->M3Speed);
    ShowSpeed();
    if (!VEraseManager::isEditor) VUserData::Current()->m3UserData->clickedM3Speed = true;
    OnClose();
}

bool VM3GameSettingsDialog::MayGoHome() const {
    return _runtime->gameMode != VGameMode::NORMAL ||
           _runtime->levelId > VGameRuntime::GameConfig()->M3SettingBackInvalidLevel;
}

static void AskBeforeLeaving(const Shared<VEraseRuntimeData>& play) {
    switch (play->gameMode) {
        case VGameMode::CHALLENGE:
            if (play->moveUsed < 1) return Send(GameEvents::EraseExitManually::Create(VEraseExitOption::MANUALLY_EXIT));
            return VUIManager::PushDialog<VM3WeeklyEndConfirmDialog>("Game_Weekly_End_Confirm_Dialog")->Init(play);
        case VGameMode::EXTRALEVEL:
            return VExtraLevelHelper::PushDialog<VM3ExtraEndGameDialog>("Game_Extra_End_Confirm_Dialog")->Init(play);
        case VGameMode::PALACE:
            if (auto dialog = VPalaceDialogHelper::PushPalaceDialog<VM3EndGameDialog>("Game_Palace_Exit_Dialog"))
                dialog->Init(play);
            return;
        default: return VUIManager::PushDialog<VM3EndGameDialog>("Game_End_Confirm_Dialog")->Init(play);
    }
}

void VM3GameSettingsDialog::OnHome() {
    if (MayGoHome()) CloseAndPreserveMask(loose([play = _runtime] { AskBeforeLeaving(play); }));
}

void VM3GameSettingsDialog::OnRestart() {
    if (_hasRestarted) return;                                // it stays open until the screen is covered
    if (_runtime->goal.IsTargetFinished()) return OnClose();  // pieces that still fell have won the level
    if (VChallengeHelper::IsOver() || VChallengeHelper::Data().isNew)
        return GameUtils::Prompt("TID_CODE_WEEKLY_CH_TIME_OUT");
    Callback<bool> paid = own([this](bool success) {
        if (!success) return;
        _hasRestarted = true;
        ShowIf(gem, false);
        Send<GameEvents::EraseChallengeGiveMoveBack>();
        Send(GameEvents::EraseChallengeRestart::Create(_runtime->stageId, _runtime->stageLevelIndex));
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, VGameRuntime::GameConfig()->WeeklyChRestartGem, paid,
                                                  "reset_challenge_level"));
}

void VM3GameSettingsDialog::OnHelp() {
    helpRemind->SetActive(false);
    Preferences.SetInt(KEY_HELP_UNSEEN_FROM_LEVEL, _runtime->levelId + 1);
    VUIManager::PushDialog<VGameHelpDialog>("Game_Help_Dialog")->Init(this);
}
