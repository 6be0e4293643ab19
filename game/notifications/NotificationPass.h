// Makes the notifications of the coming days, each time the game is left. None comes at night, in the first half hour,
// or within ten minutes of another: the schedule that runs first keeps its time. All times are the device's local ones.
#pragma once
#include "game/platform/VNotification.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableNotification.h"

class VCalenderEvent;

// Until all are renumbered for the phone, a notification's id is its kind times IDS_OF_A_KIND, plus a serial.
NAMED_ENUM(NotificationType, beginnerEvent, lotteryEvent, festival, normalEventStart, normalEventEnd, normalEventNotice,
           energyFull, notificationOn1220, notificationOn2020, awakeInactiveUsers, weekendStart, weekendStepFull,
           countDownGetFurniture, lostLevel, palace)

class NotificationPass {
public:
    static constexpr const char* KEY_AWAKE_INDEX = "vnl.awake.index";

    NotificationPass();
    void ScheduleNotifications();  // once for a pass

    // Adds it, or logs "notification <what> ignored: <why>". `textId` is a row of the table notification.
    bool Accept(int id, LocalDate time, int textId, const std::string& what);

    static bool IsNonNightTime(LocalDate time);
    static LocalDate ConvertToNonNightTime(LocalDate time);  // the next noon for a time at night
    static LocalDate GetNewDateTime(LocalDate day, int hour, int minute);

private:
    // ---- NotificationPass.cpp ----
    static constexpr int IDS_OF_A_KIND = 1000;
    static int FirstId(NotificationType kind) { return static_cast<int>(kind) * IDS_OF_A_KIND; }
    static LocalDate Noon(LocalDate day) { return GetNewDateTime(day, 12, 20); }
    static LocalDate Evening(LocalDate day) { return GetNewDateTime(day, 20, 20); }
    static bool HasText(int textId) { return bool(VTableManager::GetNotificationByID(textId)); }
    static bool HasText(int textId, const char* complaint);  // logs the complaint, with the id as its {0}
    bool IsDateTimeApproriate(LocalDate time, const std::string& what) const;
    const char* ObjectionTo(LocalDate time) const;
    bool IsIntervalSafe(LocalDate time) const;
    void Add(int id, LocalDate time, int textId);
    void DumpNotificationInfo() const;

    // ---- PlayerReminders.cpp ----
    void ScheduleNotificationsForLostLevel();
    void ScheduleEnergyFull();
    void ScheduleNoons();
    void ScheduleEvenings();
    void ScheduleForWhoStaysAway();
    std::optional<int> NoonText(int secondsAhead) const;
    std::optional<int> EveningText(int day, int secondsAhead) const;

    // ---- CalendarReminders.cpp ----
    struct Candidate {
        int id;
        LocalDate time;
        int textId;
    };
    struct Candidates {  // they are accepted in this order
        List<Candidate> starts, ends, notices;
    };
    struct EventSerials {
        int start, end, notice;
    };
    void ScheduleNotificationsForBeginnerEvent();
    void ScheduleLotteryEvent(const VCalenderEvent& lottery);
    void ScheduleLotteryEndEvent(const VCalenderEvent& lottery);
    void ScheduleLottery();
    void ScheduleFestivalAndEvent();
    void GatherFestival(const VTableFestival::Entry& festival, int& serial);
    void GatherEvent(const VCalenderEvent& event, LocalDate freeFrom, EventSerials& serials);
    void GatherIfAhead(List<Candidate>& candidates, int& serial, LocalDate time, int textId) const;
    void ScheduleNotice(const List<int>& textIds, int& serial, LocalDate start, LocalDate end,
                        LocalDate (*timeOfDay)(LocalDate));

    // ---- PalaceReminders.cpp ----
    struct PalaceRun;
    void ScheduleNotificationsForPalace();
    void SchedulePalaceChapterStarts(int palaceId);
    void SetPalaceNotification(PalaceRun& palace, LocalDate after, int days, int everyDays);
    void SchedulePalaceEnd(const PalaceRun& palace, LocalDate after);
    void AcceptForPalace(LocalDate time, int textId);

    LocalDate _now;
    List<VNotification::sNotification> _notifications;
    List<LocalDate> _scheduledDateTimes;
    Dict<int, int> _noonTexts;  // by day, so that its evening does not say the same
    Candidates _candidates;
};
