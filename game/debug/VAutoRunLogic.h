// Plays by itself, for tests that last: levels as the bot would and, in the complete mode, the rooms that they pay for.
// It takes every shortcut that a dialog offers, and closes those that it does not know. Testers switch it on and off.
#pragma once
#include "game/match3/bots/VBotAI.h"
#include "game/runtime/VLogicBase.h"

// SelectFurniture1 to 3: which looks have been tried on. WaitingForSignal: something was begun and will tell its end.
NAMED_ENUM(VAutoRunState, NotActive, WaitingForSignal, InRoomIdle, StartSelectFurniture, SelectFurniture1,
           SelectFurniture2, SelectFurniture3, InM3Idle, InM3Playing, InRoomSelection)

class VAutoRunLogic : public VLogicBase {
public:
    static constexpr int Complete = 0, LevelsOnly = 1;
    VAutoRunState State() const { return _state; }

private:
    static constexpr double LongestWait = 10;

    void Frame() override;
    ON(GameEvents::ToggleAutoRun, e);
    ON(GameEvents::TryBuyFurnitureResult, e);
    ON(GameEvents::ErasePrepare);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::BackToRoom);
    ON(VUIEvents::DialogPush, e);

    bool IsOn() const { return _state != VAutoRunState::NotActive; }
    void GoTo(VAutoRunState state);
    void Soon(Action action);  // in a second; until then it only waits

    // ---- dialogs ----
    static bool MayStay(const VGameDialogBase& dialog);
    static void CloseOthers();
    void Answer(const Ref<VGameDialogBase>& dialog);
    void EndStandstill();

    // ---- levels ----
    void PlayLevel();
    void MakeMove();
    void PlayBetter();

    // ---- rooms ----
    void Decorate();
    void LookForFurniture();
    void TryOn(int look, VAutoRunState next);
    void GoToNextRoom();
    void EnterRoom();

    VMatch3::VBotAI _ai;
    int _strength = 1;
    int autoRunType = -1;
    VAutoRunState _state = VAutoRunState::NotActive;
    double _lastProgress = 0;  // in game time
};
