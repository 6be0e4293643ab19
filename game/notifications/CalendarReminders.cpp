// The notifications of beginner events, the lottery, festivals and the calendar's events.
#include "engine/core/Text.h"
#include "game/activities/VCalenderEvent.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/events/Ask.h"
#include "game/festival/FestivalHouse.h"
#include "game/festival/FestivalTimes.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/notifications/NotificationPass.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VRandom.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/HouseQueries.h"

static constexpr int lotteryNotificationId = 53, lotteryEndNotificationId = 54;
static constexpr int NO_NOTICES_ONCE_BEGUN = 2;  // a NotificationNoticeCondition

static LocalDate serverNow() { return LocalDate::Of(ServerTime::Now()); }

static bool hasReached(int level) { return VUserData::Current()->GetLevel() >= level; }

// Of "7;8", those that have a text. An empty cell asks for none.
static List<int> GetNotificationIds(const std::string& config, const char* from) {
    List<int> ids;
    if (GameUtils::IsConfigStringNull(config)) return ids;
    for (auto& part : Split(config, ';')) {
        int id = 0;
        TryParse(part, id);
        if (id < 0)
            Log::Error("{0} notification id config error", from);
        else if (VTableManager::GetNotificationByID(id))
            ids.push_back(id);
        else
            Log::Error("{0} notification id {1} config error", from, id);
    }
    if (ids.empty()) Log::Error("{0} notification ids config error", from);
    return ids;
}

// ---- beginner events ----

// Each noon from tomorrow on. Today's reminder comes at noon to who leaves before dawn, and in the evening to who
// leaves in the morning.
static List<LocalDate> beginnerDates(LocalDate now, LocalDate end) {
    auto today = [now](int hour, int minute) { return NotificationPass::GetNewDateTime(now, hour, minute); };
    const LocalDate dawn = today(5, 0), noon = today(12, 20), evening = today(20, 20);
    List<LocalDate> dates;
    if (now < dawn && noon < end) dates.push_back(noon);
    if (now > dawn && now < noon && evening < end) dates.push_back(evening);
    for (LocalDate date = noon.AddDays(1); date < end; date = date.AddDays(1)) dates.push_back(date);
    return dates;
}

void NotificationPass::ScheduleNotificationsForBeginnerEvent() {
    constexpr int datesForAnEvent = 2;  // over all passes, whether they are accepted or not
    if (VBeginnerEventHelper::BeginnerEventsFinished()) return;
    const auto event = VBeginnerEventHelper::CurrentRunningEvent();
    if (!event) return Log::Info("ScheduleNotificationsForBeginnerEvent CurrentRunningEvent is null");
    const List<int> texts = GetNotificationIds(event->NotificationNoticeId, "beginner_event");
    if (texts.empty()) return;

    const LocalDate now = LocalDate::Of(StableTime::Now());
    const bool isFirst = event->Id == First(VTableManager::GetBeginnerEvent().entries)->Id;
    // The first event reminds for two days, however long it runs.
    const LocalDate end = isFirst ? now.AddDays(2) : LocalDate::Of(VBeginnerEventHelper::GetCurrentEventEndTime());
    const std::string key = Format("beginner_event_notification_{0}", event->Id);
    int made = 0;
    for (LocalDate date : beginnerDates(now, end)) {
        const int handled = Preferences.GetInt(key);
        if (handled >= datesForAnEvent) return;
        Preferences.SetInt(key, handled + 1);
        const int id = FirstId(NotificationType::beginnerEvent) + made + 1;
        if (Accept(id, date, texts[made % texts.Count()], "beginner event")) ++made;
    }
}

// ---- the lottery ----

void NotificationPass::ScheduleLottery() {
    const auto lottery = VLotteryHelper::GetLotteryEvent();
    if (!lottery) return;
    const auto row = VTableManager::GetEventByID(lottery->eventId);
    if (!row || !hasReached(row->Level)) return;
    ScheduleLotteryEvent(*lottery);
    ScheduleLotteryEndEvent(*lottery);
}

void NotificationPass::ScheduleLotteryEvent(const VCalenderEvent& lottery) {
    const LocalDate end = LocalDate::Of(lottery.dateEnd);
    if (serverNow() > end || !HasText(lotteryNotificationId)) return;
    int serial = FirstId(NotificationType::lotteryEvent);
    const bool hasTodays = VLotteryHelper::LotteryData().HasCommitedLotteryToday();
    for (LocalDate day = LocalDate::Of(lottery.dateStart); day < end; day = day.AddDays(1))
        if (!(hasTodays && day.Date() == serverNow().Date()) &&
            Accept(serial + 1, Noon(day), lotteryNotificationId, "Lottery"))
            ++serial;
}

// Spread over an hour, so that not all players come at once.
void NotificationPass::ScheduleLotteryEndEvent(const VCalenderEvent& lottery) {
    constexpr int hour = VTimeUtils::One_Hour_Second, serial = 100;  // beyond those of the lottery's days
    const LocalDate draw =
        LocalDate::Of(lottery.dateEnd.AddSeconds(VGameRuntime::GameConfig()->LotteryKoiDrawTime * hour));
    if (serverNow() >= draw || !HasText(lotteryEndNotificationId)) return;
    const LocalDate time = GetNewDateTime(draw, 20, 0).AddSeconds(VRandom::NextRandom(hour));
    Accept(FirstId(NotificationType::lotteryEvent) + serial, time, lotteryEndNotificationId, "LotteryEnd");
}

// ---- festivals and events ----

