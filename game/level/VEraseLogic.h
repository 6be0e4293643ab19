// Opens and closes the level on screen, whatever its mode, and hands it the frames and the player's gestures.
#pragma once
#include "game/level/VEraseManager.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VEraseGameDialog;
class VEraseMapController;

class VEraseLogic : public VLogicBase {
public:
    static VEraseActionType FixActionMaskForFTE(VEraseActionType mask);  // a double tap is made of taps
    void EndUnFinishedErase();

private:
    void registerEvents() override;
    ON(GameEvents::EraseStartGame, e);
    ON(GameEvents::EraseStartChallenge, e);
    ON(GameEvents::EraseExitManually, e);
    ON(GameEvents::EraseEndGame);
    ON(GameEvents::EraseSetActionAllowed, e) { _eraseActionMask = FixActionMaskForFTE(e.mask); }
    ON(GameEvents::IsInGame, e) { e.callback(VEraseManager::IsInM3()); }
    ON(GameEvents::EraseAction, e);
    ON(GameEvents::InvalidAction);
    ON(GameEvents::EraseIncreaseMove, e);
    ON(GameEvents::IntroSpecialEvent, e);
    ON(GameEvents::EraseGameFinish) { SendNormalSpeed(); }
    ON(GameEvents::EraseChallengeFinish) { SendNormalSpeed(); }
    ON(GameEvents::SetEraseTimeScale, e);

    void Frame() override;
    void Step() override;

    void Open(Shared<VEraseRuntimeData> runtime);
    void SettleWin() const;
    void Drag(VCoordinate from, VDirection direction);
    void TapWithBooster(VCoordinate at);
    static void SendNormalSpeed() { Send(GameEvents::SetEraseTimeScale::Create(1)); }

    Ref<VEraseGameDialog> _gameDialog;
    Shared<VEraseRuntimeData> _runtime;
    Own<VEraseMapController> _eraseController;
    VEraseActionType _eraseActionMask = VEraseActionType::ALL;  // what a tutorial leaves to the player
};
}  // namespace VMatch3
