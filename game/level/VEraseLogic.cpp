#include "game/level/VEraseLogic.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Application.h"
#include "game/board/VEraseElementPool.h"
#include "game/level/BoosterRules.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/hud/BoosterBar.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"

LOGIC(VMatch3::VEraseLogic, 170);

namespace VMatch3 {
void VEraseLogic::registerEvents() {
    Listen(Application::paused, [this](bool isAway) {
        if (isAway) SettleWin();
    });
    Listen(Application::quitting, [this] { SettleWin(); });
}

// He may never come back: what he has won cannot wait for the end of its celebration.
void VEraseLogic::SettleWin() const {
    if (_eraseController && _eraseController->SettleWin()) VUserDataLogic::SaveForGood();
}

// ---- opening and closing ----
void VEraseLogic::On(GameEvents::EraseStartGame& e) {
    VUIManager::ClearDialogs();
    EndUnFinishedErase();
    Send(GameEvents::SetEraseTimeScale::Create(VGameSettings::Instance()->eraseTimeScale()));
    auto runtime =
        Shared<VEraseRuntimeData>::Make(e.levelId, e.mapDatas, e.usedItems, e.extraData, e.gameMode, e.isEditor);
    runtime->constantWinId = e.constantWinId;
    Open(runtime);
}

// The speed of the settings comes with the level's display.
void VEraseLogic::On(GameEvents::EraseStartChallenge& e) {
    VUIManager::ClearDialogs();
    EndUnFinishedErase();
    auto runtime =
        Shared<VEraseRuntimeData>::Make(e.stageId, e.mapDatas, e.usedItems, e.extraData, VGameMode::CHALLENGE, false);
    runtime->challengeId = e.chanllengeId;
    runtime->levelId = VUserData::Current()->GetLevel();
    runtime->stageLevelIndex = e.index;
    Open(runtime);
}

void VEraseLogic::Open(Shared<VEraseRuntimeData> runtime) {
    // After an error half a level would stay, and fail again in every frame.
    auto answered = [this](bool whole) {
        if (!whole) EndUnFinishedErase();
    };
    Owed opened(Callback<bool>(own(answered)), false);
    _runtime = std::move(runtime);
    _gameDialog = VUIManager::PushDialog<VEraseGameDialog>(VEraseGameDialog::NAME);
    _eraseController = Own<VEraseMapController>::Make(_runtime, _gameDialog);
    VEraseManager::eraseController = _eraseController.get();
    _eraseController->Start();
    opened(true);
}

void VEraseLogic::EndUnFinishedErase() {
    if (_eraseController) Send(GameEvents::EraseExitGame::Create(_runtime));
    if (_eraseController) _eraseController->Release();  // unless a listener has closed it
    _eraseController = nullptr;
    VEraseManager::eraseController = nullptr;
    _runtime = nullptr;
}

void VEraseLogic::On(GameEvents::EraseEndGame&) {
    VUIManager::ClearDialogs();
    SendNormalSpeed();
    _eraseActionMask = VEraseActionType::ALL;
    EndUnFinishedErase();
    if (auto player = VUserData::Current()) player->energyData->ClearTempEnergy();  // it is spent, however he left
    VEraseElementPool::Instance()->Clear();
    VErasePool::Clear();
    Send<GameEvents::CloseTip>();
    Tween::KillAllBut(VCommonPromptLayer::FlyTweenId);
}

void VEraseLogic::On(GameEvents::EraseExitManually& e) {
    if (_eraseController) _eraseController->EndGame(e.option);
}

// ---- time ----
void VEraseLogic::Frame() {
    if (_eraseController) _eraseController->FrameUpdate();
}

void VEraseLogic::Step() {
    if (_eraseController) _eraseController->FixedStepUpdate();
}

void VEraseLogic::On(GameEvents::SetEraseTimeScale& e) {
    const bool isAgainstTheClock = _eraseController && _runtime->mapData().IsCoinLevel();
    const float scale = isAgainstTheClock ? 1 : e.timeScale;
    VEraseManager::timeScale = scale;
    VComponentBase::timeScale = scale;
    Clock::scale = scale;
}

void VEraseLogic::On(GameEvents::EraseIncreaseMove& e) {
    if (!_eraseController) return;
    if (_runtime->mode() == VMapMode::TIME)
        _runtime->AddTime(e.move, e.reason);
    else
        _runtime->AddMove(e.move, e.reason);
    _eraseController->Continue(e.booster, e.boosterBeside);
}

// ---- gestures ----
VEraseActionType VEraseLogic::FixActionMaskForFTE(VEraseActionType mask) {
    return Any(mask & VEraseActionType::DOUBLE_TAP) ? mask | VEraseActionType::TAP : mask;
}

void VEraseLogic::On(GameEvents::EraseAction& e) {
    if (!_eraseController) return;
    if (!Any(e.eventType & _eraseActionMask)) return Log::Warning("{0} is blocked by action mask!", e.eventType);
    if (e.eventType == VEraseActionType::DRAG) return Drag(e.coordinate, e.direction);
    if (e.eventType != VEraseActionType::TAP) return;
    if (_eraseController->boosterButtonPressed())
        TapWithBooster(e.coordinate);
    else
        _eraseController->SingleTapElement(e.coordinate);
}

void VEraseLogic::Drag(VCoordinate from, VDirection direction) {
    Callback<bool> drag = loose([controller = VEraseManager::eraseController, from, direction](bool allowed) {
        if (allowed && controller) controller->DragElement(from, direction);
    });
    if (_eraseController->isEditor()) return drag(true);
    Send(GameEvents::IsCoordsValidInFTE::Create({from, from + direction}, drag));
}

void VEraseLogic::TapWithBooster(VCoordinate at) {
    const bool isHint = at == _eraseController->boosterHintCoordinate();
    std::string boosterId;
    const bool success = _eraseController->BoosterTapElement(at, boosterId);
    if (success) {
        const bool isFree = BoosterRules::IsUnlimited(boosterId) || BoosterRules::IsFreeInTutorial(boosterId);
        const int cost = isFree || _runtime->isEditor ? 0 : 1;
        Send(GameEvents::UseBoosterItemDone::Create(true, boosterId, isHint, cost,
                                                    BoosterRules::IsTaughtNow(boosterId)));
    }
    if (!boosterId.empty() && _gameDialog) _gameDialog->Boosters()->FinishBooster(boosterId, success);
}

void VEraseLogic::On(GameEvents::InvalidAction&) {
    if (_eraseController) _eraseController->HideTapEffect();
}

void VEraseLogic::On(GameEvents::IntroSpecialEvent& e) {
    if (!_eraseController) return;
    if (e.eventName == VIntroSpecialEvent::M3_QUICK_RED_HINT) _eraseController->EnterQuickHintMode();
    if (e.eventName == VIntroSpecialEvent::M3_FULL_ENERGY)  // almost full: the player's next match fills it
        _runtime->IncreaseScore(VGameRuntime::GameConfig()->M3MaxEnergy - 1);
}
}  // namespace VMatch3
