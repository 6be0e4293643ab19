#include "game/activities/VCalenderLogic.h"

#include "engine/data/Json.h"
#include "game/account/VPrivilegeManager.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/brand/BrandMessages.h"
#include "game/network/VGameNetwork.h"
#include "game/palace/PalaceRules.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBrandTournament.h"
#include "game/tournament/RankMessages.h"
#include "game/tournament/VEliteTournamentHelper.h"

LOGIC(VCalenderLogic, 560);

namespace {
constexpr int COMING_WITHIN = 7 * VTimeUtils::One_Day_Second;
constexpr int BETWEEN_SCHEDULE_REQUESTS = 2 * VTimeUtils::One_Hour_Second;

VCalenderData& savedCalendar() { return *VUserData::Current()->calenderData; }

bool isEliteTournament(const std::string& tag) { return tag == VGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT; }

// The second parameter as one number. A tournament with divisions names several there.
int numberOf(VActivityHelper::EventRow row) { return GameUtils::TryToConvertStringToInt(row->GetEventParamByIndex(1)); }

int tournamentIdOf(VActivityHelper::EventRow row) {
    if (isEliteTournament(VActivityHelper::TagOf(row))) {
        auto elite = VTableManager::GetAllPassTournamentByID(numberOf(row));
        return elite ? elite->TournamentId : -1;
    }
    auto answer = std::make_shared<int>(-1);
    Send(GameEvents::TournamentGetDivisionTourId::Create(row, loose([answer](int id) { *answer = id; })));
    return *answer;
}

std::string rankIdOf(VActivityHelper::EventRow row) {
    if (VActivityHelper::TagOf(row) == VGameTableTools::EVENT_TYPE_BRAND_TOURNAMENT) {
        auto ofClubs = VTableManager::GetBrandTournamentByID(numberOf(row));
        return ofClubs ? ofClubs->RankId : "";
    }
    auto tournament = VTableManager::GetTournamentByID(tournamentIdOf(row));
    return tournament ? tournament->RankId : "";
}

// None for a line that cannot be used: the others still hold.
Shared<VCalenderEvent> definitionOf(const Json& line) {
    auto definition = Shared<VCalenderEvent>::Make();
    try {
        if (definition->LoadFromJSON(line)) return definition;
    } catch (const std::exception& error) {
        Log::Warning("[Calender] {0} is left out: {1}", PrintJson(line), error.what());
    }
    return nullptr;
}
}  // namespace

void VCalenderLogic::registerEvents() {
    Repeat(1, [this] { ScheduleCheckEvents(); });
    savedCalendar().ShowInDebugDialog();
}

bool VCalenderLogic::isEventLineEnable() {
    return VGameRuntime::Feature()->IsEventLine == 1 ||
           VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass);
}

void VCalenderLogic::On(GameEvents::DyncTableGot& e) {
    _events.clear();
    const Json& lines = ChildOf(*e.tables, "calendar_client");
    if (!lines.is_array()) return Log::Warning("no calender table in dync table!");
    _hasCome = true;
    if (!isEventLineEnable()) return;
    for (const Json& line : lines)
        if (auto definition = definitionOf(line)) _events.push_back(definition);
    Initialize();
}

void VCalenderLogic::On(GameEvents::CalenderSilentEvent& e) {
    if (e.isHide)
        savedCalendar().AddSilentEvent(e.eventId);
    else
        savedCalendar().RemoveSilentEvent(e.eventId);
}

void VCalenderLogic::On(GameEvents::CalenderSilentType& e) {
    if (e.endTime < 1)
        savedCalendar().EndSilentType(e.type);
    else
        savedCalendar().BeginSilentType(e.type, ServerTime(e.endTime));
}

void VCalenderLogic::Initialize() {
    if (_events.empty() || !VGameRuntime::HasLoggedIn() || _initialized) return;
    _initialized = true;
    CheckUnknownEvent();
    CheckEvents();
    CheckRequestRank();
    savedCalendar().RemoveUnSupportedEvent();
    Send<GameEvents::CalenderInitialized>();
    savedCalendar().ShowInDebugDialog();
    Log::Info("Calender initialized!");
    for (int id : GetCommingEventIds()) Log::Info("GetCommingEventIds eventId:{0} ", id);
}

// The calendar is asked for beside the login, but only that is repeated when the network was away.
void VCalenderLogic::On(GameEvents::LoginFinished&) {
    Initialize();
    _asking.Stop();
    _asking = StartRoutine(AskUntilItComes());
}

Routine VCalenderLogic::AskUntilItComes() {
    constexpr double first = 5, longest = 300;
    for (double pause = first;; pause = std::min(2 * pause, longest)) {
        co_await Seconds(pause);
        if (_hasCome) co_return;
        VGameNetwork::RequestDyncTables(0, 0);
    }
}

