#include "game/activities/beginner/VBeginnerEventLogic.h"

#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/beginner/VMainBeginnerEventDialog.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/queries/Search.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"

LOGIC(VBeginnerEventLogic, 710);

using Events = VBeginnerEventHelper;
using PlayerType = VBeginnerEventData::PlayerTypeEnum;

void VBeginnerEventLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::beginner_event, [this] { return OfferNext(); });
    Repeat(0.5, &UpdateEventState);
}

// Who has come further than all of them, before there were any, goes on as he was.
static bool isPastThem(int level) {
    auto rows = Where(VTableManager::GetBeginnerEvent().entries, [](auto row) { return row->IsWork != 0; });
    return std::ranges::all_of(rows, [level](auto row) { return level > row->Level; });
}
static void decideWhoHeIs(VBeginnerEventData& data) {
    constexpr int veteranFrom = 100;
    const int level = VUserData::Current()->GetLevel();
    data.SetPlayerType(level < veteranFrom ? PlayerType::BEGINNER : PlayerType::VETERAN);
    if (level < veteranFrom && isPastThem(level)) data.PassAll();
}
void VBeginnerEventLogic::On(GameEvents::UserDataLoaded&) {
    constexpr StableTime longAgo(1);
    if (!Events::SupportBeginnerEvent()) return;
    VBeginnerEventData& data = Events::BeginnerEventData();
    if (data.PlayerType() == PlayerType::INVALID) decideWhoHeIs(data);
    if (Events::BeginnerEventsFinished() && data.AllFinishTime() <= 0) data.SetAllFinishTime(longAgo);
}

// ---- events ----
static void tell(int eventId, VActivityState state) {
    if (state == VActivityState::Running)
        Send(GameEvents::ActivityStart::Create("", -1, eventId));
    else
        Send(GameEvents::ActivityEnd::Create("", -1, eventId));
    Send(GameEvents::ActivityStateUpdated::Create("", state, -1, eventId));
}

static bool isTournament(int eventId) {
    auto row = VTableManager::GetBeginnerEventByID(eventId);
    return row && row->EventParam[0] == VTournamentHelper::ActivityTag;
}

void VBeginnerEventLogic::UpdateEventState() {
    if (!Events::SupportBeginnerEvent()) return;
    VBeginnerEventData& data = Events::BeginnerEventData();
    const int shown = data.CurrentEventId();
    if (data.TakeBackEarlyEnd()) {
        if (shown > 0) tell(shown, VActivityState::Expired);
        tell(data.CurrentEventId(), VActivityState::Running);
    }
    data.NoteStartOnServer();
    if (!Events::CurrentRunningEvent() || data.SecondsLeft() > 0) return;
    if (!isTournament(data.CurrentEventId())) data.KeepForLogin();  // its end pays, and there is only one
    CloseBeginnerEvent();
}

void VBeginnerEventLogic::OpenBeginnerEvent(int eventId) {
    if (!Events::BeginnerEventData().OpenBeginnerEvent(eventId)) return;
    Log::Info("<BeginnerEvent> 开启新手活动: {0}!", eventId);
    tell(eventId, VActivityState::Running);
}

void VBeginnerEventLogic::CloseBeginnerEvent() {
    const int eventId = Events::CurrentEventId();
    if (!Events::BeginnerEventData().CloseBeginnerEvent()) return;
    Log::Info("<BeginnerEvent> 关闭新手活动: {0}!", eventId);
    if (Events::BeginnerEventsFinished()) FinishAll();
    tell(eventId, VActivityState::Expired);
}

// Back along their chain. Those that he has not had are passed over.
void VBeginnerEventLogic::CloseBeginnerEventUntil(int eventId) {
    const bool wasFinished = Events::BeginnerEventsFinished();
    for (int id = eventId; id > 0;) {
        if (id == Events::CurrentEventId())
            CloseBeginnerEvent();
        else
            Events::BeginnerEventData().SkipBeginnerEvent(id);
        auto row = VTableManager::GetBeginnerEventByID(id);
        id = row ? row->PreEvent : 0;
    }
    if (!wasFinished && Events::BeginnerEventsFinished() && Events::BeginnerEventData().AllFinishTime() <= 0)
        FinishAll();
}

