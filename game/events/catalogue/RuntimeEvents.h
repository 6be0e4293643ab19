#pragma once
#include "game/events/VGameEvent.h"

namespace VJson {
class VersionUpdateRequest;
}

namespace VSettingEvents {
EVENT(CurrentLanguage) {
    std::string lang;
    CREATE(lang);
};
EVENT(HighQualityEnabled) {
    bool enabled{};
    CREATE(enabled);
};
EVENT(MusicEnabled) {
    bool enabled{};
    CREATE(enabled);
};
EVENT(NotificationEnabled) {
    bool enabled{};
    CREATE(enabled);
};
EVENT(SoundEnabled) {
    bool enabled{};
    CREATE(enabled);
};
}  // namespace VSettingEvents

namespace GameEvents {
EVENT(CheckUserOffline) {
    Callback<bool> callback;  // true: online
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(DebugVersionUpdate){};  // Nobody sends this: the testers' panel has no button yet that looks for a new version.
EVENT(GameAskForQuit){};      // the player is asked first
EVENT(GameQuit){};
EVENT(GameToHome) {
    bool showFade{}, showWaiting{};
    Callback<> onCovered, onFinished;
    MAKER Create(bool showFade = false, bool showWaiting = false, Callback<> onCovered = {},
                 Callback<> onFinished = {}) {
        return FILL(showFade, showWaiting, onCovered, onFinished);
    }
    UNHEARD(onCovered(); onFinished());
};
EVENT(GameVersionUpdate) {
    bool force{};
    Shared<VJson::VersionUpdateRequest> request;
    CREATE(force, request);
};
// A gift for those who come back.
EVENT(GetRegressReward) {
    List<Vector3> rewardPoints;
    CREATE(rewardPoints);
};
EVENT(GroupTableReloaded){};            // the player's test group changed: every row may differ
EVENT(LoadingFinish){};                 // start-up is over
EVENT(NormalDayNotRefreshWhenLogin){};  // still the same day
EVENT(NormalDayRefresh){};              // the game's day turned: for rules. What is shown hears ShowNewDay
EVENT(PassedOneMainLevel) {
    int levelId{};
    CREATE(levelId);
};
// Versions that the server still talks to.
EVENT(ReceiveServeVersionMap) {
    std::string versionMapString;
    CREATE(versionMapString);
};
EVENT(SaveOnlineTime) {
    DateTime time;
    float m3Time{}, otherTime{};
    std::string reason;
    CREATE(time, m3Time, otherTime, reason);
};
// Orders of the server to this one client.
EVENT(ServerDebugCommand) {
    List<std::string> commands;
    CREATE(commands);
};
}  // namespace GameEvents
