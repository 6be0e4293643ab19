// What belongs to no single feature: the game's day, the player's time online, versions, quitting, and what the server
// tells the game to do.
#pragma once
#include "engine/scene/Application.h"
#include "game/playerdata/PlayerTypes.h"
#include "game/runtime/VLogicBase.h"
#include "game/runtime/VTimerManager.h"
#include "game/shell/start/VersionUpdate.h"

class VGameDialogBase;
class VMainVersionUpdateDialog;

class VGameLogic : public VLogicBase {
public:
    // ---- is there a newer version? ----
    void RequestVersionUpdate();                              // asks the server
    static void RecodeVersionUpdateInfo(const Json& answer);  // the login brought it along
    static Ref<VMainVersionUpdateDialog> ShowVersionUpdate(const VJson::VersionUpdateContent& content);

    bool RefreshNormalDayChange();  // true once in each day of the game

private:
    void registerEvents() override;
    void Frame() override;

    // ---- days ----
    ON(GameEvents::LoginFinished);
    void TryRecordActiveDayInt();
    VelSDK::LoopedCallback _updatePerSecHdl;

    // ---- players who come back after a while ----
    void RecognizeRegressUser();
    Ref<VGameDialogBase> PopRegress();
    ON(GameEvents::GetRegressReward, e);

    // ---- the device ----
    ON(VSettingEvents::HighQualityEnabled, e);
    ON(GameEvents::GameToHome) { Application::targetFrameRate = 60; }  // also in low quality
    ON(GameEvents::EnterChallenge) { Application::targetFrameRate = 60; }
    ON(GameEvents::EraseStartGame) { Application::targetFrameRate = 60; }
    ON(GameEvents::EraseStartChallenge) { Application::targetFrameRate = 60; }
    ON(GameEvents::GameAskForQuit);
    ON(GameEvents::GameQuit);

    ON(GameEvents::CheckUserOffline, e);
    ON(GameEvents::ShowUserConflict);
    ON(UserDataProps::Level, e);

    // ---- time online, VGameLogicOnline.cpp ----
    struct OnLineTime {  // one stretch of play
        DateTime start;
        float m3Time = 0, otherTime = 0;  // seconds in levels and elsewhere
    };
    void StartOnlineTime();
    void CountOnlineTime();
    void OnPause(bool paused);
    void OnUserSendOnlineTime();
    void TrySendOnlineTime(const std::string& reason);
    void SaveOnlineTime();
    void LoadOnlineTime();
    List<OnLineTime> onLineTimes;  // not reported yet; the last one goes on
    float onlineTimeTimer = 0;     // seconds since the last report
    bool pause = false;

    // ---- versions, VGameLogicVersion.cpp ----
    ON(GameEvents::ReceiveServeVersionMap, e);
    ON(GameEvents::UserDataLoaded) {
        CheckVersion();
        OnUserSendOnlineTime();
    }
    void CheckVersion();
    Dict<int, int> VersionSupportDic;  // whoever logged in with this version needs at least that one

    ON(GameEvents::FinishDecorationSelect, e);
    ON(GameEvents::PassedOneMainLevel);
    ON(GameEvents::DebugVersionUpdate) { RequestVersionUpdate(); }
    static void take(const VJson::VersionUpdateContent& content);
    static bool IsUpdateNeeded();  // the one that waits: without it he cannot go on
    static Ref<VGameDialogBase> ShowWaitingUpdate();
    static Ref<VGameDialogBase> PopVersionUpdate(VPopCondition condition);
    static bool MaySuggestUpdate(VPopCondition condition);
    static Ref<VGameDialogBase> PopUpdateIntroduction();
    static inline std::optional<VJson::VersionUpdateContent> waitingVersionUpdate;

    // ---- commands of the server, VGameLogicCommands.cpp ----
    struct CommandData {
        std::string Id, Cmd;
    };
    ON(GameEvents::ServerDebugCommand, e);
    ON(GameEvents::UserLoadRemote, e) { _recordMergeResult = e.userChoice; }
    ON(GameEvents::ClearRoomCache) { HandleCommands(); }
    void HandleCommands();
    static void HandleCommandData(const CommandData& command);
    List<CommandData> _delayCommands;  // until it is settled which save counts
    std::string _commandedAccount;     // whom they are for
    VRecordMergeResult _recordMergeResult = VRecordMergeResult::None;
};
