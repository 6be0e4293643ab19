#include "game/notifications/NotificationPass.h"

#include "engine/core/Text.h"
#include "game/platform/VPlatformUtils.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"

NotificationPass::NotificationPass() : _now(LocalDate::Now()) {}

void NotificationPass::ScheduleNotifications() {
    ScheduleNotificationsForLostLevel();
    ScheduleNotificationsForBeginnerEvent();
    ScheduleLottery();
    ScheduleFestivalAndEvent();
    ScheduleEnergyFull();
    ScheduleNoons();
    ScheduleEvenings();
    ScheduleForWhoStaysAway();
    ScheduleNotificationsForPalace();
    Preferences.Save();  // an app in the background may be ended without a word
    if (_notifications.empty()) return;

    DumpNotificationInfo();
    int index = 0;
    for (auto& notification : _notifications) notification.id = notification.seqId = index++;
    VPlatformUtils::Instance().ScheduleNotifications(_notifications);
}

// ---- which times will do ----

LocalDate NotificationPass::GetNewDateTime(LocalDate day, int hour, int minute) {
    return day.Date().AddSeconds(hour * VTimeUtils::One_Hour_Second + minute * 60);
}

bool NotificationPass::IsNonNightTime(LocalDate time) {
    return time > GetNewDateTime(time, 8, 0) && time < GetNewDateTime(time, 22, 0);
}

LocalDate NotificationPass::ConvertToNonNightTime(LocalDate time) {
    if (IsNonNightTime(time)) return time;
    return Noon(time.Hour() > 11 ? time.AddDays(1) : time);
}

bool NotificationPass::IsIntervalSafe(LocalDate time) const {
    return std::ranges::all_of(_scheduledDateTimes, [time](LocalDate other) { return std::abs(time - other) > 600; });
}

const char* NotificationPass::ObjectionTo(LocalDate time) const {
    if (time <= _now) return "less than now";
    if (!IsIntervalSafe(time)) return "interval less than 10min";
    if (time - _now <= 1800) return "offline time less than 30min";
    if (!IsNonNightTime(time)) return "not between 8:00 - 22:00";
    return nullptr;
}

bool NotificationPass::IsDateTimeApproriate(LocalDate time, const std::string& what) const {
    const char* objection = ObjectionTo(time);
    if (objection) Log::Info("notification {0} ignored: {1}", what, objection);
    return !objection;
}

bool NotificationPass::Accept(int id, LocalDate time, int textId, const std::string& what) {
    if (!IsDateTimeApproriate(time, what)) return false;
    Add(id, time, textId);
    return true;
}

// ---- what they say ----

bool NotificationPass::HasText(int textId, const char* complaint) {
    if (!HasText(textId)) Log::Warning(complaint, textId);
    return HasText(textId);
}

static std::string titleOf(const VTableNotification::Entry& row) {
    constexpr int ANDROID_VERSION_TO_SUPPORT_CUSTOM_TITLE = 7;
    const auto version = GameUtils::MajorSystemVersion();
    const bool mayHaveItsOwn = version && *version >= ANDROID_VERSION_TO_SUPPORT_CUSTOM_TITLE;
    return GameUtils::Localization(mayHaveItsOwn ? row.TitleAndroid : "TID_NOTIFICATION_TITLE_ANDROID");
}

static std::string bodyOf(const VTableNotification::Entry& row) {
    constexpr int ANDROID_VERSION_TO_SUPPORT_EMOJ = 6;
    std::u32string body = Characters(GameUtils::Localization(row.DescAndroid));
    const auto version = GameUtils::MajorSystemVersion();
    if (version && *version < ANDROID_VERSION_TO_SUPPORT_EMOJ)
        std::erase_if(body, [](char32_t character) { return character > 0xFFFF; });
    return Utf8(body);
}

void NotificationPass::Add(int id, LocalDate time, int textId) {
    const auto row = VTableManager::GetNotificationByID(textId);
    const PhoneTime endTime = PhoneTime::Of(time);
    _notifications.push_back({.id = id,
                              .seconds = endTime - PhoneTime::Of(_now),
                              .title = titleOf(*row),
                              .text = bodyOf(*row),
                              .seqId = id,
                              .endTime = endTime.Stamp(),
                              .extra = "{id : " + std::to_string(id) + "}"});
    _scheduledDateTimes.push_back(time);
}

void NotificationPass::DumpNotificationInfo() const {
    Log::Info("===- Scheduled Notifications -===\n");
    for (auto& one : _notifications)
        Log::Info(
            "\tNotification ({0})\n\t\tSchedule Time: ({1})\n\t\tEnd Time: ({2})\n\t\tSeconds: ({3})\n"
            "\t\tTitle: ({4})\n\t\tContent: ({5})\n\t\tExtra Data: ({6})\n\n",
            NameOf(static_cast<NotificationType>(one.seqId / IDS_OF_A_KIND)),
            LocalDate::Of(PhoneTime(one.endTime)).Text(), one.endTime, one.seconds, one.title, one.text, one.extra);
    Log::Info("===- The End -===\n");
}
