// Runs the server's calendar: once a second it ends the periods that are over and begins those that are due.
// Tournaments and the club's treasure are only listed there; their real times are asked of the server.
#pragma once
#include "game/activities/VCalenderEvent.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

namespace VJson {
struct RankInfo;
struct VBrandActivityListInfo;
}  // namespace VJson

class VCalenderLogic : public VLogicBase {
public:
    using VCalenderEvent = ::VCalenderEvent;
    using Definitions = List<Shared<VCalenderEvent>>;

    static bool Initialized() { return _initialized; }  // the calendar has come, and the player is logged in
    const Definitions& Events() const { return _events; }
    List<int> GetCommingEventIds() const;  // within a week
    bool IsComming(int eventId) const;
    Shared<VCalenderEvent> TryGetRunningEvent(int eventId) const;
    static bool isEventLineEnable();

    void ScheduleCheckEvents();  // what it does once a second

    static List<std::string> GetServerRequestTypeList();
    void CheckRequestRank();
    void RequestServerTournament(const std::string& tournamentType);

private:
    using EventRow = Row<VTableEvent::Entry>;
    struct RequestBatch {
        bool opened = false;  // the first reply that fits begins the period
    };

    void registerEvents() override;
    ON(GameEvents::DyncTableGot, e);
    ON(GameEvents::LoginFinished);
    ON(GameEvents::AnotherPlayer);
    ON(GameEvents::GameToHome);
    ON(GameEvents::CalenderSilentEvent, e);
    ON(GameEvents::CalenderSilentType, e);
    ON(GameEvents::CalenderEventsQuery, e) { e.callback(_events); }

    void Initialize();
    Routine AskUntilItComes();
    void CheckUnknownEvent();
    bool CheckEvents();  // whether a period has ended or begun
    static bool TakesItsTurn(VCalenderEvent& definition, GameDate now);
    static bool BeginPeriod(const VCalenderEvent& definition);
    static void TellOfChange();

    void SyncEliteTournament();
    void RequestSchedule(EventRow row, Shared<RequestBatch> batch);
    void OnRankInfo(EventRow row, const VJson::RankInfo& rank, RequestBatch& batch);
    void TakeOverTimes(int eventId, bool isOpen, ServerTime start, ServerTime end);
    static void OnBrandActivities(EventRow row, const VJson::VBrandActivityListInfo& list, RequestBatch& batch);
    static void BeginScheduled(EventRow row, ServerTime start, ServerTime end, std::string label, RequestBatch& batch);

    static inline bool _initialized = false;
    Definitions _events;
    bool _hasCome = false;  // also when nothing stands in it
    RoutineHandle _asking;
    GameDate _lastTournamentRequest;
};
