// The periods of the calendar that have begun. They are saved, so they go on and end without the server too.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/VTimeUtils.h"

class VCalenderEvent;

class VCalenderData : public SaveRecord<VCalenderData, OfPlayer> {
public:
    static constexpr int BeginnerEventType = 1000, PalaceBeginnerEventType = 2000;  // timelines

    struct Event {
        void Init(int id, int timeline, GameDate start, GameDate end, StableTime stableEnd);  // cut to whole hours
        void SetSilent(bool state) { silent = state; }
        int startTime() const { return VTimeUtils::TimeToDateInt(dateStartTime); }  // a day, as 20240309
        int endTime() const { return VTimeUtils::TimeToDateInt(dateEndTime); }
        int startHour() const { return dateStartTime.Hour(); }
        int endHour() const { return dateEndTime.Hour(); }
        void ToJson(JsonWriter& to) const;
        void FromJson(const Json& from);

        int eventId = 0;
        int type = 0;                         // its timeline; 0: none
        GameDate dateStartTime, dateEndTime;  // whole hours: so they are saved
        StableTime stableEndTime;             // on the local stable clock, which ends it before the login
        bool silent = false;                  // it keeps others from starting, but does not show
        std::string period;                   // the server's name for it

    private:
        void MendWronglyAnnouncedEnd();
    };
    using Events = List<Shared<Event>>;

    explicit VCalenderData(Ref<VUserData> userData = nullptr);
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);
    std::string ToString() const;
    void ShowInDebugDialog() const;

    const Events& runningEvents() const { return _runningCalenderEvents; }
    Shared<Event> GetRunningEvent(int eventId) const;
    bool IsEventRunning(int eventId, bool includeSilent) const;
    bool IsEventRunning(const std::string& tag) const;  // also a silent one
    bool IsTimelineRunning(int type) const;

    // False when that row runs already.
    bool RunEvent(const VCalenderEvent& definition);
    bool RunBeginnerEvent(int eventId, int duration);  // until a midnight: the end is saved as a day
    bool RunPalaceBeginnerEvent(int eventId, GameDate end, StableTime stableEnd);

    Events EndExpiredEvents();      // those that it ended, the last begun first
    void RemoveUnSupportedEvent();  // those whose row is no longer in the table

    // A running period that was silenced stays so: the end of a silence is for later ones.
    bool IsEventSilent(const VCalenderEvent& definition) const;
    void AddSilentEvent(int eventId);
    void RemoveSilentEvent(int eventId);
    void BeginSilentType(int type, ServerTime endTime);
    void EndSilentType(int type);

    void DebugClean();
    bool DebugEndEvent(int eventId);

    // ---- nobody calls these yet ----
    Events RemoveEventOfType(const std::string& tag);
    bool oldEventChecked() const { return _oldEventChecked; }
    void CheckOldEvent();

private:
    Shared<Event> Begin(int eventId, int type, GameDate start, GameDate end, StableTime stableEnd);
    // Marks nothing as changed: only an end is worth a save of its own.
    Events TakeOut(const Function<bool(const Event&)>& goes);

    NOT_SAVED(Events, _runningCalenderEvents);  // saved in a form of their own
    SAVED(List<int>, _silentEvents);
    SAVED(Dict<int, ServerTime>, _silentTypes);  // until when, by timeline
    SAVED(bool, _oldEventChecked) = true;
};
