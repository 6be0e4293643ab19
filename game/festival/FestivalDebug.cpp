#include "game/debug/DebugCommands.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"

using Festivals = VFestivalHelper;
using Time = VTimeUtils;

static void note(const std::string& line) { Log::Info("localTimeOffset " + line); }

static void logClocks() {
    const int server = Time::StableServerTime();
    note(Format("GetSystemUpTime:{0}", Time::GetSystemUpTime()));
    note(Format("GetLocalStableTime:{0}", Time::TimeStampToLocalTime(Time::GetLocalStableTime())));
    note(Format("local StableServerTime:{0}", Time::TimeStampToLocalTime(server)));
    note(Format("utc StableServerTime:{0}", Time::TimeStampToUtcDateTime(server)));
    note("CurrentRunningFestival:" + Festivals::CurrentRunningFestival());
    note(Format("utc NormalRefreshTime{0}", Time::GetNormalRefreshTime()));
    note(Format("local NormalRefreshTime{0}", Time::GetNormalRefreshTime().AddSeconds(Clock::zone)));
    note(Format("LocalStableDateTime{0}", Time::GetLocalStableDateTime()));
    for (int room : Festivals::DeprecatedFestivalRoomIds()) note(Format("DeprecatedFestivalRoomId:{0}", room));
}

static void logDates(const std::string& id, const char* name, bool refreshScale) {
    const DateTime start = Festivals::GetFestivalStartTime(id, refreshScale);
    const DateTime end = Festivals::GetFestivalEndTime(id, refreshScale);
    note(Format("{0} utc startDate :{1} endDate:{2} local startDate :{3} endDate:{4}", name, start, end,
                start.AddSeconds(Clock::zone), end.AddSeconds(Clock::zone)));
}

static void logFestival(const std::string& id) {
    note(Format("IsFestivalExpired:{0}", Festivals::IsFestivalExpired(id)));
    note(Format("Expired key:{0}", Preferences.GetInt(id + "_passed")));
    if (!HouseQueries::GetFestivalByFestivalId(id)) return;
    logDates(id, "festivalCfg", false);
    logDates(id, "festivalCfg ConvertRefreshKind", true);
}

static const DebugCommands festivalDateCommands(84, [](VCommonDebugDialog& dialog) {
    std::string& festivalId = dialog.Keep(std::string());
    dialog.AddInputField("localTimeOffset", Typed(festivalId), ItemGroup::None);
    dialog.AddButton(
        "localTimeOffset",
        [&festivalId] {
            logClocks();
            if (!festivalId.empty()) logFestival(festivalId);
        },
        ItemGroup::None);
});

// A day further every two seconds, until one runs.
static Routine FindNextFestival() {
    constexpr int most = 100;
    for (int days = 1; Festivals::CurrentRunningFestival().empty(); ++days) {
        const int ahead = Preferences.GetInt(Time::KEY_NORMAL_TIME_OFFSET_DAY);
        Preferences.SetInt(Time::KEY_NORMAL_TIME_OFFSET_DAY, ahead + 1);
        Send<GameEvents::DebugNormalTimeUpdated>();
        co_await Seconds(2);
        if (days <= most) continue;
        Log::Error("最近100天内木有节日");
        co_return;
    }
}

static const DebugCommands nextFestivalCommands(33, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("开始节日", [&dialog] { dialog.StartRoutine(FindNextFestival()); }, ItemGroup::Group6);
});

static void forgetFestivalStory() {
    VUserData::Current()->TestClearFestivalStory();
    Preferences.SetInt(Festivals::GetStoryTriggerKey(Festivals::CurrentRunningFestival()), 0);
}

static const DebugCommands festivalStoryCommands(88, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除节日剧情记录", &forgetFestivalStory, ItemGroup::None);
});