// The calendar is the server's, but which of its lines have had their turn is the player's.
void VCalenderLogic::On(GameEvents::AnotherPlayer&) {
    for (auto& definition : _events) definition->triggered = false;
    _lastTournamentRequest = {};
    _initialized = false;
}

// An event that is newer than this client gives its days to its timeline's default event, but not twice in a row.
// Only the first calendar that a player gets is searched for them: in a later one they just do not begin.
void VCalenderLogic::CheckUnknownEvent() {
    const Definitions all = std::exchange(_events, {});
    for (auto& definition : all) {
        if (!VTableManager::GetEventByID(definition->eventId)) {
            const int replacement = VGameRuntime::GameConfig()->GetDefaultEventIdByIndex(definition->type - 1);
            auto borders = [&](auto& other) {
                return other->eventId == replacement &&
                       (other->start() == definition->end() || other->end() == definition->start());
            };
            if (replacement < 1 || std::ranges::any_of(all, borders)) continue;
            Log::Warning("[Calender] event {0} <{1}->{2}> replace to event {3}", definition->eventId,
                         definition->start(), definition->end(), replacement);
            definition->eventId = replacement;
        }
        _events.push_back(definition);
    }
}

// ---- each second ----

void VCalenderLogic::ScheduleCheckEvents() {
    if (CheckEvents()) TellOfChange();
}

// At once: until the next tick the stored states would name a row whose period is gone.
void VCalenderLogic::TellOfChange() {
    Send<GameEvents::ForceUpdateActivityState>();
    savedCalendar().ShowInDebugDialog();
}

bool VCalenderLogic::CheckEvents() {
    const GameDate now = GameDate::Now();
    bool hasChanged = false;
    for (auto& period : savedCalendar().EndExpiredEvents()) {
        hasChanged = true;
        Log::Info("[CALENDER] end event: {0}", period->eventId);
        if (period->eventId == VNewBeginnerEventHelper::BeatLevelId) VNewBeginnerEventHelper::ReportEnd();
    }
    if (!_initialized) return hasChanged;
    for (auto& definition : Definitions(_events))  // a copy, since others hear of each period that begins
        if (TakesItsTurn(*definition, now) && BeginPeriod(*definition)) hasChanged = true;
    return hasChanged;
}

bool VCalenderLogic::TakesItsTurn(VCalenderEvent& definition, GameDate now) {
    if (definition.triggered || !definition.Covers(now)) return false;
    auto row = VTableManager::GetEventByID(definition.eventId);
    if (!row || row->IsWork == 0 || !PalaceRules::CheckEventCanOpen(row)) return false;
    definition.triggered = true;
    const std::string tag = VActivityHelper::TagOf(row);
    if (savedCalendar().IsEventRunning(tag) || savedCalendar().IsTimelineRunning(definition.type)) return false;
    return definition.dateEnd - now >= row->EventMinTime && !GetServerRequestTypeList().Contains(tag);
}

bool VCalenderLogic::BeginPeriod(const VCalenderEvent& definition) {
    if (!savedCalendar().RunEvent(definition)) return false;
    Send(GameEvents::CalenderTriggerEvent::Create(definition.eventId, definition.type));
    Log::Info("[CALENDER] begin event: {0}", definition.eventId);
    return true;
}

static bool isComming(const VCalenderEvent& definition, GameDate now) {
    auto row = VTableManager::GetEventByID(definition.eventId);
    const double ahead = definition.dateStart - now;
    return row && ahead > 0 && ahead < COMING_WITHIN && definition.dateEnd - now >= row->EventMinTime;
}

List<int> VCalenderLogic::GetCommingEventIds() const {
    const GameDate now = GameDate::Now();
    List<int> ids;
    for (auto& definition : _events)
        if (isComming(*definition, now)) ids.push_back(definition->eventId);
    return ids;
}

// Makes no list: whenever one event opens, this is asked for all of them.
bool VCalenderLogic::IsComming(int eventId) const {
    return std::ranges::any_of(_events, [&](auto& definition) {
        return definition->eventId == eventId && isComming(*definition, GameDate::Now());
    });
}

Shared<VCalenderEvent> VCalenderLogic::TryGetRunningEvent(int eventId) const {
    const GameDate now = GameDate::Now();
    for (auto& definition : _events)
        if (definition->eventId == eventId && definition->Covers(now)) return definition;
    return nullptr;
}

// ---- what the server schedules ----

List<std::string> VCalenderLogic::GetServerRequestTypeList() {
    return {VGameTableTools::EVENT_TYPE_TOURNAMENT, VGameTableTools::EVENT_TYPE_BRAND_TOURNAMENT,
            VGameTableTools::EVENT_TYPE_BRAND_TREASURE_CHEST, VGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT};
}