void VBeginnerEventLogic::FinishAll() {
    const StableTime now = StableTime::Now();
    Log::Info("<BeginnerEvent> All Beginner Events Are Finished At: {0}", now);
    Events::BeginnerEventData().SetAllFinishTime(now);
    VNewBeginnerEventHelper::ReportEnd();
}

void VBeginnerEventLogic::On(BeginnerEvent::ManuallyOpenCurrentBeginnerEvent& e) {
    if (!Events::SupportBeginnerEvent() || e.EventId < 1) return;
    if (Events::GetBeginnerEventState(e.EventId) == VActivityState::NotYetCome) return OpenBeginnerEvent(e.EventId);
    Log::Info("<BeginnerEvent> 新手活动: {0} 不能够再次打开!", e.EventId);
}
void VBeginnerEventLogic::On(BeginnerEvent::ManuallyCloseCurrentBeginnerEvent&) {
    if (Events::HasRunningBeginnerEvent()) CloseBeginnerEvent();
}
void VBeginnerEventLogic::On(BeginnerEvent::CloseBeginnerEventUntil& e) {
    if (Events::SupportBeginnerEvent()) CloseBeginnerEventUntil(e.EventId);
}
void VBeginnerEventLogic::On(BeginnerEvent::SetCurrentBeginnerEventRemainTime& e) {
    if (auto row = Events::CurrentRunningEvent())
        Events::BeginnerEventData().SetCurrentEventStartTime(StableTime::Now() + e.RemainTime -
                                                             row->LastTime * VTimeUtils::One_Day_Second);
}

// The dialog opens by itself for a new event, but not for the first one, which explains itself, nor for veterans.
void VBeginnerEventLogic::BeginNext() {
    constexpr int firstEvent = 1;
    const bool owesTournament = VTournamentHelper::IsSettlementNotCompleted();  // the next one would lose its chest
    if (Events::IsVeteran() && Events::GetBeginnerEventState(RaceEvent) == VActivityState::NotYetCome) {
        if (owesTournament) return;
        CloseBeginnerEventUntil(VTableManager::GetBeginnerEventByID(RaceEvent)->PreEvent);
        OpenBeginnerEvent(RaceEvent);
        return;
    }
    if (Events::HasRunningBeginnerEvent()) return;
    const int next = Events::GetNextBeginnerEvent();
    if (isTournament(next) && owesTournament) return;
    if (next > 0) OpenBeginnerEvent(next);
    if (next > firstEvent) _forceOpenDialog = true;
}

void VBeginnerEventLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    const bool isHome = e.condition == VPopCondition::logged_in || e.condition == VPopCondition::m3_pass;
    if (e.isEnter && isHome && Events::SupportBeginnerEvent()) BeginNext();
}

// ---- what it shows ----
Ref<VGameDialogBase> VBeginnerEventLogic::OfferNext() {
    if (!Events::SupportBeginnerEvent()) return nullptr;
    BeginNext();
    const bool isDue = std::exchange(_forceOpenDialog, false) || Events::CanClaimReward();
    return isDue ? ShowBeginnerEventDialog(true) : nullptr;
}

Ref<VGameDialogBase> VBeginnerEventLogic::ShowBeginnerEventDialog(bool fromPopup) {
    auto dialog = VUIManager::PushDialogIfNotExist<VMainBeginnerEventDialog>("Main_Beginner_Event_Dialog");
    if (dialog) dialog->Init(fromPopup);
    return dialog;
}

void VBeginnerEventLogic::On(BeginnerEvent::OpenCurrentBeginnerEventDetailDialog&) {
    auto event = Events::CurrentRunningEvent();
    if (!event) return;
    const std::string& tag = event->EventParam[0];
    if (tag == VBeatLevelHelper::activityTag)
        VBeatLevelHelper::ForceShowBeatLevelOpenDialog(GameUtils::TryToConvertStringToInt(event->EventParam[1]));
    else if (tag == VConstantWinHelper::activityTag)
        VConstantWinHelper::ShowConstantWinDetailDialog();
    else if (tag != VTournamentHelper::ActivityTag)
        Log::Info("<BeginnerEvent> 活动类型不合法: {0}", tag);
    else if (Ask<GameEvents::CheckNetworkAccessibleState>())
        VTournamentHelper::ShowTournamentMainDialog({});
}
