#include "game/activities/VCalenderData.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"

using Time = VTimeUtils;

static void addToPreference(const char* key, int amount) { Preferences.SetInt(key, Preferences.GetInt(key) + amount); }
static void showCalendar() { VUserData::Current()->calenderData->ShowInDebugDialog(); }

// Has the features look at the time anew.
static void announceNewTime() {
    Send<GameEvents::DebugNormalTimeUpdated>();
    showCalendar();
}

// Moves the server's or the device's clock.
static void moveClock(const char* offsetKey, int amount) {
    addToPreference(offsetKey, amount);
    announceNewTime();
}

static void moveStableClock(int seconds) {
    if (Preferences.GetInt(Time::Key_LocalTimeOffset) < 1) Time::ReadLocalTimeOffset();  // reset: else it would be 1970
    addToPreference(Time::Key_LocalTimeOffset, seconds);
    Time::ReadLocalTimeOffset();
    showCalendar();
}

static void clearOffsets(std::initializer_list<const char*> keys) {
    for (const char* key : keys) Preferences.SetInt(key, 0);
}

static const DebugCommands clockCommands(34, [](VCommonDebugDialog& dialog) {
    constexpr auto clocks = ItemGroup::Group3;
    auto addSeconds = [&](const std::string& name, void (*move)(int seconds)) {
        std::string& seconds = dialog.Keep(std::string());
        dialog.AddInputField(name, Typed(seconds), clocks);
        dialog.AddButton(name, [&seconds, move] { move(ParseInt(seconds)); }, clocks);
    };

    addSeconds("加n秒normal", [](int seconds) { moveClock(Time::KEY_NORMAL_TIME_OFFSET_SEC, seconds); });
    dialog.AddButton("加一天normal", [] { moveClock(Time::KEY_NORMAL_TIME_OFFSET_DAY, 1); }, clocks);
    dialog.AddButton("重置normal时间", [] {
        clearOffsets({Time::KEY_NORMAL_TIME_OFFSET_DAY, Time::KEY_NORMAL_TIME_OFFSET_SEC});
        announceNewTime();
    }, clocks);

    addSeconds("加n秒stable", &moveStableClock);
    dialog.AddButton("加一天stable", [] { moveStableClock(Time::One_Day_Second); }, clocks);
    // Takes effect at the next start.
    dialog.AddButton("重置stable时间", [] { clearOffsets({Time::Key_LocalTimeOffset}); }, clocks);

    addSeconds("加n秒local", [](int seconds) { moveClock(Time::KEY_LOCAL_TIME_OFFSET_SEC, seconds); });
    dialog.AddButton("加一天local", [] { moveClock(Time::KEY_LOCAL_TIME_OFFSET_DAY, 1); }, clocks);
    // Announces nothing: the features notice it when they next look at the time.
    dialog.AddButton("重置local时间",
                     [] { clearOffsets({Time::KEY_LOCAL_TIME_OFFSET_DAY, Time::KEY_LOCAL_TIME_OFFSET_SEC}); }, clocks);

    addSeconds("加n秒ns", [](int seconds) {
        moveStableClock(seconds);
        moveClock(Time::KEY_NORMAL_TIME_OFFSET_SEC, seconds);
    });
    dialog.AddButton("加一天ns", [] {
        moveStableClock(Time::One_Day_Second);
        moveClock(Time::KEY_NORMAL_TIME_OFFSET_DAY, 1);
    }, clocks);
    dialog.AddButton("重置ns时间", [] {
        clearOffsets({Time::KEY_NORMAL_TIME_OFFSET_DAY, Time::KEY_NORMAL_TIME_OFFSET_SEC, Time::Key_LocalTimeOffset});
        announceNewTime();
    }, clocks);
    dialog.AddButton("清除本地时间检查", &Time::ClearLocalTimeOffsetCache, ItemGroup::None);
});