void VCalenderLogic::On(GameEvents::GameToHome&) {
    const GameDate now = GameDate::Now();
    const bool hasJustAsked =
        now.Date() == _lastTournamentRequest.Date() && now - _lastTournamentRequest < BETWEEN_SCHEDULE_REQUESTS;
    if (_initialized && !hasJustAsked) CheckRequestRank();
}

void VCalenderLogic::CheckRequestRank() {
    for (const std::string& tag : GetServerRequestTypeList()) RequestServerTournament(tag);
}

void VCalenderLogic::RequestServerTournament(const std::string& tournamentType) {
    if (savedCalendar().IsEventRunning(tournamentType)) {
        if (isEliteTournament(tournamentType)) SyncEliteTournament();
        return;
    }
    const GameDate now = GameDate::Now();
    auto batch = std::make_shared<RequestBatch>();
    for (auto& definition : _events) {
        auto row = VTableManager::GetEventByID(definition->eventId);
        if (!row || VActivityHelper::TagOf(row) != tournamentType || !definition->Covers(now)) continue;
        _lastTournamentRequest = now;
        if (VActivityHelper::TypeOf(row) == VActivityType::Calender) RequestSchedule(row, batch);
    }
}

void VCalenderLogic::SyncEliteTournament() {
    auto period = savedCalendar().GetRunningEvent(VEliteTournamentHelper::CurrentEventId());
    if (!period) return;
    for (auto& definition : _events)
        if (definition->eventId == period->eventId && definition->dateStart == period->dateStartTime)
            definition->Sync(*period);
}

// What stays without an answer is asked again when he next comes home, however soon that is.
void VCalenderLogic::RequestSchedule(EventRow row, Shared<RequestBatch> batch) {
    if (VActivityHelper::TagOf(row) == VGameTableTools::EVENT_TYPE_BRAND_TREASURE_CHEST) {
        auto onActivities = own([this, row, batch](bool ok, VJson::VBrandActivityListInfo list) {
            if (!ok) _lastTournamentRequest = {};
            if (ok && !batch->opened) OnBrandActivities(row, list, *batch);
        });
        VGameNetwork::GetGuildActivityInfo({row->Id}, onActivities);
    } else if (const std::string rankId = rankIdOf(row); !rankId.empty()) {
        auto onRank = own([this, row, batch](bool ok, VJson::RankInfo rank) {
            if (!ok) _lastTournamentRequest = {};
            if (ok && !batch->opened) OnRankInfo(row, rank, *batch);
        });
        VGameNetwork::GetRankInfo(rankId, onRank);
    }
}

void VCalenderLogic::OnRankInfo(EventRow row, const VJson::RankInfo& rank, RequestBatch& batch) {
    const ServerTime start(rank.openTime), end(rank.stopTime);
    if (isEliteTournament(VActivityHelper::TagOf(row))) TakeOverTimes(row->Id, rank.open, start, end);
    if (rank.open) BeginScheduled(row, start, end, {}, batch);
}

// An open tournament is the first of its row in the calendar; any other one is known by its start.
void VCalenderLogic::TakeOverTimes(int eventId, bool isOpen, ServerTime start, ServerTime end) {
    for (auto& definition : _events) {
        if (definition->eventId != eventId) continue;
        if (isOpen) return definition->InitTour(eventId, 0, start, end);
        if (definition->dateStart != GameDate::Of(start)) continue;
        Log::Info("[EliteLog] Before Sync1 event: id:{0},start:{1},end{2}", eventId, definition->dateStart,
                  definition->dateEnd);
        definition->InitTour(eventId, 0, start, end);
        Log::Info("[EliteLog] After Sync1 event: id:{0},start:{1},end{2}", eventId, definition->dateStart,
                  definition->dateEnd);
    }
}

void VCalenderLogic::OnBrandActivities(EventRow row, const VJson::VBrandActivityListInfo& list, RequestBatch& batch) {
    if (list.err_code != NameOf(ServerErrCode::OK)) return;
    auto activity = std::ranges::find(list.info, row->Id, &VJson::VBrandActivityInfo::id);
    if (activity == list.info.end() || !activity->open || activity->period.value_or("").empty()) return;
    BeginScheduled(row, ServerTime(activity->start_time), ServerTime(activity->stop_time), *activity->period, batch);
}

void VCalenderLogic::BeginScheduled(EventRow row, ServerTime start, ServerTime end, std::string label,
                                    RequestBatch& batch) {
    if (end - ServerTime::Now() < row->EventMinTime) return;
    VCalenderEvent definition;
    definition.InitTour(row->Id, 0, start, end, std::move(label));
    if (!BeginPeriod(definition)) return;
    batch.opened = true;
    TellOfChange();
}