// When the beginner events will leave the player free for others; none while that cannot be told.
static std::optional<LocalDate> freeForEventsFrom() {
    if (VBeginnerEventHelper::BeginnerEventsFinished()) return serverNow();
    const auto running = VBeginnerEventHelper::CurrentRunningEvent();
    if (!running) Log::Info("ScheduleNotificationsForEvent CurrentRunningEvent is null");
    if (!running || running->Id != Where(VTableManager::GetBeginnerEvent().entries).back()->Id) return std::nullopt;
    return LocalDate::Of(VBeginnerEventHelper::GetCurrentEventEndTime() + VGameRuntime::GameConfig()->BeginnerEventCd);
}

void NotificationPass::ScheduleFestivalAndEvent() {
    int serial = FirstId(NotificationType::festival);
    for (auto festival : HouseQueries::GetFestivals()) GatherFestival(*festival, serial);

    if (const auto freeFrom = freeForEventsFrom()) {
        EventSerials serials{FirstId(NotificationType::normalEventStart), FirstId(NotificationType::normalEventEnd),
                             FirstId(NotificationType::normalEventNotice)};
        for (auto& event : Ask<GameEvents::CalenderEventsQuery, List<Shared<VCalenderEvent>>>())
            GatherEvent(*event, *freeFrom, serials);
    }

    for (auto* candidates : {&_candidates.starts, &_candidates.ends, &_candidates.notices})
        for (auto& [id, time, textId] : *candidates) Accept(id, time, textId, "festival and event");
}

void NotificationPass::GatherIfAhead(List<Candidate>& candidates, int& serial, LocalDate time, int textId) const {
    if (time > _now) candidates.push_back({++serial, time, textId});
}

// One for each day but the first and the last.
void NotificationPass::ScheduleNotice(const List<int>& textIds, int& serial, LocalDate start, LocalDate end,
                                      LocalDate (*timeOfDay)(LocalDate)) {
    if (textIds.empty()) return;
    int turn = 0;
    for (LocalDate day = start.AddDays(1); day < end.AddDays(-1); day = day.AddDays(1))
        GatherIfAhead(_candidates.notices, serial, timeOfDay(day), textIds[turn++ % textIds.Count()]);
}

void NotificationPass::GatherFestival(const VTableFestival::Entry& festival, int& serial) {
    if (!hasReached(festival.Level)) return;
    const LocalDate start = LocalDate::Of(FestivalTimes::GetFestivalStartTime(festival.PlatformId));
    const LocalDate end = LocalDate::Of(FestivalTimes::GetFestivalEndTime(festival.PlatformId));
    if (serverNow() > end) return;

    const bool hasBegun = serverNow() >= start;
    if (!hasBegun) {
        if (!HasText(festival.NotificationStartId)) return;
        _candidates.starts.push_back({++serial, ConvertToNonNightTime(start), festival.NotificationStartId});
    }
    if (FestivalHouse::IsFestivalAllRoomsDecorated(festival.Id)) return;  // all else would remind him of its house
    if (const LocalDate lastDay = end.AddDays(-1); start < lastDay) {
        if (!HasText(festival.NotificationEndId)) return;
        GatherIfAhead(_candidates.ends, serial, Evening(lastDay), festival.NotificationEndId);
    }
    if (hasBegun && festival.NotificationNoticeCondition == NO_NOTICES_ONCE_BEGUN) return;
    ScheduleNotice(GetNotificationIds(festival.NotificationNoticeId, "festival"), serial, start, end, Evening);
}

// A house of a past festival that has opened again, and has nothing left to furnish.
static bool isFurnishedReturn(const VTableEvent::Entry& event) {
    return event.EventParam[0] == VHouseReturnHelper::ActivityTag &&
           VHouseReturnHelper::CheckFestivalRoomAllDecorated(VHouseReturnHelper::GetCurFestivalId());
}

void NotificationPass::GatherEvent(const VCalenderEvent& event, LocalDate freeFrom, EventSerials& serials) {
    const LocalDate start = LocalDate::Of(event.dateStart), end = LocalDate::Of(event.dateEnd);
    const auto row = VTableManager::GetEventByID(event.eventId);
    if (!row || serverNow() >= end || !hasReached(row->Level)) return;
    const bool isBeginner = !VBeginnerEventHelper::BeginnerEventsFinished() || !VNewBeginnerEventHelper::IsFinished();
    const bool isForBeginnersToo = row->BeginnerCoexist == 1;
    if (isBeginner && !isForBeginnersToo && end - freeFrom < row->EventMinTime) return;

    const bool hasBegun = serverNow() >= start, beginsWithoutHim = freeFrom >= start;
    if (!hasBegun && !beginsWithoutHim) {
        if (!HasText(row->NotificationStartId)) return;
        GatherIfAhead(_candidates.starts, serials.start, Noon(start), row->NotificationStartId);
    }
    if (hasBegun && isFurnishedReturn(*row)) return;
    if (const LocalDate lastDay = end.AddDays(-1); start < lastDay) {
        if (!HasText(row->NotificationEndId)) return;
        GatherIfAhead(_candidates.ends, serials.end, Noon(lastDay), row->NotificationEndId);
    }
    const bool isUnderWay = hasBegun || (!isForBeginnersToo && beginsWithoutHim);
    if (isUnderWay && row->NotificationNoticeCondition == NO_NOTICES_ONCE_BEGUN) return;
    ScheduleNotice(GetNotificationIds(row->NotificationNoticeId, "event"), serials.notice, start, end, Noon);
}
