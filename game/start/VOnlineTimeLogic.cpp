#include "game/start/VOnlineTimeLogic.h"

#include "engine/core/Text.h"
#include "engine/scene/Application.h"
#include "game/level/VEraseManager.h"

LOGIC(VOnlineTimeLogic, 20);

static constexpr const char* KEY_ONLINE_TIME = "UseronlineTimeStr";
static constexpr float secondsBetweenReports = 600;

void VOnlineTimeLogic::registerEvents() {
    Listen(Application::paused, [this](bool paused) { OnPause(paused); });
    Listen(Application::quitting, [this] { SaveOnlineTime(); });
    LoadOnlineTime();
    StartOnlineTime();
}

void VOnlineTimeLogic::Frame() {
    if (!pause) CountOnlineTime();
}

void VOnlineTimeLogic::StartOnlineTime() { onLineTimes.push_back({LocalDate::Of(StableTime::Now())}); }

void VOnlineTimeLogic::CountOnlineTime() {
    OnLineTime& now = onLineTimes.back();
    (VMatch3::VEraseManager::IsInM3() ? now.m3Time : now.otherTime) += Clock::delta;
    onlineTimeTimer += Clock::delta;
    if (now.start.Date() != LocalDate::Of(StableTime::Now()).Date()) {
        TrySendOnlineTime("zero_oclock");
        StartOnlineTime();
    }
    if (onlineTimeTimer > secondsBetweenReports) TrySendOnlineTime("online");
}

void VOnlineTimeLogic::OnUserSendOnlineTime() {
    TrySendOnlineTime("login");
    StartOnlineTime();
}

void VOnlineTimeLogic::OnPause(bool paused) {
    pause = paused;
    if (paused)
        TrySendOnlineTime("logout");
    else
        OnUserSendOnlineTime();
}

void VOnlineTimeLogic::TrySendOnlineTime(const std::string& reason) {
    onlineTimeTimer = 0;
    if (!Application::hasNetwork) return SaveOnlineTime();
    const LocalDate current = onLineTimes.back().start;  // that stretch goes on, with its time counted anew
    for (auto& time : std::exchange(onLineTimes, {{current}})) {
        float m3Time = std::trunc(time.m3Time), otherTime = std::trunc(time.otherTime);
        if (m3Time + otherTime >= 1)
            Send(GameEvents::SaveOnlineTime::Create(time.start.AsWritten(), m3Time, otherTime, reason));
    }
    Preferences.SetString(KEY_ONLINE_TIME, "");
}

// "start,seconds in levels,seconds elsewhere;" and so on.
void VOnlineTimeLogic::SaveOnlineTime() {
    std::string text;
    for (auto& time : onLineTimes)
        text += Format("{0},{1},{2};", time.start.Milliseconds(), time.m3Time, time.otherTime);
    Preferences.SetString(KEY_ONLINE_TIME, text);
}

void VOnlineTimeLogic::LoadOnlineTime() {
    for (auto& piece : Split(Preferences.GetString(KEY_ONLINE_TIME), ';')) {
        auto parts = Split(piece, ',');
        int64_t start = 0;
        OnLineTime time;
        if (parts.size() == 3 && TryParse(parts[0], start) && TryParse(parts[1], time.m3Time) &&
            TryParse(parts[2], time.otherTime)) {
            time.start = LocalDate(DateTime::FromMilliseconds(start));
            onLineTimes.push_back(time);
        }
    }
}
