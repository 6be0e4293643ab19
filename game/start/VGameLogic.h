// What belongs to no single feature: the game's day, the device, quitting, and the server that is out of reach.
#pragma once
#include "engine/scene/Application.h"
#include "game/runtime/VLogicBase.h"
#include "game/runtime/VTimerManager.h"

class VGameLogic : public VLogicBase {
    void registerEvents() override;
    void Frame() override;

    // ---- days ----
    ON(GameEvents::LoginFinished);
    static bool RefreshNormalDayChange();  // true once in each day of the game
    static void TryRecordActiveDayInt();
    VelSDK::LoopedCallback _updatePerSecHdl;

    // ---- the device ----
    ON(VSettingEvents::HighQualityEnabled, e);
    // The home and levels run at 60 in any quality: the setting counts until one of them is entered.
    ON(GameEvents::GameToHome) { Application::targetFrameRate = 60; }
    ON(GameEvents::EnterChallenge) { Application::targetFrameRate = 60; }
    ON(GameEvents::EraseStartGame) { Application::targetFrameRate = 60; }
    ON(GameEvents::EraseStartChallenge) { Application::targetFrameRate = 60; }
    ON(GameEvents::GameAskForQuit);
    ON(GameEvents::GameQuit);

    // ---- the server ----
    ON(GameEvents::CheckUserOffline, e);
    ON(GameEvents::ShowUserConflict);
};
