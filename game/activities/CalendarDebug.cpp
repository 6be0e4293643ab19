#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VCalenderEvent.h"
#include "game/debug/DebugCommands.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/story/EventStories.h"
#include "game/story/VStoryTriggerEventData.h"
#include "game/story/VStoryTriggerType.h"

static VCalenderData& testersCalendar() { return *VUserData::Current()->calenderData; }

// ---- what the server has planned, and why it does not run ----
static void logPeriod(const VCalenderEvent& period) {
    auto log = [](const std::string& line) { Log::Info("calender serverTable " + line); };
    const DateTime start = period.dateStart.Utc();
    const DateTime end = period.dateEnd.Utc();
    log(Format(
        "eventId:{0} type:{1} start:{2} end:{3}  triggered:{4} dateTime utc:{5} -> {6} dateTime local:{7} -> {8}",
        period.eventId, period.type, period.start(), period.end(), period.triggered, start, end,
        start.AddSeconds(Clock::zone), end.AddSeconds(Clock::zone)));

    auto event = VTableManager::GetEventByID(period.eventId);
    if (!event) return log(Format("eventId:{0} not found", period.eventId));
    const std::string tag = VActivityHelper::TagOf(event);
    log(Format("eventId:{0} type:{1}", event->Id, tag));

    const GameDate now = GameDate::Now();
    const double left = period.dateEnd - now;
    if (!period.Covers(now)) return log(Format("eventId:{0} TimeNotYet ", event->Id));
    if (tag == "tournament") return log("tour get rankInfo");  // the button 活动线日志:Tour tells more
    if (testersCalendar().IsEventRunning(tag)) return log(Format("eventId:{0} Same type:{1}", event->Id, tag));
    if (left < event->EventMinTime)
        log(Format("eventId:{0} Surplus time:{1} <  EventMinTime:{2}", event->Id, left, event->EventMinTime));
}

static void logCalendar() {
    Log::Info("calender run data:{0}", testersCalendar().ToString());
    for (auto& period : Ask<GameEvents::CalenderEventsQuery, List<Shared<VCalenderEvent>>>()) logPeriod(*period);
}

static const DebugCommands calendarCommands(254, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("活动线日志", &logCalendar, ItemGroup::None);
});
static const DebugCommands emptyCalendarCommands(280, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("重置活动线", [] { testersCalendar().DebugClean(); }, ItemGroup::None);
});

// ---- an event that begins now ----
static void forceEvent(int eventId, int days) {
    if (eventId < 1 || days < 1) return Log::Error("<Tools> ForciblyOpenCalendar: Invalid `EventId' Or `EventDay'!");
    if (!VTableManager::GetEventByID(eventId))
        return Log::Error("<Tools> ForciblyOpenCalendar: Cannot Find Entry For `EventId' = `{0}'!", eventId);
    const GameDate start = GameDate::Now();
    const GameDate end = std::min(start.AddDays(days), GameDate::Of(2037, 12, 31));  // 32-bit times end soon after
    VCalenderEvent period;
    period.InitTour(eventId, 0, ServerTime::Of(start), ServerTime::Of(end));
    const bool hasBegun = testersCalendar().RunEvent(period);
    if (hasBegun) testersCalendar().ShowInDebugDialog();
    Log::Info("<Tools> ForciblyOpenCalendar: Open `{0}' For `{1}' Days {2}!", eventId, days,
              hasBegun ? "Successfully" : "Failed");
}

static const DebugCommands forcedEventCommands(334, [](VCommonDebugDialog& dialog) {
    int &eventId = dialog.Keep(-1), &days = dialog.Keep(-1);
    const TypedNumber orZero{.empty = Unread::Fails, .otherwise = 0};
    dialog.AddInputField("强制开启活动", Typed(eventId, orZero), ItemGroup::Group6,
                         {.placeholder = "活动ID", .type = InputType::Integer});
    dialog.AddInputField("强制开启活动", Typed(days, orZero), ItemGroup::Group6,
                         {.placeholder = "活动天数", .type = InputType::Integer});
    dialog.AddButton("强制开启活动", [&] { forceEvent(eventId, days); }, ItemGroup::Group6);
});

// ---- the stories of events ----
static void logEventStories() {
    VUserData& player = *VUserData::Current();
    for (auto story : VTableManager::GetStory().entries)
        if (KindOf(story) == VStoryTriggerType::Event)
            Log::Info("story eventId:{0} id:{1} commonPass:{2} eventPass{3} timingId:{4}", EventIdOf(story), story->Id,
                      player.IsStoryPassed(story->Id), player.StoryTriggerEventData->IsStoryTriggerPass(story->Id),
                      static_cast<int>(TimingOf(story)));
}

static const DebugCommands eventStoryCommands(352, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("活动剧情数据", &logEventStories, ItemGroup::None);
});
